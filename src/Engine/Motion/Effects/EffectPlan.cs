/*
 * Turns the text of an effect file into emitters, and later into copies that a running effect may
 * change. Reading goes line by line: 'particles' opens an emitter, and the lines after it fill the
 * one opened last. Picture keys wait in a second list with the same indices until Make looks up
 * the sprites.
 */
namespace Varnholt.Engine;

/// <summary>An effect as its file describes it: some sorts of particles, the rearmost first (assets/effects/README.md).</summary>
public sealed class EffectPlan
{
    /// <summary>
    /// Effect.Widen reads these by index as the described values to scale from, so they must stay
    /// unchanged and in the order of the copies.
    /// </summary>
    public List<Emitter> Emitters { get; } = [];
    /// <summary>The pictures' keys; they are looked up when an effect is made.</summary>
    readonly List<(string[] Keys, string Where)> pictures = [];

    public static EffectPlan Read(string key, string file, string text)
    {
        var plan = new EffectPlan();
        foreach (var line in Words.Lines(file, text))
        {
            if (line[0] == "particles")
            {
                plan.Emitters.Add(new Emitter { Name = line[1] });
                // Added together with the emitter, even without keys, because Make pairs both
                // lists by index.
                plan.pictures.Add(([], line.Where));
            }
            else if (plan.Emitters.Count == 0) throw line.Error("an effect begins with 'particles NAME'");
            else plan.Read(plan.Emitters[^1], line);
        }
        return plan;
    }

    /// <summary>Copies for one effect.</summary>
    internal Emitter[] Make(AssetStore assets)
    {
        var copies = new Emitter[Emitters.Count];
        for (int i = 0; i < copies.Length; i++)
        {
            var (keys, where) = pictures[i];
            // The copy is shallow: Sizes and Colours arrays are shared with the plan, so replace
            // them in a copy rather than write into their elements.
            copies[i] = Emitters[i] with { Pictures = [.. keys.Select(key => assets.Sprite(key, where))] };
        }
        return copies;
    }

    void Read(Emitter to, Words line)
    {
        // One number serves as both ends: 'life 2' is 2 to 2, 'life 1 2' is 1 to 2.
        Span Range() => new(line.Number(1), line.Number(line.Count > 2 ? 2 : 1));
        // Counts the keyword too, so 3 allows two values; cases that take more or fewer set their
        // own.
        int most = 3;
        switch (line[0])
        {
            case "picture": pictures[^1] = ([.. line.After(1)], line.Where); most = int.MaxValue; break;
            case "count": to.Count = Range(); break;
            case "rate": to.Rate = line.Number(1); most = 2; break;
            case "delay": to.Delay = line.Number(1); most = 2; break;
            case "for": to.For = line.Number(1); most = 2; break;
            case "most": to.Most = (int)line.Number(1); most = 2; break;
            case "after":
                // Searches only what has been read so far, so a name further down is refused.
                // Swarm.Rest follows these links recursively and needs them to end.
                if (!Emitters.Exists(other => other != to && other.Name == line[1]))
                    throw line.Error($"no particles '{line[1]}' come before them");
                to.After = line[1];
                most = 2;
                break;
            case "from":
                if (!Enum.TryParse(line[1], true, out Birthplace from))
                    throw line.Error($"'{line[1]}' is none of {string.Join(", ", Enum.GetNames<Birthplace>()).ToLowerInvariant()}");
                (to.From, to.Extent) = (from,
                    from == Birthplace.Point && line.Count == 2 ? default : new(line.Number(2), line.Count > 3 ? line.Number(3) : 0));
                if (from == Birthplace.Line && line.Count == 3) to.Extent = new(0, to.Extent.X);
                most = 4;
                break;
            case "life": to.Life = Range(); break;
            case "speed": to.Speed = Range(); break;
            // The spread goes to either side: 'towards 90 10' gives directions from 80 to 100
            // degrees.
            case "towards": (to.Towards, to.Spread) = (line.Number(1), line.Count > 2 ? line.Number(2) : 0); break;
            case "outwards": to.Outwards = true; most = 1; break;
            // Positive is downwards. It sets the same Pull as 'pull', so the later of the two
            // lines counts.
            case "gravity": to.Pull = new(0, -line.Number(1)); most = 2; break;
            case "pull": to.Pull = new(line.Number(1), line.Number(2)); break;
            case "drag": to.Drag = line.Number(1); most = 2; break;
            case "arc": (to.Arc, to.Above) = (line.Number(1), line.Count > 2 ? line.Number(2) : 0); break;
            case "held": to.Held = true; most = 1; break;
            case "size": to.Size = Range(); break;
            case "height": to.Height = line.Number(1); most = 2; break;
            // Spread evenly over a life by Swarm.Along: with 'sizes 0 1 0' a quarter of the life
            // gives .5.
            case "sizes": to.Sizes = [.. line.After(1).Select(line.Number)]; most = int.MaxValue; break;
            case "colours": to.Colours = [.. line.After(1).Select(word => line.Colour(word).ToVector4())]; most = int.MaxValue; break;
            case "turn": to.Turn = Range(); break;
            case "spin": to.Spin = Range(); break;
            case "stretch": to.Stretch = line.Number(1); most = 2; break;
            case "glow": to.Glows = true; most = 1; break;
            default: throw line.Error($"particles know no '{line[0]}'");
        }
        if (line.Count > most) throw line.Error($"'{line[most]}' is too much");
    }
}
