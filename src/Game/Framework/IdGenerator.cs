namespace Varnholt;

/// <summary>What an id is made of: the second since 2020, the process, and the count within that second.</summary>
readonly record struct IdStruct(uint Time, int Process, ushort Value)
{
    public IdStruct(long id) : this((uint)(id >>> 34), (int)(id >>> 16) & IdGenerator.Mask18bit, (ushort)id) { }
    public long ToLong() => (long)Time << 34 | (long)Process << 16 | Value;
}

/// <summary>The same of an instance id, which counts from this year and has room for more in a second.</summary>
readonly record struct InstanceIdStruct(uint Time, int Process, uint Value)
{
    public InstanceIdStruct(long id) : this((uint)(id >>> 36), (int)(id >>> 18) & IdGenerator.Mask18bit,
        (uint)id & IdGenerator.Mask18bit) { }
    public long ToLong() => (long)Time << 36 | (long)Process << 18 | Value;
}

/// <summary>The same of a unit that may live in one of many zones.</summary>
readonly record struct UnitIdStruct(ushort Zone, byte ProcessMode, uint Time, ushort Value)
{
    public UnitIdStruct(long id) : this(GetUnitZone(id), (byte)(id >>> 16), (uint)(id >>> 34), (ushort)id) { }
    public long ToLong() => (long)Time << 34 | (long)Zone << 24 | (long)ProcessMode << 16 | Value;
    public static ushort GetUnitZone(long unitId) => (ushort)((unitId >>> 24) & (IdGenerator.MaxZone - 1));
}

/// <summary>
/// Makes the numbers of entities: a second, the process and a counter in 64 bits. Ids count from 2020 and last through
/// saves, also when the clock is set back; instance ids count from this year and live for one run.
/// </summary>
sealed class IdGenerator : Singleton<IdGenerator>
{
    public const int Mask18bit = 0x3FFFF, MaxZone = 1024;
    const int Process = 1;

    readonly Counter ids, instanceIds, unitIds;

    public IdGenerator()
    {
        var epoch2020 = new DateTimeOffset(2020, 1, 1, 0, 0, 0, TimeSpan.Zero);
        int year = DateTimeOffset.FromUnixTimeMilliseconds(TimeHelper.ClientFrameTime).Year;
        ids = new(epoch2020, bits: 29, most: ushort.MaxValue, "id");
        unitIds = new(epoch2020, bits: 29, most: ushort.MaxValue, "unitid");
        instanceIds = new(new DateTimeOffset(year, 1, 1, 0, 0, 0, TimeSpan.Zero), bits: 27, most: Mask18bit, "instanceid");
    }

    public long GenerateId()
    {
        var (second, value) = ids.Next();
        return new IdStruct(second, Process, (ushort)value).ToLong();
    }

    public long GenerateInstanceId()
    {
        var (second, value) = instanceIds.Next();
        return new InstanceIdStruct(second, Process, value).ToLong();
    }

    public long GenerateUnitId(int zone)
    {
        if (zone is < 0 or >= MaxZone) throw new ArgumentOutOfRangeException(nameof(zone), zone, $"there are {MaxZone} zones");
        var (second, value) = unitIds.Next();
        return new UnitIdStruct((ushort)zone, Process, second, (ushort)value).ToLong();
    }

    /// <summary>This id came from a save: those to come are higher.</summary>
    public void StayAbove(long id)
    {
        if (id > 0) ids.StayAbove(new IdStruct(id).Time);
    }

    sealed class Counter
    {
        /// <summary>Seconds that are left to borrow from when the clock shows a time too late for any id.</summary>
        const int Reserve = 1 << 20;

        readonly long epoch, latest;
        readonly uint most;
        readonly string name;
        uint lastSecond, value;

        /// <param name="bits">The room for the second: beyond it the id would be negative, and no save may hold that.</param>
        public Counter(DateTimeOffset epoch, int bits, uint most, string name)
        {
            this.epoch = epoch.ToUnixTimeMilliseconds();
            latest = (1L << bits) - Reserve;
            this.most = most;
            this.name = name;
            lastSecond = Math.Max(1, Second);      // an instance id of 0 would mean disposed
        }

        // An empty battery sets a computer's clock back by years, a slip ahead by decades: then only the count goes on.
        uint Second => (uint)Math.Clamp((TimeInfo.Instance.FrameTime - epoch) / 1000, 0, latest);

        public void StayAbove(uint second)
        {
            if (second >= lastSecond) (lastSecond, value) = (second + 1, 0);
        }

        public (uint Second, uint Value) Next()
        {
            uint second = Second;
            if (second > lastSecond) (lastSecond, value) = (second, 0);
            else if (++value == most)
            {
                (lastSecond, value) = (lastSecond + 1, 0);      // borrowed from the next second
                LogPrinter.Error($"{name} count per sec overflow: {second} {lastSecond}");
            }
            return (lastSecond, value);
        }
    }
}
