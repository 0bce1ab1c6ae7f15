/*
 * Wraps the plain coin container and sets a crown counter beside it. Coin calls are passed
 * straight on, so counting and particles are the inner container's work, while the crowns are
 * handled here. Prepare hides the crowns, and Activate shows them again if there is at least one.
 */
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Events.League.Winning;

/// <summary>The coins of a won round, and the crowns if it has brought any.</summary>
public sealed class QiroMasterWinScreenCurrencyContainer : CurrencyContainer
{
    private readonly WinScreenCurrencyContainer _coins = new("icons/coin", "Won coins");
    private readonly Label _crownAmountText = new() { Style = Lettering.On(Tone.Violet, 104) };
    private readonly Row _crownContainer;

    public QiroMasterWinScreenCurrencyContainer() : base("Earned")
    {
        _crownContainer = new(16, "Crowns") { Active = false, Content = [new Picture("icons/crown") { Size = new(128), MinSize = new(128) }, _crownAmountText] };
        Size = new(840, 140);
        Add(new Row(20) { Inset = default, Content = [_coins, _crownContainer] });
    }

    /// <summary>What is shown now.</summary>
    public int CoinAmount => _coins.CoinAmount;

    public void Prepare()
    {
        _coins.Prepare();
        _crownContainer.Active = false;
    }

    public void Activate(int coinAmount, int crownAmount)
    {
        // An amount of 0 still writes its text but hides the container, so a round without crowns
        // shows coins alone.
        _coins.Activate(coinAmount);
        (_crownAmountText.Text, _crownContainer.Active) = ($"{crownAmount}", crownAmount >= 1);
    }

    /// <inheritdoc cref="WinScreenCurrencyContainer.MultiplyCoinAmount"/>
    public void MultiplyCoinAmount(int multiplier) => _coins.MultiplyCoinAmount(multiplier);

    public override void AddCoins(int coin) => _coins.AddCoins(coin);

    public override void AddCoinsSequentially(int rewardedCoin, int step, float duration, Ease ease) =>
        _coins.AddCoinsSequentially(rewardedCoin, step, duration, ease);

    public void DeactivateParticles() => _coins.DeactivateParticles();

    public void Deactivate()
    {
        // Ends in the same state as Prepare, with the crowns hidden, so the container can be
        // activated again.
        DeactivateParticles();
        Prepare();
    }
}
