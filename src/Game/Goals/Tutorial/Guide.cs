namespace Varnholt;

/// <summary>The steps of the tutorial, with the numbers that they have in the table and in every save.</summary>
enum GuideStep
{
    Welcome = 1, WakeBed, BedWakes, Plant, StartSprinkler, Watch, CartComes, TakeHarvester, Harvest, FruitFlies, Collect, Upgrade, Farewell,
    /// <summary>Between <see cref="Watch"/> and <see cref="CartComes"/>, for those who read faster than a carrot grows.</summary>
    Grow = 15,
}

/// <summary>Walks a new player through the first minutes. Knows only which step it is; what that looks like, its view decides.</summary>
[SaveTag(8001), PartOf<Save>(19)]
sealed class GuideComponent : Entity, IAwake, ISerializeToEntity
{
    /// <summary>0 once the tutorial is over.</summary>
    [SaveMember(0), RefersTo<TbGuide>(orNone: true)] public int curId = (int)GuideStep.Welcome;

    public DocGuide DocGuide => Config.TbGuide.Get(curId);
}

/// <summary>A step begins; or, without a step, the tutorial has ended.</summary>
struct GuideExecuteEvent { public GuideComponent data; }

static class GuideComponentSystem
{
    [Awake] public static void GuideComponentAwakeSystem(GuideComponent self) => self.curId = Config.TbGuideConfig.GuideFirstId;

    public static bool IsFinish(this GuideComponent self) => self.curId == 0;
    public static DocGuide? GetCurGuide(this GuideComponent self) => self.IsFinish() ? null : self.DocGuide;
    public static bool Is(this GuideComponent self, GuideStep step) => self.curId == (int)step;

    /// <summary>Planting has to wait until the first plot is built.</summary>
    public static bool CheckCanAction(this GuideComponent self) =>
        !self.Is(GuideStep.Plant) || ProducerHelper.GetFirst(self.DomainScene()).IsAvailable();

    /// <summary>Lets the current step begin.</summary>
    public static void Action(this GuideComponent self)
    {
        if (self.IsFinish() || !self.CheckCanAction()) return;
        // whoever answers at once leaves before the words that bring the cart have ended
        if (self.Is(GuideStep.TakeHarvester))
            WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<CashierCounterComponent>().UnlockFirst();
        if (self.IsReached()) self.NextGuild();
        else self.Publish(new GuideExecuteEvent { data = self });
    }

    /// <summary>What the step waits for has happened before and cannot happen again: it would wait for ever.</summary>
    static bool IsReached(this GuideComponent self)
    {
        var plot = ProducerHelper.GetFirst(self.DomainScene());
        return (GuideStep)self.curId switch
        {
            GuideStep.WakeBed => plot.IsUnlock(),
            GuideStep.Plant => plot.IsManualAvailable(),
            GuideStep.StartSprinkler => plot.GetWorld.GetComponent<RotaryStickComponent>().IsUnlock(),
            GuideStep.Grow => plot.PlantIsMaxLevel(),
            GuideStep.Upgrade => plot.GetLevel() > 1,
            _ => false,
        };
    }

    public static void NextGuild(this GuideComponent self)
    {
        self.curId = self.DocGuide.NextId;
        if (self.IsFinish()) self.End();
        else self.Action();
    }

    /// <summary>The player has heard enough of this step.</summary>
    public static void GuildNext(this GuideComponent self) => self.NextGuild();

    [FarmShown(11)] public static void CheckGuide(World farm) => farm.DomainScene().GetComponent<GuideComponent>().CheckFinish();

    /// <summary>At every start: goes back to a step from which the player can go on with what the save holds.</summary>
    public static void CheckFinish(this GuideComponent self)
    {
        if (self.IsFinish()) { self.FinishGuide(); return; }
        self.curId = self.DocGuide.LoadId;
        if (self.IsFinish()) self.GiveAll();
        if (!self.Is(GuideStep.TakeHarvester)) return;
        // the first fruit may have been picked before the game was closed: then it is sold, or was lost in flight
        var plot = ProducerHelper.GetFirst(self.DomainScene());
        if (plot.GetWorld.GetComponent<CashierCounterComponent>().curCashierCounter is { saleMoney: > 0 })
            self.curId = (int)GuideStep.Collect;
        else if (plot.plantLevel <= 1) self.curId = (int)GuideStep.Grow;
    }

    /// <summary>Leaves out all that is left of the tutorial, and does for the player what it would have led to.</summary>
    public static void FinishAllGuide(this GuideComponent self)
    {
        self.curId = 0;
        self.GiveAll();
        self.End();
    }

    static void GiveAll(this GuideComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        world.GetComponent<RotaryStickComponent>().Unlock();
        world.GetComponent<CashierCounterComponent>().UnlockFirst();
    }

    static void End(this GuideComponent self)
    {
        self.Publish(new GuideExecuteEvent { data = self });
        self.FinishGuide();
    }

    /// <summary>From here on quests lead the player; the first one is about the tutorial.</summary>
    static void FinishGuide(this GuideComponent self)
    {
        self.DomainScene().GetComponent<QuestComponent>().Activate();
        QuestHelper.CurrentQuestAddProgress(self.DomainScene(), QuestType.Guide, 0, 1);
    }
}
