namespace Varnholt.Engine.Tests;

public class ListViewTests
{
    [Fact]
    public void A_thousand_rows_share_the_cells_of_a_screen_and_scroll_without_allocating()
    {
        var assets = new AssetStore();
        assets.Templates.AddTheme("theme.xml", "<theme/>");
        assets.Templates.Add("Row", "Row.xml", "<box size=\"300 84\"/>");
        assets.Templates.Add("List", "List.xml",
            "<list cell=\"Row\" columns=\"2\" size=\"640 500\" spacing=\"10 16\"><box to=\"top\"/></list>");
        var stage = new Stage(assets);
        var screen = new Node("screen", stage.Root);
        screen.Add(new Canvas { OnScreen = true });
        var list = assets.Templates.Make("List", screen).Get<ListView>()!;
        var places = new Dictionary<Node, int>();
        list.RenderCell = (index, cell) => places[cell] = index;
        list.Show(1000);

        var area = list.Node.Get<ScrollArea>()!;
        for (int round = 0; round < 3; round++)
            for (float y = 0; y <= area.Reach.Y; y += 37) Scroll(y);
        Scroll(area.Reach.Y);
        Assert.True(list.Cells.Count <= 14);
        var last = list.Cells.Where(c => c.Active).OrderBy(c => places[c]).ToList();
        Assert.Equal(999, places[last[^1]]);
        Assert.Equal(-250 + 42, list.Node.World.Inverse().Map(last[^1].WorldPosition).Y, 1);

        Assert.Equal(0, Garbage.Of(() => { for (float y = 0; y <= 5000; y += 37) Scroll(y); }));

        list.Show(1);
        Assert.Single(list.Cells, c => c.Active);

        void Scroll(float y)
        {
            area.ScrollTo(new(0, y));
            list.LateUpdate(.016f);
        }
    }

    [Fact]
    public void A_press_on_a_row_counts_though_the_list_is_filled_anew_meanwhile()
    {
        var assets = new AssetStore();
        assets.Templates.AddTheme("theme.xml", "<theme/>");
        assets.Templates.Add("Row", "Row.xml", "<box size=\"300 84\"/>");
        assets.Templates.Add("List", "List.xml", "<list cell=\"Row\" size=\"640 500\"><box to=\"top\"/></list>");
        var stage = new Stage(assets);
        stage.View.Window = new(1080, 1920);
        var screen = new Node("screen", stage.Root);
        screen.Add(new Canvas { OnScreen = true });
        var list = assets.Templates.Make("List", screen).Get<ListView>()!;
        list.Show(3);
        int clicks = 0;
        foreach (var cell in list.Cells) cell.Add<Button>().AddListener(() => clicks++);
        stage.Advance(.01f);
        for (int row = 0; row < 3; row++)
        {
            var at = list.Cells[row].Box!.MiddleInWindow;
            stage.Pointer.Down(at);
            stage.Advance(.05f);
            list.Refill(3);
            stage.Pointer.Up(at);
            stage.Advance(.5f);
        }
        Assert.Equal(3, clicks);
    }
}
