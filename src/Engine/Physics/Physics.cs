namespace Varnholt.Engine;

/// <summary>All colliders that are shown: what touches, what lies where, and bodies that push each other.</summary>
public sealed class Physics
{
    readonly List<Collider> colliders = [];
    readonly Contacts contacts = new();
    readonly Bodies bodies;

    internal Physics() => bodies = new(colliders);

    internal void Add(Collider collider)
    {
        collider.Place = colliders.Count;
        colliders.Add(collider);
        contacts.Add(collider);
    }

    internal void Remove(Collider collider)
    {
        var last = colliders[^1];
        (colliders[collider.Place], last.Place) = (last, collider.Place);
        colliders.RemoveAt(colliders.Count - 1);
        collider.Place = -1;
        contacts.Remove(collider);
    }

    internal void Add(Body body) => bodies.Add(body);
    internal void Remove(Body body) => bodies.Remove(body);

    internal void Step(float seconds) => bodies.Step(seconds);
    /// <summary>Tells who touches whom now. Each frame does; what is about to move away in the same one does it before.</summary>
    public void TellContacts() => contacts.Update();

    // ---------- queries

    /// <summary>
    /// What overlaps a circle, on one layer, the nearest first. Returns how many; the farthest are left out if there is
    /// no room.
    /// </summary>
    public int Overlap(Vector2 centre, float radius, string layer, Span<Collider> found)
    {
        int count = 0;
        foreach (var collider in colliders)
        {
            if (collider.Node.Layer != layer || collider.Shape.Distance(centre) > radius) continue;
            int at = count < found.Length ? count++ : count;
            for (; at > 0 && IsNearer(collider, found[at - 1], centre); at--) if (at < count) found[at] = found[at - 1];
            if (at < count) found[at] = collider;
        }
        return count;
    }

    public Collider[] Overlap(Vector2 centre, float radius, string layer)
    {
        var found = new Collider[colliders.Count];
        return found[..Overlap(centre, radius, layer, found)];
    }

    /// <summary>What lies at a point, on one layer; of several the one whose middle is nearest.</summary>
    public Collider? At(Vector2 point, string layer)
    {
        Collider? found = null;
        return Overlap(point, 0, layer, new Span<Collider>(ref found!)) > 0 ? found : null;
    }

    /// <summary>By the distance of their middles; those equally far in the order in which they were made.</summary>
    static bool IsNearer(Collider a, Collider b, Vector2 point)
    {
        float to = Vector2.DistanceSquared(a.Shape.Centre, point), other = Vector2.DistanceSquared(b.Shape.Centre, point);
        return to < other || to == other && a.Node.Id < b.Node.Id;
    }
}
