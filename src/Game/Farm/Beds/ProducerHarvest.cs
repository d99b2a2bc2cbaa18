namespace Varnholt;

/// <summary>What touches a bed waters or harvests it. Here is told where fruits and weeds go.</summary>
static class ProducerHarvest
{
    /// <summary>A watering device has reached a plot.</summary>
    [Event(1)]
    public static void MonoTrigger2DEventProduceSprinkle(EntityScene scene, MonoTrigger2DSprinkleEvent a)
    {
        if (Root.Instance.Get(a.checkerId) is not Producer plot) return;
        switch (Root.Instance.Get(a.triggerId))
        {
            case RotaryStick stick when a.enter: plot.AddWater(stick.GetWaterCount()).Forget(); break;
            case SprinkleSlider slide when a.enter: plot.AddWater(slide.GetWaterCount()).Forget(); break;
            // It sprays at its own rhythm, as long as it is there.
            case TrainSprinkle car when a.enter: car.AddToSet(plot); break;
            case TrainSprinkle car: car.RemoveFromSet(plot); break;
        }
    }

    /// <summary>The fertiliser has passed over a plot.</summary>
    [Event(1)]
    public static void MonoTrigger2DEventProduceFertilize(EntityScene scene, MonoTrigger2DFertilizeEvent a)
    {
        if (Root.Instance.Get(a.checkerId) is Producer plot) plot.Fertilize().Forget();
    }

    /// <summary>A harvester has reached a plot or leaves it.</summary>
    [Event(1)]
    public static void MonoTrigger2DEventProduceHarvest(EntityScene scene, MonoTrigger2DHarvestEvent a)
    {
        if (Root.Instance.Get(a.checkerId) is not Producer plot) return;
        // Every contact counts, also on ground that is closed: its end will be told as well.
        plot.harvestCount = Math.Max(0, plot.harvestCount + (a.enter ? 1 : -1));
        if (a.enter && plot.IsInLap()) plot.Harvest();
    }

    /// <param name="byHand">The player has pressed what grows there.</param>
    public static void Harvest(EntityScene scene, Producer plot, bool byHand = false)
    {
        if (!plot.IsInLap()) return;
        if (!plot.IsAvailable()) { HarvestGrass(scene, plot, byHand); return; }
        int fruits = plot.plantLevel - 1;
        if (fruits < 1) return;
        plot.BeHarvest(0);
        HarvestRoute.Deliver(new(plot, plot.DocItem!, fruits));
    }

    /// <summary>
    /// Pulls a weed: money for a plain one, a draw for one in flower. What a full basket would not take pays as a plain
    /// one does: nobody loses it for nothing.
    /// </summary>
    static void HarvestGrass(EntityScene scene, Producer plot, bool byHand)
    {
        if (!plot.haveWeed) return;
        var basket = FlowerHelper.GetComponent(scene);
        bool flower = plot.weedBeFlowers && !basket.IsMax();
        if (flower && !basket.GetFlower(plot, byHand))
        {
            if (!plot.IsUnlock()) return;      // one at a time
            flower = false;      // but a bed that has just been bought is cleared now
        }
        if (!flower)
        {
            double money = Math.Max(1,
                NumericalCalculationComponent.Instance.GetTotalIncomeInSecond() * Config.TbProducerConfig.WeedIncomeMul);
            NumericHelper.AddCurrency(CurrencyInfo.Money(money));
            plot.Publish(new FarmIncomeEvent { from = plot, money = money });
        }
        plot.weedBeFlowers = false;
        plot.Farming();
        plot.BeHarvest(flower ? 2 : 1);
    }
}
