namespace Varnholt;

sealed class ESFlowerCollectProgressViewComponent : ViewComponent
{
    [Bind("E_State")] public Image E_State;
    [Bind("E_NewText")] public Label E_NewText;
}

/// <summary>A flower, or as much of it as has been found.</summary>
sealed class ESFlowerCollectProgress : Widget<ESFlowerCollectProgressViewComponent>, IDestroy;

static class ESFlowerCollectProgressSystem
{
    [Destroy]
    public static void ESFlowerCollectProgressDestroySystem(ESFlowerCollectProgress self) =>
        TemplatePool.Recycle(self.View.uiTransform);
}

sealed class ESFlowerCollectViewComponent : ViewComponent;

/// <summary>All flowers in the basket, and last the one that still lacks petals.</summary>
sealed class ESFlowerCollect : Widget<ESFlowerCollectViewComponent>
{
    public readonly List<ESFlowerCollectProgress> list = [];
    /// <summary>Ends the filling that is under way.</summary>
    public CancellationTokenSource? cancellationToken;
}

static class ESFlowerCollectSystem
{
    static readonly string[] pictures =
        [PictureKey.Flower_Petal1, PictureKey.Flower_Petal2, PictureKey.Flower_Petal3, PictureKey.Flower_Petal4, PictureKey.Flower_Petal5];
    static int Petals => pictures.Length;
    /// <summary>From so many flowers on they come one after the other, all within this time.</summary>
    const int Many = 4, Milliseconds = 500;

    /// <param name="showNew">Marks what was found last.</param>
    public static async Task ShowWindowAsync(this ESFlowerCollect self, bool showNew)
    {
        self.cancellationToken?.Cancel();
        var token = (self.cancellationToken = new()).Token;
        self.Clear();
        var flowers = FlowerHelper.GetComponent(self.DomainScene());
        bool newFlower = showNew && flowers.count > 0 && (flowers.isFlower || flowers.petalCount == 0);
        for (int full = flowers.count - (newFlower ? 1 : 0); full > 0; full--)
        {
            await self.AddESFlower(Petals, isNew: false);
            if (flowers.count >= Many)
                await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((float)Milliseconds / flowers.count, token);
            if (token.IsCancellationRequested || self.IsDisposed) return;
        }
        if (newFlower) await self.AddESFlower(Petals, isNew: true);
        if (flowers.petalCount > 0 && !flowers.IsMax()) await self.AddESFlower(flowers.petalCount, showNew && !flowers.isFlower);
    }

    static async Task AddESFlower(this ESFlowerCollect self, int petals, bool isNew)
    {
        var made = await self.DomainScene().GetComponent<TemplatePoolContainer>()
            .FetchAsync(TemplateKey.ES_FlowerCollectProgress, self.View.uiTransform);
        var flower = Binder.Widget<ESFlowerCollectProgress>(self, made);
        self.list.Add(flower);
        flower.View.E_State.Sprite = made.Stage.Assets.Sprite(pictures[petals - 1], self);
        bool whole = petals == Petals;
        flower.View.E_NewText.SetActive(isNew || !whole);
        flower.View.E_NewText.Text = isNew ? L10NHelper.Text(TextKey.CardNew) : TextFormat.TwoVarSplash($"{petals}", $"{Petals}");
        made.Get<Animator>()!.Play(StateKey.Come);
    }

    static void Clear(this ESFlowerCollect self)
    {
        foreach (var flower in self.list) flower.Dispose();
        self.list.Clear();
    }
}
