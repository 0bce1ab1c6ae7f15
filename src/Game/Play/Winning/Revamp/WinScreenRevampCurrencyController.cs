/*
 * Shows the coins and other rewards of a win as counters and plays the step that multiplies them.
 * Initialize sets the starting amounts and has to run before Appear counts up to them;
 * AddCoinsAsync and AddGoalBasedExtraCoins then make the coin counter jump and return the task of
 * its counting. WinScreenMultiplierController first lets its badge fly and then calls
 * CurrencyMultiplication, unless the multiplier or the counters give it nothing to do.
 */
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Play.Winning.Revamp;

/// <summary>What the level has brought: the coins on the podium's front, and all else in a row below it.</summary>
public sealed class WinScreenRevampCurrencyController : CurrencyContainer
{
    private readonly CurrencyController _coinsCurrency = new("Coins", "icons/coin", 128);
    private readonly CurrencyController _goldenTileCurrency = new("Golden tiles", "icons/golden-tile", 96);
    private readonly CurrencyController _lotusCurrency = new("Lotus", "icons/lotus", 96);
    private readonly CurrencyController _crownCurrency = new("Crowns", "icons/crown", 96);
    private readonly CurrencyController _packCurrency = new("Packs", "icons/card-pack", 96);
    private readonly WinScreenExpeditionCurrency _expeditionCurrency = new();
    private readonly Scenario _setCoinCurrencyScenario;
    private readonly Scenario _setGoalBasedExtraCoinsScenario;

    // What the multiplier has added to the level's coins, where it counts for them.
    private int _multipliedCoins;

    public WinScreenRevampCurrencyController() : base("Counters")
    {
        (Anchor, Offset, Size, Alpha) = (Side.Top, new(0, -806), new(600, 140), 0);
        _setCoinCurrencyScenario = new() { _ => Jump(SoundFxType.CoinArrived) };
        _setGoalBasedExtraCoinsScenario = new() { _ => Jump(SoundFxType.CoinAppear) };
        Content =
        [
            _coinsCurrency.CurrencyHolder,
            new Row(44, "Others") { Offset = new(0, -196), Content = [.. Others.Select(counter => (SceneItem)counter.CurrencyHolder), _expeditionCurrency] },
            _setCoinCurrencyScenario, _setGoalBasedExtraCoinsScenario,
        ];
    }

    public int TotalCoinAmount => _coinsCurrency.CurrencyAmount;

    private CurrencyController[] Others => [_goldenTileCurrency, _lotusCurrency, _crownCurrency, _packCurrency];

    public void Initialize(WinScreenPopupData data)
    {
        // In-level coins fill in for a zero here; WinScreenRevamp adds them later only when both
        // amounts are positive, so the two conditions have to change together.
        _coinsCurrency.Initialize(data.EarnedCoin > 0 ? data.EarnedCoin : data.InLevelEarnedCoin);
        _goldenTileCurrency.Initialize(data.EarnedGoldenTile);
        _packCurrency.Initialize(data.InLevelEarnedPacks);
        _expeditionCurrency.Initialize();
        // An amount of 20 and a total of 60 leave 40 for the multiplier step to add; equal values
        // leave 0, and the coins then take no part in it.
        _multipliedCoins = data.WinScreenArguments.CoinReward.Total - data.WinScreenArguments.CoinReward.Amount;
    }

    /// <summary>Comes into sight, counting up to the amounts that it has.</summary>
    public Tween Appear()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
        this.PopIn();
        foreach (var counter in Others)
            counter.CountIn();
        // Only the coins' tween is returned, so a caller that waits for it does not wait for the
        // others.
        return _coinsCurrency.CountIn();
    }

    public Task AddCoinsAsync(int rewardedCoin)
    {
        _setCoinCurrencyScenario.ExecuteSafe();
        return _coinsCurrency.AddCurrency(rewardedCoin);
    }

    public Task AddGoalBasedExtraCoins(int rewardedCoin)
    {
        _setGoalBasedExtraCoinsScenario.ExecuteSafe();
        return _coinsCurrency.AddCurrency(rewardedCoin);
    }

    public bool ShouldShowMultiplication() => _goldenTileCurrency.CurrencyAmount > 0 || _crownCurrency.CurrencyAmount > 0 || _multipliedCoins > 0;

    /// <summary>
    /// The counters run together. Coins grow by the stored difference, not by the factor passed in,
    /// so only tiles and crowns follow that number.
    /// </summary>
    public Task CurrencyMultiplication(int multiplier) => Task.WhenAll(
        _goldenTileCurrency.Multiplication(multiplier),
        _crownCurrency.Multiplication(multiplier),
        _multipliedCoins > 0 ? AddCoinsAsync(_multipliedCoins) : Task.CompletedTask);

    /// <summary>These counters never jump.</summary>
    public override void AddCoins(int coin) { }

    /// <summary>Counts at the counter's own pace.</summary>
    public override void AddCoinsSequentially(int rewardedCoin, int step, float duration, Ease ease) => AddCoinsAsync(rewardedCoin).Forget();

    private Tween Jump(SoundFxType sound)
    {
        SoundManager.Instance?.PlaySoundFx(sound);
        // Completing a running punch puts the holder back to its resting scale; without this,
        // quick additions would stack punches on an enlarged counter.
        Tweens.Kill(_coinsCurrency.CurrencyHolder, complete: true);
        return _coinsCurrency.CurrencyHolder.PunchScale(new(0.2f), 0.45f, swings: 4).Unscaled();
    }
}

/// <summary>The step in which a badge flies from the cup to the counters and multiplies them.</summary>
public sealed class WinScreenMultiplierController : Element
{
    private readonly WinScreenRevampCurrencyController _currencyController;
    private readonly Scenario _multiplierScenario;

    public WinScreenMultiplierController(WinScreenRevampCurrencyController currencyController, Element cup) : base("Multiplication")
    {
        (_currencyController, Inset) = (currencyController, default);
        var badge = WinScreen.MultiplicationTo(currencyController, cup);
        // The empty call is a timer that keeps the scenario going for MultiplierDuration.
        _multiplierScenario = new() { _ => badge.SpawnAnimation(), _ => Tween.Call(WinScreenLifeSystemAnimationsConfigSo.Default.MultiplierDuration).Unscaled() };
        Content = [badge, _multiplierScenario];
    }

    public async Task ShowMultiplier(int multiplier)
    {
        // A multiplier of 0 or 1 would add nothing, so the badge stays away.
        if (multiplier < 2 || !_currencyController.ShouldShowMultiplication())
            return;
        await _multiplierScenario.ExecuteCommands();
        // A closing screen stops waiting for this method but does not stop it, so the counters may
        // be gone when the badge lands.
        if (!IsDestroyed)
            await _currencyController.CurrencyMultiplication(multiplier);
    }
}
