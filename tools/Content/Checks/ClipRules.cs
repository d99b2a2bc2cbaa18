using Varnholt.Engine;

namespace Varnholt.Content;

static class ClipRules
{
    /// <summary>Every figure can be built in every skin, and every state finds the parts that it moves.</summary>
    public static void FiguresMove(AssetStore assets, Mistakes mistakes)
    {
        var stage = new Stage(assets);
        foreach (string key in assets.Keys("clips"))
            Collect("clips", mistakes, () =>
            {
                var file = assets.Clips.Get(key);
                if (file.Figure == null) return;
                var figure = Figure.Make(key, stage.Root);
                PlayAll(figure.Node);
                foreach (string skin in file.Figure.Skins.Keys) figure.Skin = skin;
                figure.Node.Destroy();
            });
    }

    /// <summary>The clips that templates name are there, and so are the parts that these move.</summary>
    public static void TemplatesMove(AssetStore assets, Mistakes mistakes)
    {
        var stage = new Stage(assets);
        stage.Root.Active = false;
        foreach (string key in assets.Templates.Keys)
            Collect("clips", mistakes, () =>
            {
                Node template;
                try { template = assets.Templates.Make(key, stage.Root); }
                catch (TemplateError) { return; }      // told by another rule
                PlayAll(template);
                template.Destroy();
            });
    }

    public static void EffectsAreSound(AssetStore assets, Mistakes mistakes)
    {
        var stage = new Stage(assets);
        foreach (string key in assets.Keys("effects"))
            Collect("effects", mistakes, () => new Node(key, stage.Root).Add(new Effect { Kind = key }));
    }

    static void PlayAll(Node node)
    {
        if (node.Get<Animator>() is { Clips: not "" } animator)
            foreach (var state in node.Stage.Assets.Clips.Get(animator.Clips).States)
            {
                animator.Play(state.Name);
                animator.Stop();
            }
        foreach (var child in node.Children.ToArray()) PlayAll(child);
    }

    static void Collect(string kind, Mistakes mistakes, Action work)
    {
        try { work(); }
        catch (Exception e) when (e is ClipError or KeyNotFoundException) { mistakes.Add(kind, e.Message); }
    }
}
