using Varnholt.Player;

namespace Varnholt.Tests.App;

public class SaveTrialsTests
{
    [Fact]
    public void A_process_killed_while_it_saves_loses_nothing_that_was_complete() => Assert.Empty(SaveTrials.Kill(20, seed: 1));

    [Fact]
    public void Whatever_the_bytes_a_farm_starts_plays_and_saves()
    {
        var files = new MemoryFileStore();
        using (var game = Start(files)) game.Enter();
        Assert.Empty(SaveTrials.Damage(files.ReadFarm(), 250, seed: 1, Start));
    }

    static GameHost Start(IFileStore files) =>
        new(new() { Assets = TestContent.Assets, Files = files, Clock = new SteppedClock(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero)) });
}
