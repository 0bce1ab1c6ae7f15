using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Tests.Events.SeasonPass;

/// <summary>The pass is paid for, but the backend can check the receipt only later.</summary>
public sealed class LatePassTests : IDisposable
{
    private const string Verification = "verify-purchase";

    private readonly TestGame _game = new() { Level = 30, Prepare = () => PlayerData.Coin = 0 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void It_is_not_sold_again_at_another_price()
    {
        _game.WithShortPass(day: 7).StartPass().OpenOffer();
        Pay("Buy on sale");
        _game.Skip(TimeSpan.FromHours(25));
        _game.Run(1);
        _game.Press("Pass offer/Buy");
        _game.Run(1);
        Assert.False(_game.IsVisible("PLATFORM_BUY"));

        _game.Internet.Forget(Verification);
        _game.PressWhenReady("Claim perks");
    }

    [Fact]
    public void It_pays_after_its_end()
    {
        _game.WithShortPass().StartPass();
        _game.ReportWins(9);
        _game.OpenOffer();
        Pay("Pass offer/Buy");
        _game.Skip(TimeSpan.FromDays(15));
        _game.Run(2);

        _game.Internet.Forget(Verification);
        foreach (var button in (string[])["PurchaseCompletedPopUp/CONTINUE", "Pass end/Continue", "Claim rewards"])
        {
            _game.RunUntil(() => _game.CanPress(button), limit: 40);
            _game.Run(0.6);
            _game.Press(button);
        }

        _game.Run(2);
        Assert.Equal(1 + 2 + 3 + 100 + 200 + 300, PlayerData.Coin);
    }

    [Fact]
    public void It_pays_when_the_next_pass_runs_already_and_leaves_that_one_alone()
    {
        _game.WithShortPass().StartPass();
        _game.ReportWins(17);
        _game.OpenOffer();
        Pay("Pass offer/Buy");
        _game.Skip(TimeSpan.FromDays(15));
        _game.RunUntil(() => _game.CanPress("Pass end/Continue"), limit: 90);
        _game.Press("Pass end/Continue");
        _game.Run(0.6);
        _game.PressWhenReady("Claim rewards");
        _game.PressWhenReady("Pass start/Continue");
        _game.WaitForPath();
        _game.OpenOffer();
        _game.Press("Pass offer/Buy");
        _game.Run(1);
        Assert.Equal((1 + 2 + 3 + 4, false), (PlayerData.Coin, _game.IsVisible("PLATFORM_BUY")));

        _game.Internet.Forget(Verification);
        _game.Kill();
        _game.Start().RunUntil(() => _game.CanPress("PurchaseCompletedPopUp/CONTINUE"));
        Assert.Equal("650", _game.Text("PurchaseCompletedPopUp/Goods/Label"));
        _game.PressWhenReady("PurchaseCompletedPopUp/CONTINUE");
        Assert.Equal(10 + 100 + 200 + 300 + 50, PlayerData.Coin);
        _game.OpenPass();
        _game.OpenOffer();
        _game.PayForPass();
    }

    [Fact]
    public void It_rescues_the_lost_level_in_which_it_was_bought()
    {
        _game.Toggles["are_you_sure_new_logic"] = true;
        _game.WithShortPass().StartPass().ClosePass();
        _game.LoseLevel();
        _game.OpenOffer("See pass");
        Pay("Pass offer/Buy");
        Assert.True(_game.IsVisible("PLAY_ON"));

        _game.Internet.Forget(Verification);
        _game.RunUntil(() => !_game.IsVisible("PLAY_ON"), limit: 40);
        Assert.True(_game.IsInLevel);
    }

    private void Pay(string button)
    {
        _game.Internet.Answer(Verification, "", 500);
        _game.Press(button);
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(2);
    }
}
