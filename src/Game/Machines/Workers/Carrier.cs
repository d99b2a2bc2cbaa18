namespace Varnholt;

/// <summary>Picks ripe fruits and brings them to whoever wants them.</summary>
sealed class Carrier : Entity, IAwake
{
    public bool isWork;
    /// <summary>The plot or giant crop that he is on the way to.</summary>
    public Entity? plant;
    /// <summary>What he carries.</summary>
    public Fruits load;
    public int itemCount => load.Count;
}

static class CarrierSystem
{
    /// <summary>To pick, or with full arms to deliver. Null if nothing is ripe.</summary>
    public static Entity? GetTarget(this Carrier self)
    {
        if (self.itemCount > 0) return self.Buyer()?.To ?? Cart(self);
        if (self.plant is not (Producer { plantLevel: > 1 } or BigFruit { plantLevel: > 1 }))
        {
            self.Release();
            self.plant = ProducerHelper.GetBestHarvest(self.DomainScene());
        }
        return self.plant;
    }

    static CashierCounterComponent Cart(Carrier self) =>
        WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<CashierCounterComponent>();
    static FruitBuyer? Buyer(this Carrier self) => HarvestRoute.BuyerOfWorkers(self.DomainScene(), self.load.Item.Id, self.load.AreGiant);

    /// <summary>Somebody else may pick it.</summary>
    public static void Release(this Carrier self)
    {
        ProducerHelper.Mark(self.plant, false);
        self.plant = null;
    }

    public static void Stop(this Carrier self)
    {
        self.Release();
        (self.isWork, self.load) = (false, default);
    }

    public static void Arrive(this Carrier self)
    {
        if (self.itemCount == 0) self.Harvest();
        else self.Put();
    }

    static void Harvest(this Carrier self)
    {
        if (self.plant is BigFruit { plantLevel: > 1 } giant)
        {
            self.load = new(giant, giant.DocItem!, 1);
            giant.BeHarvest();
        }
        else if (self.plant is Producer { plantLevel: > 1 } plot)
        {
            self.load = new(plot, plot.DocItem!, plot.plantLevel - 1);
            plot.BeHarvest(0);
        }
        self.Release();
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
        if (Cart(self).curCashierCounter is not { isReady: false }) self.Sell();
    }

    static void Sell(this Carrier self)
    {
        Cart(self).curCashierCounter.Sell(self.load.Item.Id, self.load.Count, self.load.Price);
        self.load = default;
    }

    /// <summary>Nobody comes back with full arms after a load: what they hold is sold before.</summary>
    [Event(2)]
    public static void LeavingEventCarriersSell(EntityScene scene, LeavingEvent a)
    {
        foreach (var carrier in Root.Instance.AllEntities.Values.OfType<Carrier>().Where(static carrier => carrier.itemCount > 0).ToList())
            carrier.Sell();
    }
}
