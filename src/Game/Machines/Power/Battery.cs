namespace Varnholt;

/// <summary>What a worker runs on. Its owner sets both times, also after a load.</summary>
[SaveTag(7046)]
sealed class Battery : Entity, IAwake, ISerializeToEntity
{
    /// <summary>At work the seconds that are left, a little below 0 at the end; while it charges the seconds it has gained.</summary>
    [SaveMember(0), Within(-60)] public float power;
    /// <summary>Seconds of charging with all the electricity it wants.</summary>
    public float chargeTime = 1;
    /// <summary>Seconds of work that a charge gives.</summary>
    public float workTime = 10;
    /// <summary>It is charging.</summary>
    public bool usage;
}

static class BatterySystem
{
    /// <summary>A new one is full.</summary>
    public static void Load(this Battery self) => self.power = self.workTime;

    public static void Use(this Battery self, float seconds)
    {
        if (self.power > 0) self.power -= seconds;
    }

    public static void StartCharge(this Battery self)
    {
        self.usage = true;
        ElectricityHelper.RefreshUseValue(self.DomainScene());
    }

    public static void Charge(this Battery self, float seconds) =>
        self.power = Math.Min(self.chargeTime, self.power + FarmBonus.Electricity(self.DomainScene()) * seconds);

    public static bool IsMax(this Battery self) => self.power >= self.chargeTime;
    public static float GetPercent(this Battery self) => self.power / self.chargeTime;

    /// <summary>Seconds until it is full, with the electricity there is now.</summary>
    public static float GetTime(this Battery self) => (self.chargeTime - self.power) / FarmBonus.Electricity(self.DomainScene());

    /// <summary>Back to work.</summary>
    public static void CancelCharge(this Battery self)
    {
        self.usage = false;
        self.power = self.workTime;
        ElectricityHelper.RefreshUseValue(self.DomainScene());
    }
}
