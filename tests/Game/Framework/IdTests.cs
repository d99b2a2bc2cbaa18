namespace Varnholt.Tests.Framework;

public class IdTests
{
    [Fact]
    public void Ids_rise_also_when_a_second_has_too_few_and_after_those_of_a_save()
    {
        using var framework = new BareFramework();
        var ids = IdGenerator.Instance;
        long first = ids.GenerateId(), last = first;
        for (int i = 0; i < 70_000; i++)
        {
            long next = ids.GenerateId();
            Assert.True(next > last, $"{new IdStruct(next)} after {new IdStruct(last)}");
            last = next;
        }
        var (a, b) = (new IdStruct(first), new IdStruct(last));
        Assert.Equal((a.Time + 1, 1), (b.Time, b.Process));
        Assert.Contains("id count per sec overflow", Assert.Single(framework.Errors));

        long saved = new IdStruct(b.Time + 100, 1, 7).ToLong();
        ids.StayAbove(saved);
        Assert.True(ids.GenerateId() > saved);
    }

    [Fact]
    public void An_id_comes_apart_into_what_it_was_made_of()
    {
        var id = new IdStruct(0x3FFFFFFF, 1, 65534);      // in 2054 the sign is part of the time
        Assert.Equal(id, new IdStruct(id.ToLong()));
        var instance = new InstanceIdStruct(31_536_000, 1, 262_142);
        Assert.Equal(instance, new InstanceIdStruct(instance.ToLong()));
        using var framework = new BareFramework();
        var unit = new UnitIdStruct(IdGenerator.Instance.GenerateUnitId(1023));
        Assert.Equal((1023, 1, 1023), (unit.Zone, unit.ProcessMode, UnitIdStruct.GetUnitZone(unit.ToLong())));
        Assert.True(IdGenerator.Instance.GenerateUnitId(1023) > unit.ToLong());
        Assert.Throws<ArgumentOutOfRangeException>(() => IdGenerator.Instance.GenerateUnitId(1024));
        Assert.Equal(31_536_000 * 68_719_476_736 + 262_144 + 262_142, instance.ToLong());
    }
}
