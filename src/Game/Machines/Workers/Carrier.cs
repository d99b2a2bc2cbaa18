namespace Varnholt;

/// <summary>Picks ripe fruits and brings them to whoever wants them.</summary>
sealed class Carrier : Entity, IAwake
{
    public bool isWork;
    /// <summary>The plant he is on the way to: one of the two.</summary>
    public Producer? targetProducer;
    public BigFruit? targetBigFruit;
    /// <summary>What he carries.</summary>
    public Fruits load;
    public int itemCount => load.Count;
}

static class CarrierSystem
{
    /// <summary>To pick, or with full arms to deliver. Null if nothing is ripe.</summary>
    public static Entity? GetTarget(this Carrier self)
    {
        if (self.itemCount == 0) return (Entity?)self.GetBigFruitTarget() ?? self.GetProducerTarget();
        return self.Buyer()?.To ?? Cart(self);
    }

    static CashierCounterComponent Cart(Carrier self) => WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<CashierCounterComponent>();
    static FruitBuyer? Buyer(this Carrier self) => HarvestRoute.BuyerOfWorkers(self.DomainScene(), self.load.Item.Id, self.load.AreGiant);

    static BigFruit? GetBigFruitTarget(this Carrier self)
    {
        if (self.targetBigFruit is not { } giant || !giant.PlantIsMaxLevel() || giant.IsDead()) self.targetBigFruit = ProducerHelper.GetBigFruitHasFruit(self.DomainScene());
        if (self.targetBigFruit != null) self.ReleasePlot();
        return self.targetBigFruit;
    }

    static Producer? GetProducerTarget(this Carrier self)
    {
        if (self.targetProducer is not { plantLevel: > 1 } plot || plot.IsDead()) self.targetProducer = ProducerHelper.GetProducerHasFruit(self.DomainScene());
        return self.targetProducer;
    }

    /// <summary>Somebody else may pick it.</summary>
    static void ReleasePlot(this Carrier self)
    {
        if (self.targetProducer != null) self.targetProducer.hasTarget = false;
        self.targetProducer = null;
    }

    public static void Stop(this Carrier self)
    {
        self.ReleasePlot();
        (self.isWork, self.targetBigFruit, self.load) = (false, null, default);
    }

    public static void Arrive(this Carrier self)
    {
        if (self.itemCount == 0) self.Harvest();
        else self.Put();
    }

    /// <summary>The load is worth what it is worth at this moment.</summary>
    static void Harvest(this Carrier self)
    {
        if (self.targetBigFruit is { } giant)
        {
            if (!giant.PlantIsMaxLevel()) return;
            self.load = new(giant, giant.DocItem!, AreGiant: true, 1, giant.GetIncome());
            giant.BeHarvest();
        }
        else if (self.targetProducer is { plantLevel: > 1 } plot)
        {
            self.load = new(plot, plot.DocItem!, AreGiant: false, plot.plantLevel - 1, NumericalCalculationComponent.Instance.GetProducerIncome(plot));
            plot.BeHarvest(0);
        }
        (self.targetBigFruit, self.targetProducer) = (null, null);
    }

    /// <summary>Hands over as much as is wanted and keeps the rest. While the cart is away he waits for it.</summary>
    static void Put(this Carrier self)
    {
        var load = self.load;
        if (self.Buyer() is { } buyer)
        {
            int share = Math.Min(buyer.Need, load.Count);
            if (buyer.Take(share)) self.load = load with { Count = load.Count - share };
            return;
        }
        var counter = Cart(self).curCashierCounter;
        if (counter is { isReady: false }) return;
        counter.Sell(load.Item.Id, load.Count, load.Price * load.Count);
        self.load = default;
    }
}
