using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Base.Player;

public sealed class PiggyBankTests : IDisposable
{
    private readonly HeadlessHost _host = new();

    public void Dispose() => _host.Dispose();

    [Theory]
    [InlineData(499, 0, false, false)]
    [InlineData(500, 1, true, false)]
    [InlineData(1300, 2, true, true)]
    public void It_fills_up_to_its_last_mark(int coins, int stage, bool purchasable, bool full)
    {
        PiggyBankData.InitializeConfig("""{"enabled":true,"piggyBankProgressPoints":[{"coinAmount":0},{"coinAmount":500},{"coinAmount":1000}]}""");
        PiggyBankData.AddToCoin(coins);
        Assert.Equal((Math.Min(coins, 1000), stage), (PiggyBankData.Coins, PiggyBankData.GetPiggyBankStage()));
        Assert.Equal((purchasable, full), (PiggyBankData.IsPurchasable(), PiggyBankData.IsPiggyBankFull()));
    }

    [Fact]
    public void Without_marks_it_is_neither_full_nor_for_sale()
    {
        PiggyBankData.InitializeConfig("{}");
        PiggyBankData.AddToCoin(5);
        Assert.Equal((5, -1, false, false), (PiggyBankData.Coins, PiggyBankData.GetPiggyBankStage(), PiggyBankData.IsPurchasable(), PiggyBankData.IsPiggyBankFull()));
    }

    [Fact]
    public void Who_buys_it_gets_what_it_held_once_and_begins_anew()
    {
        using var game = QiroApplication.CreateRootContext();
        PiggyBankData.InitializeConfig(
            """{"enabled":true,"firstLevelToShow":10,"showAtSessionStartIfItIsPurchasable":true"""
            + ""","isNewPopUpShowSystemEnable":true,"showCountWhenItFull":1,"piggyBankProgressPoints":[{"coinAmount":0},{"coinAmount":9}]}""");
        PiggyBankData.AddToCoin(9);
        Assert.True(PiggyBankData.ShouldShowAtSessionStart());
        PiggyBankData.OnPiggyBankPopUpShown();
        PiggyBankData.Variables.showCountWhenItFull++;
        Assert.False(PiggyBankData.ShouldShowAtSessionStart());

        PiggyBankData.BreakPiggyBank();
        PiggyBankData.BreakPiggyBank();
        Assert.Equal((9, 0, 0, false), (PlayerData.Coin, PiggyBankData.Coins, PiggyBankData.Variables.showCountWhenItFull, PiggyBankData.Variables.shownOnce));

        PlayerData.Progress = 10;
        Assert.False(PiggyBankData.ShouldShowButtonAtLobby());
        PlayerData.Progress = 11;
        Assert.True(PiggyBankData.ShouldShowButtonAtLobby());
    }

    [Fact]
    public void The_lobby_offers_it_by_the_rules()
    {
        PiggyBankData.InitializeConfig("""{"enabled":true,"showAtLobbyIfItIsPurchasable":true,"showAtLobbyFrequency":3,"piggyBankProgressPoints":[{"coinAmount":0},{"coinAmount":9}]}""");
        Assert.Equal([3, 6], Enumerable.Range(0, 8).Where(PiggyBankData.ShouldShowPopUpAtLobby));
        PiggyBankData.Config.isNewPopUpShowSystemEnable = true;
        PiggyBankData.Config.showCountWhenItPurchasable = 1;
        Assert.True(PiggyBankData.ShouldShowPopUpAtLobby(0));
        PiggyBankData.Variables.showCountWhenItPurchasable = 1;
        Assert.False(PiggyBankData.ShouldShowPopUpAtLobby(3));
    }
}
