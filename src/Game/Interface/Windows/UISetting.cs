namespace Varnholt;

sealed class UISettingViewComponent : ViewComponent
{
    [Bind("Panel/MiddleArea/E_MusicSettingToggle")] public Toggle E_MusicSettingToggle;
    [Bind("Panel/MiddleArea/E_SoundSettingToggle")] public Toggle E_SoundSettingToggle;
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
    }

    protected override void Show(UISetting self, Entity? contextData)
    {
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
