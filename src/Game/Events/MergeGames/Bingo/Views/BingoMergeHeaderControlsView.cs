using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <summary>The energy that is left, and the buttons for more of it and for the prizes of a card.</summary>
public sealed class BingoMergeHeaderControlsView(Label? energyText) : Component
{
    private IMiniGameCurrencyController? _currency;
    private IDynamicCurrencyService? _currencyService;

    public event Action? EnergyPlusClicked;

    public event Action? PatternRewardsClicked;

    public void Initialize(IMiniGameCurrencyController currency, IDynamicCurrencyService currencyService)
    {
        ArgumentNullException.ThrowIfNull(currency);
        ArgumentNullException.ThrowIfNull(currencyService);
        Deinitialize();
        (_currency, _currencyService) = (currency, currencyService);
        currencyService.CurrencyChanged += OnCurrencyChanged;
        RefreshEnergy();
    }

    public void Deinitialize()
    {
        _currencyService?.CurrencyChanged -= OnCurrencyChanged;
        (_currency, _currencyService) = (null, null);
    }

    public void RefreshEnergy()
    {
        if (_currency != null)
            energyText?.Text = $"{_currency.CurrencyAmount}";
    }

    public void OnEnergyPlusClicked()
    {
        if (_currency != null)
            EnergyPlusClicked?.Invoke();
    }

    public void OnPatternRewardsClicked()
    {
        if (_currency != null)
            PatternRewardsClicked?.Invoke();
    }

    protected override void OnDestroy() => Deinitialize();

    private void OnCurrencyChanged(string currencyName)
    {
        if (currencyName == _currency!.DynamicCurrencyName)
            RefreshEnergy();
    }
}
