namespace Varnholt;

[DrawnAs("ES_AdvancedItem")]
sealed class ESAdvancedItemViewComponent : ViewComponent
{
    [Bind("ES_AdvancedResaerchItem")] public ESAdvancedResearchItem ESAdvancedResearchItem;
    [Bind("ES_AdvancedItemBranch")] public ESAdvancedItemBranch ESAdvancedItemBranch;
    [Bind("EG_Line")] public Node EG_Line;
    [Bind("EG_Line/E_LineActive")] public Image E_LineActive;
    /// <summary>Pieces of the farm. Each stop shows one, in turn.</summary>
    [Bind("EG_Scenery")] public Node EG_Scenery;
}

/// <summary>A stop on the map: a main item with its branch, and the way on to the next.</summary>
sealed class ESAdvancedItem : Widget<ESAdvancedItemViewComponent> { public AdvancedResearchItem data; }

static class ESAdvancedItemSystem
{
    public static void Refresh(this ESAdvancedItem self, bool isLast)
    {
        self.View.EG_Line.Active = !isLast;
        self.View.E_LineActive.SetActive(self.data.IsMax());
        self.View.ESAdvancedResearchItem.Refresh(self.data, progressAnim: true);
        self.View.ESAdvancedItemBranch.Refresh(self.data.branchItem);
    }

    public static IEnumerable<ESAdvancedResearchItem> Cards(this ESAdvancedItem self)
    {
        yield return self.View.ESAdvancedResearchItem;
        if (self.data.branchItem != null) yield return self.View.ESAdvancedItemBranch.View.ESAdvancedResearchItem;
    }
}

sealed class ESAdvancedItemBranchViewComponent : ViewComponent
{
    [Bind("ES_AdvancedResaerchItem")] public ESAdvancedResearchItem ESAdvancedResearchItem;
    [Bind("EG_Line/E_LineActive")] public Image E_LineActive;
}
sealed class ESAdvancedItemBranch : Widget<ESAdvancedItemBranchViewComponent>;

static class ESAdvancedItemBranchSystem
{
    public static void Refresh(this ESAdvancedItemBranch self, AdvancedResearchItem? data)
    {
        self.SetActive(data != null);
        if (data == null) return;
        self.View.E_LineActive.SetActive(data.IsPreUnlock());
        self.View.ESAdvancedResearchItem.Refresh(data, progressAnim: true);
    }
}

sealed class ESAdvancedResearchItemViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Bg")] public Image E_Bg;
    [Bind("E_BgActive")] public Image E_BgActive;
    [Bind("E_Icon")] public Image E_Icon;
    [Bind("ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("E_ProgressText")] public Label E_ProgressText;
    [Bind("E_RewardText")] public Label E_RewardText;
    [Bind("EG_XingXingLight")] public Node EG_XingXingLight;
    [Bind("E_Taken")] public Image E_Taken;
    [Bind("Best")] public BestMark best;
}

/// <summary>The card of an item. Pressed, it is explained below the map.</summary>
sealed class ESAdvancedResearchItem : Widget<ESAdvancedResearchItemViewComponent> { public AdvancedResearchItem? data; }

static class ESAdvancedResearchItemSystem
{
    const float Width = 312, RewardWidth = 272;
    /// <summary>Where the picture has words below it.</summary>
    const float AboveWords = 32;
    /// <summary>What is left to be seen of a present that was taken.</summary>
    const float Gone = .45f;

    [Bound] public static void RegisterUIEvent(this ESAdvancedResearchItem self) => self.View.E_Button.AddListener(self.OnClick);

    static void OnClick(this ESAdvancedResearchItem self)
    {
        AudioHelper.Click();
        UIHelper.Get<UIAdvancedResearch>()!.RefreshSelect(self.data!);
    }

    /// <summary>Gems and tickets are taken once; all else has levels.</summary>
    public static void Refresh(this ESAdvancedResearchItem self, AdvancedResearchItem data, bool progressAnim)
    {
        self.data = data;
        var (view, row) = (self.View, data.DocData);
        bool open = data.IsPreUnlock(), reward = row.IsGift;
        view.E_Bg.SetActive(!open);
        view.E_BgActive.SetActive(open);
        view.E_Bg.Sprite = self.Sprite(reward ? "AdvancedLab_RewardGrayBg" : "AdvancedLab_GrayBg");
        view.E_BgActive.Sprite = self.Sprite(reward ? "AdvancedLab_RewardBg" : row.Main ? "AdvancedLab_MainBg" : "AdvancedLab_BranchBg");
        foreach (var ground in (Image[])[view.E_Bg, view.E_BgActive]) ground.Node.Box!.Size = ground.Node.Box.Size with { X = reward ? RewardWidth : Width };
        view.E_Icon.Sprite = self.Sprite(row.IconPath);

        bool steps = !reward && data.GetMaxLevel() > 1;      // of a single step there is nothing to count
        view.ESProgressBar.SetActive(steps);
        view.ESProgressBar.SetFillAmount((float)data.GetLevel() / data.GetMaxLevel(), progressAnim);
        view.E_ProgressText.SetActive(steps);
        view.E_ProgressText.SetTextByKey("lab/steps", data.GetLevel(), data.GetMaxLevel());
        view.E_RewardText.SetActive(reward);
        view.E_RewardText.Text = $"{row.AddValue}";
        view.E_Taken.SetActive(!steps && data.IsMax());
        view.E_Icon.Node.Position = new(0, steps || reward ? AboveWords : 0);
        view.E_Icon.Node.GetOrAdd<Fade>().Alpha = view.E_RewardText.Node.GetOrAdd<Fade>().Alpha = reward && data.IsMax() ? Gone : 1;
        self.RefreshAble();
    }

    static Sprite Sprite(this ESAdvancedResearchItem self, string key) => self.View.uiTransform.Stage.Assets.Sprite(key, self);

    /// <summary>The best purchase bears its mark, presents glitter when they can be paid: they are for sale, no prizes that wait to be taken.</summary>
    public static void RefreshAble(this ESAdvancedResearchItem self)
    {
        self.View.best.Show(self.data is { } item && BargainsSystem.IsBest(item));
        self.View.EG_XingXingLight.Active = self.data is { DocData.IsGift: true } gift && gift.IsCalledFor();
    }
}
