namespace Varnholt;

static class StarCutscene
{
    /// <summary>Half the height of the picture, in units of the farm.</summary>
    const float Close = 10;

    /// <summary>
    /// A plot has earned a star: the camera comes close, the plant shoots up to its new top, and a star flies to the piggy bank.
    /// Both happen here and nowhere else.
    /// </summary>
    [Event(2)]
    public static Task ProducerStarEventUINewStage(EntityScene scene, ProducerStarEvent a) =>
        scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show.Add(scene, _ => Play(scene, a.data));

    static async Task Play(EntityScene scene, Producer plot)
    {
        var view = plot.GetComponent<ProducerView>();
        CameraHelper.Camera(scene).MoveTo(view.plantTransform.WorldPosition, Close);
        view.tweenAnimation.Play(StateKey.Gather);
        await FarmShow.Wait(.5f);
        view.PlayStarParticle();
        AudioHelper.Play(SoundKey.Star);
        plot.PlantMaxLevelUp();
        view.tweenAnimation.Play(StateKey.Feast);
        await FarmShow.Wait(.5f);
        scene.GetComponent<PiggyBankComponent>().AddStar(view.flyTransform);
    }
}
