namespace Varnholt;

sealed class ESBagViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Button/E_RedDot")] public Image E_RedDot;
    [Bind("E_Button/EG_Guide")] public Node EG_Guide;
}

/// <summary>
/// The way to the bag. It comes with the shop that sells seeds, and bears a dot while a packet in it would clearly raise the
/// income. That waits as long as the arrow beside it marks what can be paid now.
/// </summary>
sealed class ESBag : Widget<ESBagViewComponent>
{
    /// <summary>Seconds until the next packet is weighed, and which one that is.</summary>
    public float wait;
    public int next;
    /// <summary>The best of those weighed in this round: its kind, how many there are and whether it costs an advertisement, and what it would add in a second.</summary>
    public (int Packet, double Gain) best;
}

static class ESBagSystem
{
    [Bound] public static void RegisterUIEvent(this ESBag self) => self.View.E_Button.AddListener(OnClick);

    [Redraw]
    public static void Refresh(this ESBag self) => self.SetActive(FarmBonus.SeedStore(self.DomainScene()));

    const float Seconds = .25f;

    [Update]
    public static void ESBagUpdateSystem(ESBag self)
    {
        if ((self.wait -= TimeScaleComponent.Instance.deltaTime) > 0 || !self.View.uiTransform.Active) return;
        self.wait = Seconds;
        self.Weigh();
    }

    /// <summary>One kind at a time: all of them, each in all beds, would take too long for one frame.</summary>
    static void Weigh(this ESBag self)
    {
        var packets = BagHelper.GetComponent(self.DomainScene()).list;
        if (self.next < packets.Count)
        {
            var packet = packets[self.next++];
            if (packet.DocItem is { } seed && SeedGround.Weigh(self.DomainScene(), seed) is { Ground: { } ground, Gain: var gain } && gain > self.best.Gain)
                self.best = (HashCode.Combine(packet.configId, packet.count, ground.ChoosesFreely()), gain);
            return;
        }
        NewsDot.Show<UIBag>(self.View.E_RedDot, SeedGround.IsNoticed(self.best.Gain) && !UIMainSystem.HasArrowAtShelf() ? [self.best.Packet] : []);      // one planted, the next one is news
        (self.next, self.best) = (0, default);
    }

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UIBag>();
    }
}
