namespace Varnholt.Tests;

public class SignPlaceTests
{
    /// <summary>With a weed on the bed that is for sale, all little sprinklers on offer, and the words at the one next to it.</summary>
    [Theory]
    [InlineData(540, 960), InlineData(1200, 900), InlineData(1920, 1080)]
    public void No_price_lies_over_weeds_little_sprinklers_or_their_words_and_none_of_these_over_it(int width, int height)
    {
        const float afar = 18, crowded = 7;      // near by all words are seen, from afar they wait rather than crowd round the price
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin();
        var faults = new List<string>();
        for (int id = 2; id <= 50; id++)
        {
            farm.Plant(id - 1);
            if (id % 10 == 1) farm.OpenRings(id / 10 + 1);
            if (id == 31) OpenAll(farm.World);
            var bed = farm.Plot(id);
            farm.Wallet.Money = 2 * bed.GetUnlockCost().doubleValue;
            (bed.haveWeed, farm.Lines.weedCount) = (true, farm.Lines.weedCount + 1);
            var view = bed.GetComponent<ProducerView>();
            view.RefreshPlant();
            var price = view.esProducerUnlockInfo.View;
            var offers = farm.Lines.AllLines().Where(static line => line.IsUnlock()).Select(static line => line.GetComponent<ProductionLineView>().esLittleSprinklerAdBtn).ToList();
            farm.Wait(.1);
            foreach (var offer in offers) { offer.SetActive(true); offer.View.E_Button.SetActive(true); offer.Tell(false); }
            var words = offers.MinBy(offer => Vector2.Distance(offer.View.E_Tag.Node.WorldPosition, price.uiTransform.WorldPosition))!;
            words.Tell(true);
            price.E_Gain.SetActive(true);
            words.View.E_Tag.Node.Get<Legible>()!.Matters = true;
            farm.Scene.GetComponent<UIComponent>().UncoverFarm();
            farm.Wait(1);
            Area[] tag = price.E_Gain.Node.Get<Fade>() is { Alpha: 0 } ? [Place(price.uiTransform)] : [Place(price.uiTransform), Place(price.E_Gain.Node)];
            void Check(bool holds, string what) { if (!holds) faults.Add($"the price of bed {id} {what}"); }
            Check(price.uiTransform.Shown && price.uiTransform.Get<Fade>() is not { Alpha: < 1 }, "is hidden");
            Check(!tag.Any(part => part.Contains(view.grass.WorldPosition + aboveRoots)), "lies over the weed");
            price.best.Show(true);
            farm.Game.Frame(.01f);
            Check(!Place(price.best.View.uiTransform).Contains(view.grass.WorldPosition), "has its arrow over the bed");
            Check(!offers.Any(offer => tag.Any(part => part.Contains(offer.View.E_Icon.Node.Box!.Middle))), "lies over a little sprinkler");
            foreach (var (one, other) in Collisions(farm)) faults.Add($"with bed {id} for sale, {one} and {other} lie over each other");
            if (words.View.E_Tag.Node.Get<Fade>() is { Alpha: 0 }) Check(farm.Game.Stage.View.Size >= afar && Vector2.Distance(words.View.E_Icon.Node.WorldPosition, price.uiTransform.WorldPosition) < crowded, "makes the words of a little sprinkler wait that are not in its way");
            else
            {
                Check(!tag.Any(part => part.Grown(-.01f).Overlaps(Place(words.View.E_Tag.Node))), "and the words of a little sprinkler lie over each other");
                var hit = farm.Game.Stage.Pointer.NodeAt(farm.Game.Stage.View.FarmToWindow.Map(Place(words.View.E_Tag.Node).Centre));
                Check(hit?.IsIn(words.View.uiTransform) == true, $"sends the words of a little sprinkler where a press meets {hit?.Path}");
            }
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }

    /// <summary>A price of which the note covers only the rim stays under the hand that is about to press it.</summary>
    [Theory]
    [InlineData(null, false), InlineData("Under a heading a note is higher", true)]
    public void A_price_that_has_made_room_for_a_note_shows_again_what_the_bed_brings(string? heading, bool makesRoom)
    {
        using var farm = new PlayedFarm(news: true);
        farm.Game.Stage.View.Window = new(540, 960);
        farm.Begin();
        for (int id = 1; id <= 14; id++)
        {
            if (id == 11) farm.OpenRings(2);
            farm.Plant(id);
        }
        farm.Wait(30);
        var price = farm.Plot(15).GetComponent<ProducerView>().esProducerUnlockInfo.View;
        var (gain, place) = (price.E_Gain.Node.Get<Legible>()!, price.uiTransform.WorldPosition);
        Assert.True(gain.IsSeen);
        farm.Scene.Tell(new("gem", "") { FromMarta = true, Heading = heading });
        farm.Wait(3);
        Assert.Equal((makesRoom, makesRoom), (!gain.IsSeen, price.uiTransform.WorldPosition != place));
        farm.Wait(10);
        Assert.True(gain.IsSeen);
    }

    /// <summary>A bed can only ask for its seed where it lies.</summary>
    [Theory]
    [InlineData(540, 960), InlineData(1200, 900)]
    public void The_words_of_a_little_sprinkler_give_way_to_those_of_a_bed_to_be_planted(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(5);
        InGameStoreComponentSystem.StoreFeatureActivate(new(farm.Scene, farm.World, Line: 30, Level: 1000));
        var faults = new List<string>();
        for (int id = 31; id <= 50; id++)
        {
            var (bed, row) = (farm.Plot(id), farm.Plot(id).GetProductionLine);
            bed.UnlockFree(row.Plots());
            farm.Wait(3);
            var (view, asks) = (row.GetComponent<ProductionLineView>(), bed.GetComponent<ProducerView>().sprinkleIconBtn.Node);
            Node[] words = row.DocItem == null ? [view.selectText.Node, view.selectGain.Node] : [.. asks.Children.Where(static part => part.Get<Label>() != null)];
            Assert.True(words[0].Shown);
            var offers = farm.Lines.AllLines().Where(static line => line.IsUnlock()).Select(static line => line.GetComponent<ProductionLineView>().esLittleSprinklerAdBtn).ToList();
            var offer = offers.MinBy(offer => Vector2.Distance(offer.View.E_Tag.Node.WorldPosition, words[0].WorldPosition))!;
            offer.SetActive(true);
            offer.View.E_Button.SetActive(true);
            offer.Tell(true);
            var tag = offer.View.E_Tag.Node;
            tag.Get<Legible>()!.Matters = true;
            farm.Wait(.6);
            if (tag.Get<Fade>() is not { Alpha: 0 } && words.Any(part => part.Shown && Place(part).Grown(-.05f).Overlaps(Place(tag)))) faults.Add($"{id}");
            offer.SetActive(false);
            row.SetItem(11);
            farm.Plant(id);
        }
        Assert.Empty(faults);
    }

    /// <summary>On the ground of the dice they lie so close that the sign of one bed reaches over the number of the next.</summary>
    [Theory]
    [InlineData(540, 960), InlineData(1200, 900)]
    public void What_a_bed_to_be_planted_will_bring_is_seen_whole_or_not_at_all(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(6);
        InGameStoreComponentSystem.StoreFeatureActivate(new(farm.Scene, farm.World, Line: 30, Level: 1000));
        BagHelper.GetComponent(farm.Scene).AddItem(11, 1);
        foreach (var row in farm.Lines.LinesOf(FarmRegion.Dice))
        {
            var bed = row.Plots().GetFirstChild()!;
            bed.UnlockFree(row.Plots());
            bed.GetComponent<SprinkleSliderComponent>().AddSprinkleSlider();
        }
        farm.Wait(10);
        var signs = farm.Lines.LinesOf(FarmRegion.Dice).Select(static row => row.GetComponent<ProductionLineView>()).ToList();
        var told = signs.Where(static sign => sign.selectGain.Node is { Shown: true } number && number.Get<Fade>() is not { Alpha: 0 }).ToList();
        Assert.Equal(width == 540, told.Count > 0);      // in the other window nobody could read them
        Assert.Empty(told.Where(sign => signs.Exists(other => other != sign && Place(sign.selectGain.Node).Contains(Top(Place(other.selectBtn.Node))))).Select(static sign => sign.data.DocData.Id));

        static Vector2 Top(Area icon) => icon.At(new(.5f, .9f));
    }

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
