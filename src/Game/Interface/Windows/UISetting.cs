namespace Varnholt;

sealed class UISettingViewComponent : ViewComponent
{
    [Bind("Panel/MiddleArea/E_MusicSettingToggle")] public Toggle E_MusicSettingToggle;
    [Bind("Panel/MiddleArea/E_SoundSettingToggle")] public Toggle E_SoundSettingToggle;
    [Bind("Panel/E_English")] public Button E_English;
    [Bind("Panel/E_English/Chosen")] public Image E_EnglishChosen;
    [Bind("Panel/E_Chinese")] public Button E_Chinese;
    [Bind("Panel/E_Chinese/Chosen")] public Image E_ChineseChosen;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
}

sealed class UISetting : WindowModel<UISettingViewComponent>;

/// <summary>The music was switched on or off.</summary>
struct SettingMusicEvent { public bool data; }

[AUIEvent(typeof(UISetting), "UI_Setting")]
sealed class UISettingEventHandler : AUIEventHandler<UISetting>
{
    protected override void RegisterUIEvent(UISetting self)
    {
        self.View.E_MusicSettingToggle.Changed += self.OnMusic;
        self.View.E_SoundSettingToggle.Changed += self.OnSound;
        self.View.E_English.AddListener(() => OnLanguage(LanguageType.En));
        self.View.E_Chinese.AddListener(() => OnLanguage(LanguageType.Cn));
    }

    static void OnLanguage(LanguageType language)
    {
        AudioHelper.Click();
        GameHost.Current!.Choose(language);
    }

    protected override void Show(UISetting self, Entity? contextData)
    {
        bool chinese = ConfigTablesComponent.Instance.CurrentLanguageType == LanguageType.Cn;
        self.View.E_EnglishChosen.SetActive(!chinese);
        self.View.E_ChineseChosen.SetActive(chinese);
        var settings = self.DomainScene().GetComponent<SettingComponent>();
        self.View.E_MusicSettingToggle.IsOn = settings.musicOn;
        self.View.E_SoundSettingToggle.IsOn = settings.soundOn;
    }
}

static class UISettingSystem
{
    public static void OnMusic(this UISetting self, bool on)
    {
        self.DomainScene().GetComponent<SettingComponent>().musicOn = on;
        self.Publish(new SettingMusicEvent { data = on });
    }

    /// <summary>What sounds already is heard to its end, if it has one.</summary>
    public static void OnSound(this UISetting self, bool on)
    {
        self.DomainScene().GetComponent<SettingComponent>().soundOn = on;
        if (!on) self.DomainScene().GetComponent<AudioViewComponent>().StopLoopSounds();
    }

    [Event]
    public static void SettingMusicEventWorldMusicRefresh(EntityScene scene, SettingMusicEvent a)
    {
        var player = scene.GetComponent<AudioPlayerViewComponent>();
        if (a.data) player.PlayBgm(ResourcesPathWrap.BGM);
        else player.StopBgm();
    }
}
