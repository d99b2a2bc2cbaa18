namespace Varnholt.Engine;

/// <summary>
/// Gives the text on its object the words of a key, in the player's language, unless others were written before it was
/// first shown.
/// </summary>
public sealed class L10NTextTag : Component
{
    public string key = "";

    protected internal override void OnAwake()
    {
        if (key != "" && Node.Get<Label>() is { Text: "" } label) label.Text = Stage.Assets.Templates.Words(key);
    }
}
