namespace Varnholt;

/// <summary>
/// Makes the numbers of entities: a second, the process and a counter in 64 bits. Ids count from 2020 and last through
/// saves, also when the clock is set back; instance ids count from this year and live for one run.
/// </summary>
sealed class IdGenerator : Singleton<IdGenerator>
{
    const long Process = 1;

    readonly Counter ids, instanceIds;

    public IdGenerator()
    {
        int year = TimeHelper.DateTimeNow.Year;
        ids = new(new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero), counterBits: 16, "id");
        instanceIds = new(new DateTimeOffset(year, 1, 1, 0, 0, 0, TimeSpan.Zero), counterBits: 18, "instanceid");
    }

    public long GenerateId() => ids.Next();
    public long GenerateInstanceId() => instanceIds.Next();
    /// <summary>This id came from a save: those to come are higher.</summary>
    public void StayAbove(long id) => ids.StayAbove(id);

    sealed class Counter
    {
        readonly long epoch;
        readonly int bits;
        readonly string name;
        uint lastSecond, value;

        public Counter(DateTimeOffset epoch, int counterBits, string name)
        {
            this.epoch = epoch.ToUnixTimeMilliseconds();
            bits = counterBits;
            this.name = name;
            lastSecond = Math.Max(1, Second);      // an instance id of 0 would mean disposed
        }

        // Around New Year the local year may be ahead of UTC: the second then wraps, and the numbers stay unique all the same.
        uint Second => unchecked((uint)((TimeInfo.Instance.FrameTime - epoch) / 1000));

        public void StayAbove(long id)
        {
            uint second = (uint)(id >> (bits + 18));
            if (id > 0 && second >= lastSecond) (lastSecond, value) = (second + 1, 0);
        }

        public long Next()
        {
            uint second = Second;
            if (second > lastSecond) (lastSecond, value) = (second, 0);
            else if (++value == (1u << bits) - 1)
            {
                (lastSecond, value) = (lastSecond + 1, 0);      // borrowed from the next second
                LogPrinter.Error($"{name} count per sec overflow: {second} {lastSecond}");
            }
            return ((long)lastSecond << (bits + 18)) | (Process << bits) | value;
        }
    }
}
