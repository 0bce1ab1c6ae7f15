/*
 * Flies coins from the flight's own origin to a target and raises an event when the first one
 * lands. The flight knows nothing of amounts: the controller below holds the amount and the
 * counter, and its scenario first adds the coins and then makes the counter bounce. Its amount has
 * to be set before that scenario runs.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>A handful of coins that fly in arcs to a counter, and call back when the first one is there.</summary>
public sealed class WinStreakCoinFlight : Element
{
    public const string NormalTemplate = "WinStreak/Coins";
    public const string LeagueTemplate = "WinStreak/LeagueCoins";

    private const float FlightSeconds = 0.6f;
    /// <summary>
    /// Six coins start from 0 to 0.2 seconds, so the first lands at 0.6 and the last at 0.8.
    /// </summary>
    private const float CoinsApart = 0.04f;

    private readonly AnimationCallBackModule _arrival = new();
    private readonly Picture[] _coins;

    private WinStreakCoinFlight(int coins) : base("Coin flight")
    {
        _coins = [.. Enumerable.Range(0, coins).Select(_ => new Picture("icons/coin") { Size = new(84) })];
        Content = [.. _coins, _arrival];
    }

    public void Play(SceneObject target)
    {
        // Brought into the flight's own space, so that half of it is the middle of the way.
        var end = ToLocal(target.WorldPosition);
        // The first coin starts at 0, so its flight time is also the moment of arrival.
        var flight = new Sequence().InsertCallback(FlightSeconds, _arrival.PlayCallBack).Unscaled().Of(this);
        foreach (var (index, coin) in _coins.Index())
        {
            // Each coin gets its own sideways shift at the middle: with six coins it runs from
            // -150 to 100 in steps of 50.
            var bend = end / 2 + new Vector3((index - _coins.Length / 2f) * 50, 0, 0);
            flight.Insert(index * CoinsApart, coin.MoveAlong([bend, end], FlightSeconds).Ease(Ease.InQuad));
            flight.InsertCallback(index * CoinsApart + FlightSeconds, () => coin.Active = false);
        }
    }

    [Template(NormalTemplate)]
    private static SceneObject Normal() => new WinStreakCoinFlight(6);

    [Template(LeagueTemplate)]
    private static SceneObject League() => new WinStreakCoinFlight(9);
}

/// <summary>Lets an animation call whoever waits for one of its moments.</summary>
public sealed class AnimationCallBackModule : Component
{
    public event Action? CallBackAction;

    public void PlayCallBack() => CallBackAction?.Invoke();
}

/// <summary>Adds the coins of a streak's reward to a win screen's counter when they arrive there.</summary>
public sealed class WinScreenCoinCurrencyAnimationController
{
    private readonly CurrencyContainer _currencyContainer;
    private readonly Scenario _getCoinsScenario;
    private int _coinAmount;

    public WinScreenCoinCurrencyAnimationController(CurrencyContainer currencyContainer)
    {
        _currencyContainer = currencyContainer;
        currencyContainer.Add(_getCoinsScenario = new() { _ => ChangeCoinAmount(), counter => counter.PunchScale(new(0.2f), 0.4f, swings: 4).Unscaled() });
    }

    public SceneObject Target => _currencyContainer;

    /// <summary>
    /// Only stores the number; ChangeCoinAmount reads it when the scenario runs, so a later call
    /// replaces it rather than adding to it.
    /// </summary>
    public void InitializeCoinAmount(int coinAmount) => _coinAmount = coinAmount;

    public void PlayCoinEarnAnimation() => _getCoinsScenario.ExecuteSafe();

    public void ChangeCoinAmount() => _currencyContainer.AddCoins(_coinAmount);
}
