namespace Varnholt;

/// <summary>The music, which goes on where it was when it is switched on again.</summary>
sealed class AudioViewComponent : Entity, IAwake, IDestroy
{
    public Voice? bgm;
}

static class AudioViewComponentSystem
{
    [Destroy] public static void AudioViewComponentDestroySystem(AudioViewComponent self) => self.bgm?.Stop();
}

/// <summary>Plays sounds if the player wants to hear them.</summary>
sealed class AudioPlayerViewComponent : Entity, IAwake;

static class AudioPlayerViewComponentSystem
{
    static SettingComponent Settings(Entity self) => self.DomainScene().GetComponent<SettingComponent>();

    public static void PlaySound(this AudioPlayerViewComponent self, string key)
    {
        if (Settings(self).soundOn) Global.Instance.Stage.Sounds.Play(key);
    }

    /// <summary>Money was collected.</summary>
    public static void PlayMoneySound(this AudioPlayerViewComponent self) => self.PlaySound(ResourcesPathWrap.MoneySound);
    /// <summary>The knock of every button and every harvest.</summary>
    public static void PlayUpgradeSound(this AudioPlayerViewComponent self) => self.PlaySound(ResourcesPathWrap.UpgradeSound);

    public static void PlayBgm(this AudioPlayerViewComponent self, string key)
    {
        if (!Settings(self).musicOn) return;
        var player = self.DomainScene().GetComponent<AudioViewComponent>();
        if (player.bgm == null) player.bgm = Global.Instance.Stage.Sounds.Play(key, loops: true);
        else player.bgm.Resume();
    }

    public static void StopBgm(this AudioPlayerViewComponent self) => self.DomainScene().GetComponent<AudioViewComponent>().bgm?.Pause();
}

/// <summary>The usual sounds, from anywhere.</summary>
static class AudioHelper
{
    public static void Click() => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlayUpgradeSound();
    /// <summary>A sound of its own for something that happens on the farm.</summary>
    public static void Play(string key) => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlaySound(key);
    public static void Money() => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlayMoneySound();
}
