namespace Varnholt.Engine;

/// <summary>The living particles of one emitter.</summary>
sealed class Swarm(Emitter emitter)
{
    struct Particle
    {
        public Vector2 Place, Free, Velocity;
        public float Age, Life, Size, Turn, Spin, Scale;
        public int Picture;
    }

    Particle[] particles = new Particle[16];
    float owed;
    /// <summary>A farm runs for days, and a float would lose its smallest steps.</summary>
    double time;

    public Emitter Emitter => emitter;
    /// <summary>What comes where one of these ends.</summary>
    public Swarm[] Next { get; set; } = [];
    public int Count { get; private set; }

    /// <summary>Seconds from the coming of one until nothing is left of it.</summary>
    public float Longest => emitter.Life.To + Rest;
    /// <summary>Seconds until nothing is left of the last one.</summary>
    public float Length => emitter.Length + Rest;
    float Rest => Next.Length == 0 ? 0 : Next.Max(static next => next.Longest);

    public void Restart() => (time, owed) = (-1e-6, 0);
    public void Clear() => Count = 0;
    /// <summary>Lets time pass in which nothing is seen.</summary>
    public void Skip(float seconds) => time += seconds;

    // ---------- coming

    /// <param name="frame">From the effect's units to those in which the particles live.</param>
    public void Emit(float seconds, in Affine frame, ref Chance chance)
    {
        double before = time - emitter.Delay, after = before + seconds;
        time += seconds;
        if (before < 0 && after >= 0)
        {
            int count = (int)(emitter.Count.Pick(ref chance) + .5f);
            // spread evenly: chance alone makes clumps
            for (int i = 0; i < count; i++) Add(frame, 0, (i + chance.Next()) / count, ref chance);
        }
        float share = (float)(Math.Min(after, emitter.For) - Math.Max(before, 0));
        if (emitter.Rate <= 0 || share <= 0) return;
        owed += share * emitter.Rate;
        // each at its own moment: a jet has no gaps where frames are long
        for (; owed >= 1; owed--) Add(frame, (owed - 1) / emitter.Rate, chance.Next(), ref chance);
    }

    /// <param name="part">Where on the line or round the circle, from 0 to 1.</param>
    void Add(in Affine frame, float age, float part, ref Chance chance)
    {
        if (Count >= emitter.Most) return;
        if (Count == particles.Length) Array.Resize(ref particles, Count * 2);
        var place = Birth(part, ref chance);
        float way = MathHelper.ToRadians(emitter.Towards + emitter.Spread * (2 * chance.Next() - 1));
        if (emitter.Outwards) way = place == Vector2.Zero ? chance.Next() * MathF.Tau : MathF.Atan2(place.Y, place.X);
        (float sin, float cos) = MathF.SinCos(way);
        var velocity = frame.MapDirection(new Vector2(cos, sin) * emitter.Speed.Pick(ref chance));
        var start = frame.Map(place) + velocity * age;
        particles[Count++] = new Particle
        {
            Place = start, Free = start, Velocity = velocity, Scale = MathF.Sqrt(MathF.Abs(frame.Determinant)),
            Age = age, Life = MathF.Max(.01f, emitter.Life.Pick(ref chance)), Size = emitter.Size.Pick(ref chance),
            Turn = emitter.Turn.Pick(ref chance), Spin = emitter.Spin.Pick(ref chance),
            Picture = (int)(chance.Next() * emitter.Pictures.Length),
        };
    }

    Vector2 Birth(float part, ref Chance chance)
    {
        var extent = emitter.Extent;
        switch (emitter.From)
        {
            case Birthplace.Line: return new(extent.X + (extent.Y - extent.X) * part, 0);
            case Birthplace.Box: return new(extent.X * (part - .5f), extent.Y * (chance.Next() - .5f));
            case Birthplace.Point: return extent;
            default:
                (float sin, float cos) = MathF.SinCos(part * MathF.Tau);
                return new Vector2(cos, sin) * (extent.X * (emitter.From == Birthplace.Ring ? 1 : MathF.Sqrt(chance.Next())));
        }
    }

    /// <param name="frame">From where that one lived to where these live.</param>
    void Follow(in Particle ended, in Affine frame, ref Chance chance) =>
        Add(frame * new Affine(ended.Scale, 0, 0, ended.Scale, ended.Place.X, ended.Place.Y), 0, chance.Next(), ref chance);

    // ---------- moving

    /// <summary>Returns how many have come to their end.</summary>
    /// <param name="target">Where they fly to, if anywhere.</param>
    public int Move(float seconds, Vector2? target, in Affine frame, ref Chance chance)
    {
        int kept = 0;
        float slower = 1 / (1 + emitter.Drag * seconds);
        var pull = emitter.Pull * seconds;
        for (int i = 0; i < Count; i++)
        {
            var p = particles[i];
            p.Age += seconds;
            if (p.Age >= p.Life)
            {
                foreach (var next in Next)
                    next.Follow(p, emitter.Held == next.Emitter.Held ? Affine.Identity : emitter.Held ? frame : frame.Inverse(),
                        ref chance);
                continue;
            }
            p.Velocity = (p.Velocity + pull * p.Scale) * slower;
            p.Free += p.Velocity * seconds;
            p.Turn += p.Spin * seconds;
            p.Place = target is { } goal ? Vector2.Lerp(p.Free, goal, Drawn(p.Age / p.Life)) : p.Free;
            particles[kept++] = p;
        }
        int gone = Count - kept;
        Count = kept;
        return gone;
    }

    /// <summary>How far the target has drawn it in: at first hardly, then faster and faster.</summary>
    static float Drawn(float part) => part * part * part * (2.2f - 1.2f * part);

    // ---------- looking

    /// <param name="up">The way to the sky, as the particles' places count it.</param>
    public void Draw(DrawList list, in Affine toWindow, Vector2 up, Color colour, float alpha)
    {
        if (emitter.Pictures.Length == 0) return;
        var tint = colour.ToVector4();
        tint.W *= alpha;
        for (int i = 0; i < Count; i++)
        {
            ref readonly var p = ref particles[i];
            float part = p.Age / p.Life, size = p.Size * Along(emitter.Sizes, part) * p.Scale;
            var look = Along(emitter.Colours, part) * tint;
            if (size <= 0 || look.W < .004f) continue;
            var sprite = emitter.Pictures[Math.Min(p.Picture, emitter.Pictures.Length - 1)];
            float across = size / sprite.Size.X, along = across * emitter.Height, turn = p.Turn;
            var (arc, above) = (up * (4 * emitter.Arc * p.Scale), up * (emitter.Above * p.Scale));
            var place = p.Place + (arc * part + above) * (1 - part);
            var way = p.Velocity + (arc * (1 - 2 * part) - above) / p.Life;
            if (emitter.Stretch > 0)
            {
                turn += MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) - 90;
                along *= 1 + way.Length() / p.Scale / 100 * emitter.Stretch;
            }
            float opacity = look.W * 255;
            var color = new Color((byte)(look.X * opacity), (byte)(look.Y * opacity), (byte)(look.Z * opacity),
                emitter.Glows ? (byte)0 : (byte)opacity);
            list.Add(sprite, toWindow * Affine.Of(place, turn, new(across, along)), color);
        }
    }

    /// <summary>Values that lie evenly over a life, with what is between them.</summary>
    static float Along(float[] values, float part)
    {
        float at = part * (values.Length - 1);
        int before = Math.Min((int)at, values.Length - 1), after = Math.Min(before + 1, values.Length - 1);
        return values[before] + (values[after] - values[before]) * (at - before);
    }

    static Vector4 Along(Vector4[] values, float part)
    {
        float at = part * (values.Length - 1);
        int before = Math.Min((int)at, values.Length - 1), after = Math.Min(before + 1, values.Length - 1);
        return Vector4.Lerp(values[before], values[after], at - before);
    }
}
