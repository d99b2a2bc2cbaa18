using System.Text;

namespace Varnholt.Tests.App;

public sealed class DiskFileStoreTests : IDisposable
{
    const string Name = "farm";
    readonly string folder = Directory.CreateTempSubdirectory("varnholt").FullName;

    public DiskFileStoreTests()
    {
        foreach (string text in (string[])["first", "second", "third"]) Write(text);
    }

    public void Dispose() => Directory.Delete(folder, recursive: true);

    DiskFileStore Store => new(folder);
    string At(string ending) => Path.Combine(folder, Name + ending);
    void Write(string text) => Store.Write(Name, Encoding.ASCII.GetBytes(text));

    /// <summary>The newest first, marked if they are known to be whole (+) or damaged (-).</summary>
    string Kept() =>
        string.Join(' ',
        Store.ReadAll(Name)
        .Select(file => Encoding.ASCII.GetString(file.Bytes) + (file.AsWritten switch { true => "+", false => "-", null => "" })));

    void Move(string from, string to) => File.Move(At(from), At(to));

    void UndoSwap()
    {
        Move("", ".new");
        Move(".previous", "");
    }

    void Damage(string ending, string text)
    {
        var time = File.GetLastWriteTimeUtc(At(ending));
        File.WriteAllText(At(ending), text);
        File.SetLastWriteTimeUtc(At(ending), time);
    }

    static readonly Dictionary<string, (Action<DiskFileStoreTests> Do, string Expected)> blows = new()
    {
        ["nothing"] = (disk => { }, "third+ second+"),
        ["a kill while it writes"] = (disk => File.WriteAllText(disk.At(".new"), "four"), "third+ second+"),
        ["a kill before the swap"] = (disk => disk.UndoSwap(), "third+ second+"),
        ["a kill between its two steps"] = (disk => disk.Move("", ".new"), "third+ second+"),
        ["a kill before the swap, and the player has put another save there since"] = (disk =>
        {
            disk.UndoSwap();
            File.WriteAllText(disk.At(""), "other");
            File.SetLastWriteTimeUtc(disk.At(""), File.GetLastWriteTimeUtc(disk.At(".new")).AddSeconds(9));
        }, "other"),
        ["a bit that changed"] = (disk => disk.Damage("", "thire"), "thire- second+"),
        ["a bit that changed before the swap"] = (disk => { disk.UndoSwap(); disk.Damage(".new", "thire"); }, "second+"),
        ["a bit that changed in the list"] = (disk => disk.Damage(".sums", File.ReadAllText(disk.At(".sums")).Replace('A', 'B')),
            "third second"),
        ["no list, as before there was one"] = (disk => File.Delete(disk.At(".sums")), "third second"),
    };

    public static TheoryData<string> Blows => [.. blows.Keys];

    [Theory, MemberData(nameof(Blows))]
    public void What_is_kept_is_the_newest_that_was_whole_and_damage_is_known(string blow)
    {
        blows[blow].Do(this);
        Assert.Equal(blows[blow].Expected, Kept());
        Write("next");
        Assert.StartsWith("next+ ", Kept());
    }

    [Fact]
    public void What_is_written_beside_the_game_never_replaces_something_later()
    {
        var waiting = new List<Action>();
        var store = new DiskFileStore(folder, action =>
        {
            waiting.Add(action);
            return Task.CompletedTask;
        });
        foreach (string text in (string[])["fourth", "fifth"]) store.WriteBeside(Name, Encoding.ASCII.GetBytes(text));
        waiting[1]();
        waiting[0]();
        Assert.Equal("fifth+ third+", Kept());
        store.WriteBeside(Name, Encoding.ASCII.GetBytes("sixth"));
        store.Write(Name, Encoding.ASCII.GetBytes("at the end"));
        waiting[2]();
        Assert.Equal("at the end+ fifth+", Kept());
    }

    [LinuxFact]
    public void A_full_disk_still_has_the_room_of_the_save_before_the_last_one()
    {
        foreach (string text in (string[])["fourth", "fifth"])
        {
            File.CreateSymbolicLink(At(".new"), "/dev/full");
            Write(text);
        }
        Assert.Equal("fifth+ fourth+", Kept());
        File.Delete(At(".previous"));
        File.CreateSymbolicLink(At(".new"), "/dev/full");
        Assert.Throws<IOException>(() => Write("sixth"));
        File.Delete(At(".new"));
        Assert.Equal("fifth+", Kept());
    }

    [LinuxFact]
    public void A_bad_sector_counts_as_damage()
    {
        File.Delete(At(""));
        File.CreateSymbolicLink(At(""), "/proc/self/mem");      // its first bytes cannot be read
        Assert.Equal("- second+", Kept());
    }
}

/// <summary>Only Linux has files that fail as a disk would.</summary>
sealed class LinuxFactAttribute : FactAttribute
{
    public LinuxFactAttribute() => Skip = OperatingSystem.IsLinux() ? null : "needs the files of Linux that fail when asked";
}
