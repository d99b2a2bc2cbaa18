using BitOperations = System.Numerics.BitOperations;

namespace Varnholt.Engine;

/// <summary>A collider that others notice, and which of them it touches: one bit for each of their slots.</summary>
sealed class Mover(Collider collider)
{
    public readonly Collider Collider = collider;
    public Shape Shape;
    public int Version = -1;
    public ulong[] Touching = [];

    public bool Touches(int slot) => (Touching[slot >> 6] >> slot & 1) != 0;
    public void Flip(int slot) => Touching[slot >> 6] ^= 1ul << slot;
}

/// <summary>
/// Who touches whom, told as it begins and ends. Only pairs of which one notices the other's kind are looked at, and only
/// when one of them has moved. What moved far since the last look is followed along its way, so that neither the tip of an
/// arm nor a quick finger jumps over anything.
/// </summary>
sealed class Contacts
{
    /// <summary>The longest way between two looks: less than half of the smallest bed.</summary>
    const float Stride = .25f;
    const int MostLooks = 100;

    struct Mark
    {
        public Vector2 Centre;
        public float Reach;
        public int Notices, Version;
        public Shape Shape;
        public Collider? Collider;
    }

    readonly List<Mover?> movers = [];
    readonly Stack<int> free = new();
    readonly List<int> moved = [];
    Mark[] marks = new Mark[64];
    int slots;

    public void Add(Collider collider)
    {
        if (collider.Kinds != 0) movers.Add(collider.Mover = new Mover(collider));
        if (collider.Notices == 0) return;
        if (!free.TryPop(out int slot)) slot = slots++;
        if (slot == marks.Length) Array.Resize(ref marks, slots * 2);
        marks[slot] = new Mark { Collider = collider, Notices = collider.Notices, Version = -1 };
        collider.Slot = slot;
    }

    public void Remove(Collider collider)
    {
        if (collider.Mover is { } mover)
        {
            movers[movers.IndexOf(mover)] = null;
            collider.Mover = null;
            for (int i = 0; i < mover.Touching.Length; i++)
                while (mover.Touching[i] != 0)
                {
                    int slot = i * 64 + BitOperations.TrailingZeroCount(mover.Touching[i]);
                    mover.Flip(slot);
                    marks[slot].Collider!.Tell(collider, false);
                }
        }
        if (collider.Slot < 0) return;
        int own = collider.Slot;
        collider.Slot = -1;
        marks[own] = default;
        for (int i = 0; i < movers.Count; i++)
        {
            if (movers[i] is not { } other || own >= other.Touching.Length * 64 || !other.Touches(own)) continue;
            other.Flip(own);
            collider.Tell(other.Collider, false);
        }
        free.Push(own);
    }

    public void Update()
    {
        moved.Clear();
        for (int slot = 0; slot < slots; slot++)
        {
            ref var mark = ref marks[slot];
            if (mark.Collider is not { } collider) continue;
            var shape = collider.Shape;
            if (mark.Version == collider.Version) continue;
            (mark.Shape, mark.Version, mark.Centre, mark.Reach) = (shape, collider.Version, shape.Centre, shape.Reach);
            moved.Add(slot);
        }
        int count = movers.Count;
        for (int i = 0; i < count; i++) if (movers[i] is { } mover) Follow(mover);
        movers.RemoveAll(static mover => mover == null);
    }

    void Follow(Mover mover)
    {
        var shape = mover.Collider.Shape;
        if (mover.Touching.Length * 64 < slots) Array.Resize(ref mover.Touching, (slots + 63) / 64);
        if (mover.Version == mover.Collider.Version)
        {
            for (int i = 0; i < moved.Count && mover.Collider.Mover == mover; i++) Look(mover, shape, moved[i]);
            return;
        }
        var way = mover.Version < 0 ? new Way(shape) : new Way(mover.Shape, shape);
        int looks = Math.Clamp((int)MathF.Ceiling(way.Length / Stride), 1, MostLooks), count = slots;
        (mover.Shape, mover.Version) = (shape, mover.Collider.Version);
        for (int look = 1; look <= looks; look++)
        {
            var at = look == looks ? shape : way.At((float)look / looks);
            for (int slot = 0; slot < count; slot++)
            {
                Look(mover, at, slot);
                if (mover.Collider.Mover != mover) return;      // whoever was told has switched it off
            }
        }
    }

    void Look(Mover mover, in Shape shape, int slot)
    {
        ref var mark = ref marks[slot];
        if ((mark.Notices & mover.Collider.Kinds) == 0 || mark.Collider == mover.Collider) return;
        float reach = mark.Reach + shape.Reach;
        bool touches = (mark.Centre - shape.Centre).LengthSquared() < reach * reach && mark.Shape.Overlaps(shape);
        if (touches == mover.Touches(slot)) return;
        mover.Flip(slot);
        mark.Collider!.Tell(mover.Collider, touches);
    }
}
