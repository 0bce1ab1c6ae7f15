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

    private void Pay(string button)
    {
        _game.Internet.Answer(Verification, "", 500);
        _game.Press(button);
        _game.PressWhenReady("PLATFORM_BUY");
        _game.Run(2);
    }
}
