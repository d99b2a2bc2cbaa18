using Varnholt.Desktop;

namespace Varnholt.Tests.App;

/// <summary>The process has one error stream, to which other tests write, too.</summary>
[CollectionDefinition(nameof(OneErrorOutput), DisableParallelization = true)] public sealed class OneErrorOutput;

[Collection(nameof(OneErrorOutput))]
public sealed class MessagesTests : IDisposable
{
    sealed class UnreadPipe : StringWriter
    {
        public readonly ManualResetEventSlim Read = new();

        public override void WriteLine(string? value)
        {
            Read.Wait(2000);
            base.WriteLine(value);
        }
    }

    sealed class FullDisk : StringWriter
    {
        public override void WriteLine(string? value) => throw new IOException("No space left on device");
    }

    readonly TextWriter before = Console.Error;
    public void Dispose() => Console.SetError(before);

    [Fact]
    public void The_game_goes_on_while_nobody_reads_its_messages()
    {
        var pipe = new UnreadPipe();
        Console.SetError(pipe);
        Messages.Write("one");
        Messages.Write("two");
        Assert.Equal("", pipe.ToString());
        pipe.Read.Set();
        Messages.Finish();
        Assert.Equal(["one", "two"], pipe.ToString().Split(Environment.NewLine, StringSplitOptions.RemoveEmptyEntries));
    }

    [Fact]
    public void The_game_goes_on_when_the_disk_has_no_room_for_its_messages()
    {
        Console.SetError(new FullDisk());
        Messages.Write("the farm cannot be saved");
        Messages.Finish();
    }
}
