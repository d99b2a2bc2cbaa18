namespace Varnholt.Tests.Basics;

public class MathLibraryTests
{
    /// <summary>A card of 4 by 2 at the origin, and one of the same size elsewhere, turned.</summary>
    [Theory]
    [InlineData(0, 0, 0, true)]
    [InlineData(4, 0, 0, true)]      // they touch
    [InlineData(4.1, 0, 0, false)]
    [InlineData(0, 2.5, 0, false)]
    [InlineData(0, 2.5, 90, true)]
    [InlineData(3.5, 2.5, 45, false)]      // only their surroundings overlap
    public void Rectangles_meet_however_they_are_turned(float x, float y, float degrees, bool meet)
    {
        var (sine, cosine) = MathF.SinCos(MathHelper.ToRadians(degrees));
        var size = new Vector3(4, 2, 0);
        var card = MathLibrary.GetRectangle(Vector3.Zero, Vector3.UnitY, Vector3.UnitX, size);
        var other = MathLibrary.GetRectangle(new(x, y, 0), new(-sine, cosine, 0), new(cosine, sine, 0), size);
        Assert.Equal(meet, MathLibrary.IsIntersectingOBBRectangleRectangle(card, other));
        Assert.Equal(meet, MathLibrary.IsIntersectingOBBRectangleRectangle(other, card));
    }
}
