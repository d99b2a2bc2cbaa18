namespace Varnholt;

static class NewStar
{
    /// <summary>
    /// A plot has earned a star: the plant shoots up to its new top, and a star flies to the piggy bank. Both happen here and
    /// nowhere else. It interrupts nothing, and the farm stays where it lies: the hand is on its way to the next press.
    /// </summary>
    [Event(2)]
    public static void ProducerStarEventUINewStage(EntityScene scene, ProducerStarEvent a)
    {
        foreach (var card in (ESProducerUpgradeInfo?[])[scene.UpgradePanel()?.esProducerUpgradeInfo, UIHelper.Visible<UIProducerUpgrade>()?.View.ESProducerUpgradeInfo])
            if (card is { isShow: true } && card.data == a.data) card.Stars.Earn(a.data.GetStar());
        var view = a.data.GetComponent<ProducerView>();
        view.Shine();
        scene.GetComponent<PiggyBankComponent>().AddStar(view.flyTransform);
    }

    static void Shine(this ProducerView self)
    {
        self.PlayStarParticle();
        AudioHelper.Play("s_star");
        self.data.PlantMaxLevelUp();
        self.tweenAnimation.Play("feast");
    }
}
