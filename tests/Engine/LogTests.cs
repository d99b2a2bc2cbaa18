namespace Varnholt.Engine.Tests;

public class LogTests
{
    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    [Fact]
    public void A_message_for_which_the_disk_has_no_room_ends_nothing()
    {
        var before = Console.Error;
        Console.SetError(new FullDisk());
        try { Log.Warning("the farm could not be saved"); }
        finally { Console.SetError(before); }
        Assert.Contains("warning: the farm could not be saved", Log.Recent);
    }
}
