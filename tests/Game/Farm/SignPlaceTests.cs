namespace Varnholt.Tests;

public class SignPlaceTests
{

    /// <summary>Whatever comes and goes round it, the player's eye finds the sign where it was; only one that has faded away comes elsewhere.</summary>
    [Theory]
    [InlineData(540, 960), InlineData(1200, 900)]
    public void While_the_camera_rests_no_price_moves_and_each_hangs_close_by_its_bed(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin();
        for (int id = 1; id <= 40; id++) farm.Plant(id);
        farm.OpenRings(5);
        OpenAll(farm.World);
        farm.Wallet.Money = 1e30;
        farm.Wait(4);
        var beds = Enumerable.Range(41, 10).Select(farm.Plot).ToList();
        var seen = new Dictionary<Producer, Vector2>();
        var round = UIHelper.Get<UIMain>()!.View.ESBusinessBtn;
        for (int frame = 0; frame < 1200; frame++)
        {
            if (frame % 100 == 50)
            {
                round.SetActive(!round.Bound.uiTransform.Active);
                var weeded = farm.Plot(31 + frame / 100 % 10);
                weeded.haveWeed = !weeded.haveWeed;
                weeded.GetComponent<ProducerView>().RefreshPlant();
                farm.Wallet.Money = frame % 200 == 50 ? 1e13 : 1e30;
            }
            farm.Game.Frame(.05f);
            foreach (var bed in beds)
            {
                var sign = bed.GetComponent<ProducerView>().esProducerUnlockInfo.View.uiTransform;
                if (!sign.Shown || sign.Get<Fade>() is { Alpha: < .5f }) { seen.Remove(bed); continue; }
                var at = sign.WorldPosition;
                if (seen.TryGetValue(bed, out var before)) Assert.Equal((bed.DocData.Id, frame, before), (bed.DocData.Id, frame, at));
                seen[bed] = at;
                var ground = bed.GetComponent<ProducerView>().grass.WorldPosition;
                Assert.True(Whole(sign).Grown(Close).Contains(ground), $"the price of bed {bed.DocData.Id} hangs far from it");
            }
        }
        Assert.NotEmpty(seen);
    }

    /// <summary>Units of the farm between a sign and the middle of its bed.</summary>
    const float Close = 4;

    /// <summary>Cart, market, merchant and train have signs of their own.</summary>
    static void OpenAll(World farm)
    {
        farm.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.GetComponent<MarketComponent>().Unlock(int.MaxValue, int.MaxValue);
        farm.GetComponent<BusinessComponent>().Activate(int.MaxValue, int.MaxValue);
        farm.GetComponent<BigWaterTankComponent>().Unlock();
        var train = farm.GetComponent<TrainComponent>();
        train.Unlock();
        train.FinishAvailable();
        train.UnlockTrain();
    }

    /// <summary>Of all signs that are seen on the farm, whatever they are for, but for those of people who walk about.</summary>
    static IEnumerable<(string, string)> Collisions(PlayedFarm farm)
    {
        var signs = Signs(farm.World.GetComponent<WorldView>().templateObjTransform!).Select(static sign => (sign.Path, Area: Whole(sign).Grown(-.05f)))
            .Where(sign => farm.Game.Stage.View.FarmInSight.Overlaps(sign.Area)).ToList();
        return signs.SelectMany((one, i) => signs.Take(i).Where(other => one.Area.Overlaps(other.Area)).Select(other => (one.Path, other.Path)));
    }

    static IEnumerable<Node> Signs(Node place) => !place.Active || place.Get<Fade>() is { Alpha: 0 } || place.Get<Figure>() != null ? []
        : place.Box != null && place.Get<Legible>() != null ? [place] : place.Children.SelectMany(Signs);

    /// <summary>With what hangs on it.</summary>
    static Area Whole(Node sign) => sign.Children.Where(static part => part is { Active: true, Box: not null } && part.Get<Legible>() != null && part.Get<Fade>() is not { Alpha: 0 }).Aggregate(Place(sign), static (area, part) => area.With(Place(part)));

    static readonly Vector2 aboveRoots = new(0, .8f);
    static Area Place(Node sign) => sign.Box!.Local.Through(sign.World);
}
