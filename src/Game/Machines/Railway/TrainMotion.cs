namespace Varnholt;

/// <summary>How the train moves: softly, and each car a little after the one before it, so that the couplings stretch and close.</summary>
static class TrainComponentViewProductionProcess
{
    /// <summary>Seconds after which most of a movement has reached the locomotive, and from each car the next one.</summary>
    const float Weight = .3f, Slack = .05f;
    /// <summary>Seconds in which a car comes most of the way to a new place.</summary>
    const float Joining = .5f;
    /// <summary>Where the model of the locomotive has them: ahead, to the left, up.</summary>
    static readonly Vector3 dome = new(.1f, 0, 1.19f), funnel = new(.56f, 0, 1.48f);
    /// <summary>Degrees that nobody sees.</summary>
    const float Still = .004f;

    [Update]
    public static void TrainComponentViewUpdateSystem(TrainComponentView self)
    {
        float seconds = TimeScaleComponent.Instance.deltaTime;
        if (self.data is not { } train || !train.CanStart() || seconds <= 0) return;
        var (water, ran) = (train.water, train.IsRun());
        float turned = train.Drive(seconds);
        if (water != train.water || ran != train.IsRun()) self.RefreshWater();
        if (!ran && train.IsRun() && self.waterTank.Stage.View.FarmInSight.Contains(self.waterTank.WorldPosition))
            AudioHelper.Play(SoundKey.Train);
        Let(self.drink, !train.IsRun() && !self.rolls && train.Tower().water > 0);
        Let(self.chuff, train.IsRun() && train.totalRotatedDeg < TrainRun.Easing);
        if (turned > 0 || self.rolls) self.Roll(turned, seconds);
    }

    static void Let(Effect effect, bool play)
    {
        if (effect.Playing != play) effect.Playing = play;
    }

    /// <summary>The part of a way that is left after so many seconds.</summary>
    static float Left(float seconds, float pace) => MathF.Exp(-seconds / pace);

    /// <summary>Takes the picture on by the degrees that the train has come, until all of it is where it belongs.</summary>
    internal static void Roll(this TrainComponentView self, float turned, float seconds)
    {
        self.lag = (self.lag + turned) * Left(seconds, Weight);
        self.carTransform.Rotation = self.data.totalRotatedDeg % 360 - self.lag;
        bool still = turned == 0 && self.lag < Still;
        float ahead = self.lag, slack = Left(seconds, Slack), joining = Left(seconds, Joining);
        Node before = self.waterTank;
        self.engineSkin.Order = DepthOrder.Of(before.WorldPosition.Y);
        self.lamp.Order = self.engineSkin.Order + 1;
        (self.lamp.Node.Position, self.funnel.Position) = (self.engine.Map(dome), self.engine.Map(funnel));
        foreach (var car in self.cars)
        {
            car.lag = ahead + (car.lag + turned - ahead) * slack;
            car.behind = car.place + (car.behind - car.place) * joining;
            still &= MathF.Abs(car.behind - car.place) < Still;
            ahead = car.lag;
            car.templateTransform.Rotation = self.lag - car.lag - car.behind;
            car.Couple(before);
            car.Reach();
            car.skin.Order = DepthOrder.Of(car.body.WorldPosition.Y);
            before = car.body;
        }
        self.rolls = !still;
        if (still) self.carTransform.Rotation = self.data.totalRotatedDeg % 360;
    }
}
