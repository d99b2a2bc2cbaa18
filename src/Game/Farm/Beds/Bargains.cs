namespace Varnholt;

/// <summary>Compares what beds and their levels bring for their price.</summary>
static class Bargains
{
    /// <summary>For a better bargain one saves: seconds of income that it may lack.</summary>
    const double Saving = 240;
    /// <summary>A bed that is hardly better than the level at hand is not worth waiting for.</summary>
    const double Better = 2;

    /// <summary>The bed whose next level can be paid and brings most for its price; null where a new bed is far better and not far away.</summary>
    public static Producer? BestLevel(World farm, IEnumerable<Producer> plots)
    {
        var prices = NumericalCalculationComponent.Instance;
        float hub = farm.GetComponent<RotaryStickComponent>().GetValuePreSecond(), train = FarmBonus.TrainWater(farm);
        double reach = farm.DomainScene().GetComponent<PlayerInfoComponent>().Money + Saving * prices.GetRealIncomeInSecond(), level = 0, bed = 0;
        Producer? best = null;
        foreach (var plot in plots)
        {
            bool planted = plot.IsManualAvailable();
            if (plot.DocItem == null || (planted ? !plot.CanLevelUp() : !plot.IsForSale())) continue;
            double income = prices.GetIncomeInSecond(plot, plot.GetProductionLine.DocData.Region == 1 ? hub : train);
            if (planted)
            {
                double worth = income * NumericalCalculationComponentProducerSystem.GetLevelStep(plot) / plot.GetLevelUpCost().doubleValue;
                if (worth > level) (best, level) = (plot, worth);
            }
            else if (plot.GetUnlockCost().doubleValue is var price && price <= reach) bed = Math.Max(bed, income / price);
        }
        return bed > Better * level ? null : best;
    }
}
