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
        self.View.E_LineActive.SetActive(self.data.IsMax() && self.data.GetWork() == null);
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
    [Bind("Tag")] public Node Tag;
    [Bind("Tag/E_Price")] public Label E_Price;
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
    /// <summary>What is left to be seen of a present that was taken, and of what came too late to be of use.</summary>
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
        bool open = data.IsMax() || data.IsPreUnlock() && data.IsPreComplete(), reward = row.IsGift;
        view.E_Bg.SetActive(!open);
        view.E_BgActive.SetActive(open);
        view.E_Bg.Sprite = self.Sprite(reward ? "AdvancedLab_RewardGrayBg" : "AdvancedLab_GrayBg");
        view.E_BgActive.Sprite = self.Sprite(reward ? "AdvancedLab_RewardBg" : row.Main ? "AdvancedLab_MainBg" : "AdvancedLab_BranchBg");
        foreach (var ground in (Image[])[view.E_Bg, view.E_BgActive]) ground.Node.Box!.Size = ground.Node.Box.Size with { X = reward ? RewardWidth : Width };
        view.E_Icon.Sprite = self.Sprite(row.IconPath);

        view.E_RewardText.SetActive(reward);
        view.E_RewardText.Text = $"{row.AddValue}";
        view.Tag.Active = reward && !data.IsMax() && !data.IsPast();      // without its price it would look like a prize
        view.E_Price.Text = RichTextHelper.Price(data.GetCostValue()).TrimEnd();
        self.RefreshProgress(progressAnim);
        view.E_Icon.Node.GetOrAdd<Fade>().Alpha = view.E_RewardText.Node.GetOrAdd<Fade>().Alpha = (reward ? data.IsMax() || data.IsPast() : !row.Main && data.CanUnlock() && !data.IsOfUse()) ? Gone : 1;
        self.RefreshAble();
    }

    /// <summary>The clock of what is being built, or its levels; of a single one there is nothing to count.</summary>
    public static void RefreshProgress(this ESAdvancedResearchItem self, bool anim)
    {
        if (self.data is not { } item) return;
        var (view, work, gift) = (self.View, item.GetWork(), item.DocData.IsGift);
        bool steps = !gift && item.GetMaxLevel() > 1 && !item.IsPast(), counts = steps || work != null;
        view.ESProgressBar.SetActive(counts);
        view.ESProgressBar.SetFillAmount(work?.GetBuilt() ?? (float)item.GetLevel() / item.GetMaxLevel(), anim);
        view.E_ProgressText.SetActive(counts);
        view.E_ProgressText.Text = work != null ? RichTextHelper.GetTimeFormat(TimeFormat.MinuteSecondFormat(work.actionTimer.restTime / 1000)).TrimEnd() : L10NHelper.Text("lab/steps", item.GetLevel(), item.GetMaxLevel());
        view.E_Taken.SetActive(!counts && (item.IsMax() || item.IsPast()));      // what nothing wants any more is done as well: an open card would promise something
        view.E_Icon.Node.Position = new(0, counts || gift ? AboveWords : 0);
    }

    static Sprite Sprite(this ESAdvancedResearchItem self, string key) => self.View.uiTransform.Stage.Assets.Sprite(key, self);

    /// <summary>The best purchase bears its mark, presents glitter when they can be paid: they are for sale, no prizes that wait to be taken.</summary>
    public static void RefreshAble(this ESAdvancedResearchItem self)
    {
        self.View.best.Show(self.data is { } item && BargainsSystem.IsBest(item));
        self.View.EG_XingXingLight.Active = self.data is { DocData.IsGift: true } gift && gift.IsCalledFor();
    }
}
