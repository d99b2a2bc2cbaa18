using System.Diagnostics;

namespace Varnholt.Bench;

static class Movements
{
    public static Measurement OfTweens()
    {
        var stage = new Stage(new AssetStore());
        for (int i = 0; i < 5000; i++) new Node("node", stage.Root).MoveLocalTo(new(i, 5), 1 + i % 7, Ease.InOutSine).Loop();
        double best = double.MaxValue;
        for (int round = 0; round < 20; round++)
        {
            var clock = Stopwatch.StartNew();
            for (int frame = 0; frame < 20; frame++) stage.Advance(1 / 60f);
            best = Math.Min(best, clock.Elapsed.TotalMilliseconds / 20);
        }
        return new("5,000 tweens, ms a frame", best, 1);
    }
}
