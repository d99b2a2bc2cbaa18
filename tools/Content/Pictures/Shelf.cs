using Microsoft.Xna.Framework;

namespace Varnholt.Content;

/// <summary>Finds places for rectangles on a page: each goes as high up as it can, also into gaps that those before it have left.</summary>
sealed class Shelf(int width, int height)
{
    /// <summary>Every free rectangle that could not be larger; they overlap.</summary>
    readonly List<Rectangle> free = [new(0, 0, width, height)];

    public int Bottom { get; private set; }

    public Point? Place(int w, int h)
    {
        var rooms = free.Where(room => room.Width >= w && room.Height >= h);
        if (!rooms.Any()) return null;
        // the narrowest: wide ones are kept for wide pictures
        var taken = new Rectangle(rooms.MinBy(room => (room.Y, room.Width)).Location, new(w, h));
        Take(taken);
        Bottom = Math.Max(Bottom, taken.Bottom);
        return taken.Location;
    }

    void Take(Rectangle taken)
    {
        var cut = free.Where(taken.Intersects).ToList();
        free.RemoveAll(taken.Intersects);
        var rest = cut.SelectMany(room => Round(taken, room)).Where(part => part is { Width: > 0, Height: > 0 }).Distinct().ToList();
        free.AddRange(rest.Where(part => !free.Exists(room => room.Contains(part))
            && !rest.Exists(other => other != part && other.Contains(part))).ToList());
    }

    /// <summary>What is left of a room above, below, left and right of what was taken; nothing where it reaches the room's edge.</summary>
    static IEnumerable<Rectangle> Round(Rectangle taken, Rectangle room) =>
    [
        new(room.X, room.Y, room.Width, taken.Top - room.Y),
        new(room.X, taken.Bottom, room.Width, room.Bottom - taken.Bottom),
        new(room.X, room.Y, taken.Left - room.X, room.Height),
        new(taken.Right, room.Y, room.Right - taken.Right, room.Height),
    ];
}
