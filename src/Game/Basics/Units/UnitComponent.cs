namespace Varnholt;

/// <summary>
/// Holds the moving characters that need no more than a <see cref="Unit"/>. The farm's workers and visitors hang in their
/// own places.
/// </summary>
sealed class UnitComponent : Entity, IAwake;

enum UnitType : byte { Player, Employee }

/// <param name="configId">Its row of <see cref="TbUnit"/>.</param>
readonly record struct UnitCreateInfo(int configId, UnitType unitType);

/// <summary>
/// A character that stands somewhere, looks somewhere and can walk. It lives for one run of the game; <see
/// cref="UnitCacheHelper"/> brings it into the next.
/// </summary>
[SaveTag(11001)]
sealed class Unit : Entity, IAwake<UnitCreateInfo>
{
    public UnitType unitType;
    public Vector3 position;
    public Quaternion rotation = Quaternion.Identity;
    public Vector3 localScale = Vector3.One;

    public int ConfigId => this.GetConfigId();
    public DocUnit DocData => Config.TbUnit.Get(ConfigId);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, rotation);
    public Vector3 Up => Vector3.Transform(Vector3.UnitY, rotation);

    /// <summary>Where it looks; its head stays up.</summary>
    public Vector3 Forward
    {
        get => Vector3.Transform(Vector3.UnitZ, rotation);
        set
        {
            var ahead = Vector3.Normalize(value);
            var right = Vector3.Normalize(Vector3.Cross(Vector3.UnitY, ahead));
            rotation = Quaternion.CreateFromRotationMatrix(new Matrix { Right = right, Up = Vector3.Cross(ahead, right), Backward = ahead,
                M44 = 1 });
        }
    }
}

static class UnitSystem
{
    [Awake]
    public static void UnitAwakeSystem(Unit self, UnitCreateInfo info)
    {
        self.unitType = info.unitType;
        self.AddComponent<ConfigIdComponent, int>(info.configId);
    }
}

static class UnitHelper
{
    static UnitComponent Units(EntityScene scene) => scene.GetComponent<UnitComponent>();

    public static Unit CreateUnit(EntityScene scene, UnitCreateInfo info) => Units(scene).AddChild<Unit, UnitCreateInfo>(info);
    public static Unit? Get(EntityScene scene, long id) => Units(scene)?.GetChild<Unit>(id);
    public static void Remove(EntityScene scene, long id) => Get(scene, id)?.Dispose();
}
