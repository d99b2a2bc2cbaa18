namespace Varnholt;

/// <summary>
/// What sounds without an end: the music, which goes on where it was when it is switched on again, and sounds by their
/// keys.
/// </summary>
sealed class AudioViewComponent : Entity, IAwake, IDestroy
{
    public Voice? bgm;
    public readonly Dictionary<string, Voice> loopDict = [];
}

static class AudioViewComponentSystem
{
    [Destroy]
    public static void AudioViewComponentDestroySystem(AudioViewComponent self)
    {
        self.bgm?.Stop();
        self.StopLoopSounds();
    }

    /// <summary>Of the music under good news, and the seconds in which it comes back.</summary>
    const float Low = .5f, Back = .5f;
    static readonly string[] goodNews = [SoundKey.Star, SoundKey.Win];

    /// <summary>The music makes room for what is rare, and then comes back.</summary>
    [Update]
    public static void AudioViewComponentUpdateSystem(AudioViewComponent self)
    {
        if (self.bgm == null) return;
        var sounds = Global.Instance.Stage.Sounds.Voices;
        bool room = false;
        for (int i = 0; i < sounds.Count; i++) room |= goodNews.Contains(sounds[i].Key);
        self.bgm.Volume = room ? Low : Math.Min(1, self.bgm.Volume + (1 - Low) / Back * Global.Instance.Stage.RealFrameSeconds);
    }

    public static void StopLoopSounds(this AudioViewComponent self)
    {
        foreach (var voice in self.loopDict.Values) voice.Stop();
        self.loopDict.Clear();
    }
}

/// <summary>Plays sounds if the player wants to hear them.</summary>
sealed class AudioPlayerViewComponent : Entity, IAwake
{
    /// <summary>When a harvest was heard last.</summary>
    public double harvested = double.NegativeInfinity;
    /// <summary>When a button was heard last, in milliseconds, and how many came in one go.</summary>
    public long pressed;
    public int presses;
    /// <summary>Nothing begins to sound, whatever the player has set.</summary>
    public bool isMute;
}

static class AudioPlayerViewComponentSystem
{
    static SettingComponent Settings(Entity self) => self.DomainScene().GetComponent<SettingComponent>();
    static AudioViewComponent Endless(Entity self) => self.DomainScene().GetComponent<AudioViewComponent>();

    public static void Mute(this AudioPlayerViewComponent self) => self.isMute = true;
    public static void UnMute(this AudioPlayerViewComponent self) => self.isMute = false;

    public static void PlaySound(this AudioPlayerViewComponent self, string key, float volume = 1, float pitch = 0)
    {
        if (Settings(self).soundOn && !self.isMute) Global.Instance.Stage.Sounds.Play(key, loops: false, volume, pitch);
    }

    /// <summary>Sounds until it is stopped, and once only.</summary>
    public static void PlayLoopSound(this AudioPlayerViewComponent self, string key)
    {
        var loops = Endless(self).loopDict;
        if (Settings(self).soundOn && !self.isMute && !loops.ContainsKey(key))
            loops.Add(key, Global.Instance.Stage.Sounds.Play(key, loops: true));
    }

    public static void StopLoopSound(this AudioPlayerViewComponent self, string key)
    {
        if (Endless(self).loopDict.Remove(key, out var voice)) voice.Stop();
    }

    /// <summary>Money was collected.</summary>
    public static void PlayMoneySound(this AudioPlayerViewComponent self) => self.PlaySound(ResourcesPathWrap.MoneySound);
    /// <summary>Milliseconds within which presses belong together, as when a button is held.</summary>
    const int Hasty = 350;
    /// <summary>
    /// What is heard quickly in a row climbs the scale that the music is in, and then plays on round its top; in
    /// semitones.
    /// </summary>
    static readonly int[] scale = [0, 2, 4, 5, 7, 9, 11, 12], top = [9, 7, 9, 12];

    static float Pitch(int number) => (number < scale.Length ? scale[number] : top[(number - scale.Length) % top.Length]) / 12f;

    /// <summary>The knock of every button, or a sound of its own for a press that bought something. Quick ones get softer, too.</summary>
    public static void PlayUpgradeSound(this AudioPlayerViewComponent self, string key = ResourcesPathWrap.UpgradeSound)
    {
        long now = TimeInfo.Instance.FrameTime;
        self.presses = now - self.pressed < Hasty ? self.presses + 1 : 0;
        self.pressed = now;
        self.PlaySound(key, 1 - Math.Min(self.presses, 9) * .05f, Pitch(self.presses));
    }

    /// <summary>Seconds from one harvest that is heard to the next: an arm picks several beds at once.</summary>
    const double Beat = .15;
    /// <summary>After so many seconds without a harvest it is as loud as can be; machines that pick all day long murmur.</summary>
    const float Fresh = 2;
    const float Softest = .15f;

    public static void PlayHarvestSound(this AudioPlayerViewComponent self)
    {
        double now = Global.Instance.Stage.Seconds, quiet = now - self.harvested;
        if (quiet < Beat) return;
        self.harvested = now;
        self.PlaySound(ResourcesPathWrap.HarvestSound, Math.Clamp((float)quiet / Fresh, Softest, 1));
    }

    public static void PlayBgm(this AudioPlayerViewComponent self, string key)
    {
        if (!Settings(self).musicOn || self.isMute) return;
        var player = Endless(self);
        if (player.bgm == null) player.bgm = Global.Instance.Stage.Sounds.Play(key, loops: true);
        else player.bgm.Resume();
    }

    public static void StopBgm(this AudioPlayerViewComponent self) => Endless(self).bgm?.Pause();
}

/// <summary>The usual sounds, from anywhere.</summary>
static class AudioHelper
{
    public static void Click() => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlayUpgradeSound();
    /// <summary>A level was bought.</summary>
    public static void Level() => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlayUpgradeSound(SoundKey.Level);
    /// <summary>A sound of its own for something that happens on the farm.</summary>
    public static void Play(string key) => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlaySound(key);
    public static void Money() => Root.Instance.EntityScene.GetComponent<AudioPlayerViewComponent>()?.PlayMoneySound();
}
