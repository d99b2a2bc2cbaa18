namespace Varnholt.Engine.Tests;

public class LayoutTests
{
    readonly AssetStore assets = new();
    readonly Stage stage;

    public LayoutTests()
    {
        stage = new(assets);
        assets.Templates.Add("Page", "Page.xml", """
            <column size="400 0" fits="yes" spacing="10" padding="0 20" pivot=".5 1">
              <row name="Prices" size="100% 50" spacing="5">
                <box name="A" size="100 50"/><box name="Gone" size="100 50" hidden="yes"/><box name="B" size="60 30"/>
                <box name="Dot" size="20" to="top right" floats="yes"/>
              </row>
              <grid name="Cells" size="100% 0" cell="90 40" spacing="10" align="0" fits="yes"><box times="5"/></grid>
            </column>
            """);
    }

    [Fact]
    public void Groups_close_up_round_what_is_hidden_and_grow_with_what_they_hold()
    {
        var page = assets.Templates.Make("Page", stage.Root);
        stage.Advance(.01f);
        Node row = page.Find("Prices")!, cells = page.Find("Cells")!;
        Assert.Equal((-32.5f, 52.5f), (row.Find("A")!.Position.X, row.Find("B")!.Position.X));
        Assert.Equal(new Vector2(200, 25), row.Find("Dot")!.Position);
        Assert.Equal(190, page.Box!.Extent.Y);      // 20, a row of 50, 10, two rows of 40 with 10 between them, 20
        Assert.Equal((-155, 25), (cells.Children[4].Position.X, cells.Children[0].Position.Y));

        row.Find("Gone")!.Active = true;
        for (int i = 1; i < 5; i++) cells.Children[i].Active = false;
        stage.Advance(.01f);
        Assert.Equal((-85, 20, 105), (row.Find("A")!.Position.X, row.Find("Gone")!.Position.X, row.Find("B")!.Position.X));
        Assert.Equal(140, page.Box.Extent.Y);
        Assert.Equal(-45, row.Position.Y);      // hangs from the column's top, whatever its height
    }

    /// <summary>It would hang the game.</summary>
    [Fact]
    public void Two_groups_that_quarrel_about_a_size_are_named_with_their_object()
    {
        assets.Templates.Add("Quarrel", "Quarrel.xml", """
            <grid name="Shelf" size="400" cell="90 40">
              <column name="Card" size="100% 0" fits="yes"><box name="Picture" size="60"/></column>
            </grid>
            """);
        assets.Templates.Make("Quarrel", stage.Root);
        string told = "";
        var output = LogPrinter.Output;
        LogPrinter.Output = (_, message) => told += message;
        try { stage.Advance(.01f); }
        finally { LogPrinter.Output = output; }
        Assert.Contains("Root/Shelf/Card is given one size by", told);
        Assert.Contains("Root/Shelf (Grid)", told);
        Assert.Contains("Root/Shelf/Card (Column)", told);
    }
}
