namespace Varnholt;

/// <summary>The dice over the farm, and the token's way round the dice ground.</summary>
sealed class DiceComponentView : Entity, IAwake
{
    public DiceComponent data;
    /// <summary>Shown only during a throw.</summary>
    [Bind("骰子")] public Node templateObjTransform;
    [Bind("骰子/骰子1")] public Node dice1;
    [Bind("骰子/骰子2")] public Node dice2;
    /// <summary>Where the dice come from.</summary>
    public Vector2 start1, start2;
}

static class DiceComponentViewSystem
{
    /// <summary>Milliseconds; ComeTime until the camera is at the prize, PrizeTime until that is built and has been seen.</summary>
    const int StepTime = 300, LookTime = 500, ComeTime = 600, PrizeTime = 2500, Icons = 10;

    static ScaleTimerComponent Clock => TimeScaleComponent.Instance.UnscaleTimerComponent;

    [Load]
    public static void Load(this DiceComponentView self, Node place)
    {
        self.data = self.GetParent<DiceComponent>();
        (self.start1, self.start2) = (self.dice1.Position, self.dice2.Position);
        self.templateObjTransform.Active = false;
    }

    /// <summary>Nothing can be pressed until the token has come to rest, and then the farm lies as before.</summary>
    static Task Show(EntityScene scene, DiceComponent dice, Func<DiceComponentView, Task> part) =>
        dice.GetComponent<DiceComponentView>() is { } self
        ? scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show.Add(scene, _ => part(self)) : Task.CompletedTask;

    [Event] public static Task DiceRollStartEventRefreshView(EntityScene scene, DiceRollStartEvent a) => Show(scene, a.data, Start);
    [Event] public static Task DiceRollEventRefreshView(EntityScene scene, DiceRollEvent a) => Show(scene, a.data, Walk);

    static async Task Start(DiceComponentView self)
    {
        // The whole way of the token is in sight.
        CurrentFarm.View(self.DomainScene())!.RefreshCameraMoveRange(isLoad: false, move: true);
        self.templateObjTransform.Active = true;
        AudioHelper.Play(SoundKey.Dice);
        var (one, other) = self.data.faces;
        await Task.WhenAll(Throw(self.dice1, one, self.start1, new(-2.6f, 1.6f)), Throw(self.dice2, other, self.start2, new(1.9f, -1.4f)));
        await Clock.WaitAsync(LookTime);
        self.data.SelectFinish();
    }

    /// <summary>A die flies over the cloth, hops lower and lower, and lies still near a place, with this face up.</summary>
    static async Task Throw(Node die, int up, Vector2 from, Vector2 near)
    {
        const float hop = 2.2f;
        const int hops = 3;
        float seconds = RandomGenerator.RandFloat(1, 1.4f, 100);
        var to = near + new Vector2(RandomGenerator.RandFloat01() - .5f, RandomGenerator.RandFloat01() - .5f) * 1.6f;
        var roll = die.Get<Animator>()!;
        roll.Play(StateKey.Roll);
        die.Stage.Tweens.Start(die, seconds, t =>
        {
            float high = MathF.Abs(MathF.Sin(MathF.Sqrt(t) * hops * MathF.PI)) * (1 - t) * hop;
            die.Position = Vector2.Lerp(from, to, 1 - (1 - t) * (1 - t)) + new Vector2(0, high);
            roll.Speed = 1.2f - t;
        }, Ease.Linear);
        await Clock.WaitAsync((long)(seconds * 1000));
        roll.Stop();
        die.Rotation = RandomGenerator.RandomNumber(-28, 29);
        for (int face = 1; face <= DiceComponentSystem.Faces; face++) die.Child($"{face}").Active = face == up;
    }

    /// <summary>The beds light up under the token. Whatever happens, the next throw can begin afterwards.</summary>
    static async Task Walk(DiceComponentView self)
    {
        try
        {
            self.templateObjTransform.Active = false;
            for (int step = 1; step <= self.data.Steps(); step++)
            {
                if (self.data.Bed(self.data.Ahead(step))?.GetComponent<ProducerView>() is not { } passed) continue;
                passed.PlaySelect();
                await Clock.WaitAsync(StepTime);
            }
            var bed = self.data.Bed(self.data.Ahead(self.data.Steps()))?.GetComponent<ProducerView>();
            if (bed != null) CameraHelper.MoveTo(self.DomainScene(), bed.flyTransform);
            await Clock.WaitAsync(ComeTime);
            string won = bed == null ? "" : Prize(bed.data);
            self.data.Land();
            if (bed == null) return;
            bed.PlaySelectVfx();
            AudioHelper.Play(SoundKey.Land);
            if (self.data.back is { } paid)
            {
                won = L10NHelper.Text(TextKey.DiceBack, RichTextHelper.Price(paid));
                UIUtil.FlyCurrency(self.DomainScene(), UIUtil.BeforeFarm(bed.flyTransform.WorldPosition),
                    paid.type == CurrencyType.Gem ? paid.value : Icons, paid.type);
            }
            var words = await FarmEffects.Fetch(self.DomainScene(), ResourcesPathWrap.ItemPriceText, bed.flyTransform.WorldPosition);
            FarmEffects.Rise(words, won).Forget();
            await Clock.WaitAsync(PrizeTime);
        }
        finally
        {
            self.templateObjTransform.Active = false;
            self.data.EndSelect();
        }
    }

    /// <summary>What a bed has to give.</summary>
    static string Prize(Producer bed) => L10NHelper.Text(!bed.IsUnlock() ? TextKey.DiceBed
        : bed.GetComponent<SprinkleSliderComponent>().IsMax() ? TextKey.DiceBetter : TextKey.DiceSlide);
}
