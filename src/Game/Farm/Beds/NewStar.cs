namespace Varnholt;

static class NewStar
{
    /// <summary>
    /// A plot has earned a star: the plant shoots up to its new top, and a star flies to the piggy bank. Both happen here and
    /// nowhere else. It interrupts nothing, and the farm stays where it lies: the hand is on its way to the next press.
    /// </summary>
    [Event]
    public static void ProducerStarEventUINewStage(EntityScene scene, ProducerStarEvent a)
    {
        foreach (var card in (ESProducerUpgradeInfo?[])[scene.UpgradePanel()?.esProducerUpgradeInfo, UIHelper.Visible<UIProducerUpgrade>()?.View.ESProducerUpgradeInfo])
            if (card is { isShow: true } && card.data == a.data) card.Stars.Earn(a.data.GetStar());
        var view = a.data.GetComponent<ProducerView>();
        view.Shine();
        if (a.data.GetStarGift(stars: 0) is { Length: > 0 } gift) FarmEffects.ShowGain(scene, view.flyTransform, gift).Forget();
        scene.GetComponent<PiggyBankComponent>().AddStar(view.flyTransform);
        if (a.data.Lines.producerDic.Values.Sum(static bed => bed.GetStar()) == 1) scene.Tell(new("star", L10NHelper.Text("farm/first-star")) { FromMarta = true });
    }

    static void Shine(this ProducerView self)
    {
        self.PlayStarParticle();
        AudioHelper.Play("s_star");
        self.data.PlantMaxLevelUp();
        self.tweenAnimation.Play("feast");
    }
}
