namespace Varnholt.Tests.App;

/// <summary>
/// Nothing that the player has paid for or waits for is lost or won by closing the game, by choosing another language or
/// by closing the lid.
/// </summary>
public class RestartTests
{
    public enum End { AnotherLanguage, Closed, ClosedForTheNight, AsleepForTheNight }

    /// <summary>Two beds, all gates open, and every visitor has just left.</summary>
    static PlayedFarm Begun(IFileStore files)
    {
        var farm = new PlayedFarm(files).Begin();
        farm.World.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.Plant(1);
        farm.Plant(2);
        farm.Hub.Unlock();
        var far = new FeatureOffer(farm.Scene, farm.World, Line: 30, Level: 1000);
        SeedMonsterComponentSystem.SeedMonsterComponentFeatureActivate(far);
        BusinessComponentSystem.BusinessComponentFeatureActivate(far);
        return farm;
    }

    static PlayedFarm Restart(PlayedFarm farm, End end)
    {
        if (end == End.AnotherLanguage)
        {
            farm.Game.Choose(LanguageType.Cn);
            farm.Wait(.1);
            farm.Game.Enter();
            return farm;
        }
        if (end == End.AsleepForTheNight)
        {
            farm.Clock.Advance(9 * 3600);
            return farm;
        }
        farm.Dispose();
        return new(farm.Files, now: farm.Clock.GetUtcNow() + (end == End.Closed ? TimeSpan.Zero : TimeSpan.FromHours(9)));
    }

    [Theory]
    [InlineData(End.AnotherLanguage)]
    [InlineData(End.Closed)]
    [InlineData(End.ClosedForTheNight)]
    [InlineData(End.AsleepForTheNight)]
    public void What_is_waited_for_comes_neither_sooner_nor_later(End end)
    {
        var farm = Begun(new MemoryFileStore());
        try
        {
            farm.World.GetComponent<SeedMonsterComponent>().StartReappear();
            farm.Wait(10);
            long Wait() => farm.World.GetComponent<SeedMonsterComponent>().reappearTimer.restTime;
            long before = Wait();
            Assert.True(before > 0);
            farm = Restart(farm, end);
            farm.Wait(1.5);
            Assert.InRange(Wait(), before - 3000, before);
        }
        finally { farm.Dispose(); }
    }

    /// <summary>An empty battery sets a computer's clock back by years.</summary>
    [Theory]
    [InlineData(1980)]
    [InlineData(2015)]
    [InlineData(2045)]
    public void A_farm_comes_back_whatever_year_the_clock_shows(int year)
    {
        var files = new MemoryFileStore();
        DateTimeOffset now = new(year, 3, 1, 12, 0, 0, TimeSpan.Zero);
        using (var farm = new PlayedFarm(files, now: now))
        {
            farm.Begin().Plant(1);
            farm.Wallet.Gem = 77;
        }
        foreach (var start in (DateTimeOffset[])[now, new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero), now])
        {
            using var farm = new PlayedFarm(files, now: start);
            Assert.Equal((0, 77, true), (farm.Game.DamagedSaves, farm.Wallet.Gem, farm.Plot(1).IsUnlock()));
            farm.Plant(2);
        }
    }
}
