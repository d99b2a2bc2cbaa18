using Varnholt.Desktop;

namespace Varnholt.Tests.App;

public sealed class PlaceTests : IDisposable
{
    readonly string file = Path.GetTempFileName();
    public void Dispose() => File.Delete(file);

    [Theory]
    [InlineData("100 60 760 1350 1", 2560, 1440, 760, "Maximised")]
    [InlineData("100 60 760 1350 1", 1366, 768, null, "Maximised")]
    [InlineData("-1500 60 3000 900 0", 3840, 1080, 3000, "Plain")]
    [InlineData("100 60 760 13", 2560, 1440, null, "Plain")]
    public void A_window_opens_as_it_was_unless_the_screens_have_no_room_for_it_any_more(string kept, int roomX, int roomY, int? width,
        string now)
    {
        File.WriteAllText(file, kept);
        var place = Place.Last(file, new(roomX, roomY));
        Assert.Equal((width, now), (place.Window?.Width, $"{place.Now}"));
    }
}
