namespace Varnholt.Engine.Tests;

static class Garbage
{
    /// <summary>
    /// The bytes that some work leaves behind. The least of several runs: if the garbage of another test is collected
    /// meanwhile, a whole block of memory counts as used.
    /// </summary>
    public static long Of(Action work)
    {
        long least = long.MaxValue;
        for (int i = 0; i < 5 && least > 0; i++)
        {
            long before = GC.GetAllocatedBytesForCurrentThread();
            work();
            least = Math.Min(least, GC.GetAllocatedBytesForCurrentThread() - before);
        }
        return least;
    }
}
