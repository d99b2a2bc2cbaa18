namespace Varnholt.Tests.Interface;

public sealed class ConsoleTests : IDisposable
{
    readonly PlayedFarm farm = new();

    public void Dispose()
    {
        GameDebugConsole.isActive = false;
        farm.Dispose();
    }

    void Press(string key)
    {
        farm.Game.Stage.Keyboard.Press(key);
        farm.Wait(.1);
    }

    void Enter(string line)
    {
        farm.Game.Stage.Keyboard.Type(line);
        Press("Return");
    }

    [Fact]
    public void Commands_set_the_wallet_and_finish_the_plow()
    {
        farm.Begin();
        Press("F9");
        Enter("SetMoney 1250");
        Assert.Equal(1250, farm.Wallet.Money);
        foreach (string wrong in (string[])["many", "NaN", "1e999", ""]) Enter($"SetMoney {wrong}");
        Assert.Equal(1250, farm.Wallet.Money);
        Enter("SetGem 7");
        Enter("SetAdTicket all");
        Assert.Equal((7, int.MaxValue), (farm.Wallet.Gem, farm.Wallet.AdCount));

        var plow = farm.World.GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>();
        plow.Unlock();
        Enter("FinishCul");
        Assert.True(plow.IsFinish());

        Enter("ShowRow TbItem 1");
        Assert.Contains("{ Id:1,", LogPrinter.Recent.Last());
        Assert.Contains(Config.TbItem.Get(1).ItemName, LogPrinter.Recent.Last());
        Enter("ShowRow TbDiceConfig");
        Assert.Contains($"DiceGemCost:{Config.TbDiceConfig.DiceGemCost},", LogPrinter.Recent.Last());

        Enter("ShowTouch");
        var lines = Global.Instance.uiOtherRoot.Get<MathDebugger>()!;
        Assert.Equal((true, CameraHelper.Camera(farm.Scene).Range.Right), (lines.Show, lines.Rectangle.FR.X));
        Enter("ShowTouch");
        Assert.False(lines.Show);

        Press("F9");
        Enter("SetGem 8");      // nobody hears it
        Assert.Equal(7, farm.Wallet.Gem);
    }

    [Fact]
    public void Five_fingers_open_the_console_and_four_do_not()
    {
        farm.Begin();
        for (int finger = 0; finger < 6; finger++)
        {
            farm.Game.Stage.Pointer.Down(new(100 + 40 * finger, 500), finger);
            farm.Wait(.1);
            Assert.Equal(finger == 4, UIHelper.Visible<InGameConsoleCustom>() != null);      // the sixth closes it again
        }
    }

    [Theory]
    [InlineData("25", 25)]
    [InlineData("3k", 3_000)]
    [InlineData("2M", 2_000_000)]
    [InlineData("4xyz", 4)]
    [InlineData("", 0)]
    [InlineData("k", 0)]
    public void The_money_panel_reads_amounts_as_the_game_writes_them(string text, double money)
    {
        farm.Begin();
        Press("F8");
        Assert.Null(UIHelper.Visible<GameDebugConsole>());      // not for players
        GameDebugConsole.isActive = true;
        Press("F8");
        farm.Game.Stage.Keyboard.Type(text);
        farm.Wait(.5);
        double before = farm.Wallet.Money;
        farm.Click(UIHelper.Visible<GameDebugConsole>()!.View.MoneyBtn);
        Assert.Equal(before + money, farm.Wallet.Money, 1d);
    }
}
