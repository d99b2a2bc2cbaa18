namespace Varnholt.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("sound").FullName;
    readonly Stage stage;

    public SoundTests()
    {
        Directory.CreateDirectory(Path.GetDirectoryName(Atlas.File(folder, false))!);
        new Atlas([], []).Write(File.Create(Atlas.File(folder, false)));
        Directory.CreateDirectory(Path.Combine(folder, "audio"));
        using (var file = new BinaryWriter(File.Create(Path.Combine(folder, "audio", "bell.wav"))))
        {
            // Two seconds of 8,000 bytes each, with a chunk in between that nobody needs.
            file.Write("RIFF\0\0\0\0WAVEfmt \x10\0\0\0\x01\0\x01\0"u8);
            file.Write(8000);
            file.Write(8000);
            file.Write("\x01\0\x08\0LIST\x03\0\0\0abc\0data"u8);
            file.Write(16000);
            file.Write([.. Enumerable.Range(0, 16000).Select(at => (byte)(at / 1000))]);
        }
        stage = new Stage(AssetStore.Load(folder, half: false));
    }

    public void Dispose() => Directory.Delete(folder, true);

    void Pass(float seconds)
    {
        for (; seconds > 0; seconds -= .25f) stage.Advance(.25f);
    }

    [Fact]
    public void A_game_goes_on_when_its_folder_is_moved_away()
    {
        string clips = Directory.CreateDirectory(Path.Combine(folder, "clips")).FullName, clip = Path.Combine(clips, "door.txt");
        File.WriteAllText(clip, "Open 1\n  . turn 0:0 1:90");
        var game = new Stage(AssetStore.Load(folder, half: false));
        game.Assets.Hold();
        game.Sounds.MeasureAll();

        File.Delete(clip);
        File.Delete(Path.Combine(folder, "audio", "bell.wav"));

        Assert.True(game.Assets.Clips.Get("door").Has("Open"));
        Assert.Equal(2, game.Sounds.Play("bell").Length);
    }

    [Fact]
    public void Sounds_keep_their_time_without_a_loudspeaker()
    {
        Voice once = stage.Sounds.Play("bell"), music = stage.Sounds.Play("bell", loops: true);
        Assert.Equal(2, once.Length);
        stage.TimeScale = 0;      // the music plays on while the game stands still
        Pass(1.5f);
        once.Pause();
        Pass(1);
        Assert.Equal((1.5f, .5f, false), (once.Position, music.Position, once.Ended));
        once.Resume();
        Pass(.5f);
        Assert.Equal([music], stage.Sounds.Voices);
        Assert.True(once.Ended);
        music.Stop();
        Pass(.25f);
        Assert.Empty(stage.Sounds.Voices);
        Assert.Contains("gong", Assert.Throws<KeyNotFoundException>(() => stage.Sounds.Play("gong")).Message);
    }

    [Fact]
    public void A_loop_goes_on_without_a_gap_however_it_is_cut()
    {
        string name = Path.Combine(folder, "audio", "bell.wav");
        var wave = Wave.Open(name);
        using var file = File.OpenHandle(name);
        byte[] piece = new byte[11000];
        List<byte> heard = [];
        for (int pieces = 0, at = 0; pieces < 5; pieces++)
        {
            at = wave.ReadLoop(file, piece, at);
            heard.AddRange(piece);
        }
        Assert.Equal(Enumerable.Range(0, 55000).Select(at => (byte)(at % 16000 / 1000)), heard);
    }
}
