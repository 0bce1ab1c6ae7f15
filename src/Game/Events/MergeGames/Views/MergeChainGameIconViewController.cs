using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MergeGames.Views;

/// <summary>The badge of a merge event: its energy, whether there is enough to play, and the rewards that wait.</summary>
public sealed class MergeChainGameIconViewController : MiniGameIconViewController
{
    // All merge events share it.
    private const string CanPlayKey = "MergeGameCanPlay";

    private readonly Subscriptions _subscriptions = new();
    private MergeChainGameViewData? _chainGame;
    private IMiniGameCurrencyController? _currency;
    private IMiniGameLiveOpAssetController _assets = null!;
    private int _minEnergyAmountForBadge;
    private bool _showForFirstActivation;

    public LocalizedText? EnergyNumberText { get; init; }

    /// <summary>Says that there is something to play.</summary>
    public Element? RedMarkIndicator { get; init; }

    public TimerView? Timer { get; set; }

    private bool IsPopupOpen => _assets.IsPopupOpen(LiveOpConst.Popup);

    private bool HasMark => RedMarkIndicator is { Active: true };

    private bool CanPlay => _showForFirstActivation || Preferences.Current.GetInt(CanPlayKey) == 1;

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        _subscriptions.Clear();
        if (_miniGameIconViewData is not { } icon || !TryTake(icon.MiniGameViewData))
            return;
        _showForFirstActivation = icon.IsFirstActivation;
        if (_showForFirstActivation)
            SetCanPlay(true);
        SetEnergyText();
        UpdateIndicatorState();
        _subscriptions
            .On<ReturnToLobbySignal>(UpdateIndicatorState)
            .On(SignalBus.Get<MiniGamePopupClosedSignal>(), icon.Id, _ => Refresh(canPlay: false))
            .On(SignalBus.Get<MiniGameCurrencyCollectedSignal>(), icon.Id, collected => OnCollected(collected.Amount))
            .On(SignalBus.Get<DynamicCurrencyInventoryUpdatedSignal>(), OnInventoryUpdated)
            .On(SignalBus.Get<MergeEventCompletedFlowStartedSignal>(), icon.Id, () => Timer?.UnBindTimer());
    }

    protected override void OnEnable()
    {
        if (_currency != null)
            UpdateIndicatorState();
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        _subscriptions.Clear();

        // Nobody will show the rest arriving any more.
        if (_currency is { CurrencyQueue: > 0 and var queue, DynamicCurrencyName: { } name })
            SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(name, queue));
    }

    private bool TryTake(MiniGameBaseViewData viewData)
    {
        switch (viewData)
        {
            case MergeChainGameViewData game:
                (_chainGame, _currency, _assets, _minEnergyAmountForBadge) = (game, game.CurrencyController, game.AssetController, game.Config.MinEnergyAmountForBadge);
                return true;
            case BingoMergeGameViewData game:
                (_currency, _assets, _minEnergyAmountForBadge) = (game.CurrencyController, game.AssetController, game.Config.MinEnergyAmountForBadge);
                return true;
            default:
                return false;
        }
    }

    private void OnInventoryUpdated(DynamicInventoryUpdatedPayload payload)
    {
        if (payload.CurrencyName == _currency!.DynamicCurrencyName && (!payload.UseQueue || IsPopupOpen) && EnergyNumberText != null)
            OnCollected(payload.Amount);
    }

    private void OnCollected(int amount)
    {
        SignalBus.Get<DynamicCurrencyCollectedSignal>().Invoke(new(_currency!.DynamicCurrencyName!, amount));
        Refresh(canPlay: true);
    }

    private void Refresh(bool canPlay)
    {
        SetCanPlay(canPlay);
        SetEnergyText();
        UpdateIndicatorState();
    }

    private void SetCanPlay(bool shouldDisplay)
    {
        var canPlay = shouldDisplay && !IsPopupOpen && (_currency!.CurrencyAmount >= _minEnergyAmountForBadge || HasMark) || _showForFirstActivation;
        Preferences.Current.Set(CanPlayKey, canPlay ? 1 : 0);
    }

    private void SetEnergyText() => EnergyNumberText?.SetNonLocalizedText($"{_currency!.CurrencyAmount}");

    private void UpdateIndicatorState()
    {
        var unclaimed = _chainGame?.OrdersController.UnclaimedOrdersAmount ?? 0;
        UnclaimedRewardsText?.Text = $"{unclaimed}";
        if (CanPlay)
        {
            (HasMark ? IndicatorIdleScenario : IndicatorOnScenario).ExecuteSafe();
            _showForFirstActivation = false;
        }
        else if (unclaimed < 1)
        {
            ClaimIndicatorOffScenario.ExecuteSafe();
            IndicatorOffScenario.ExecuteSafe();
        }
        else
        {
            ClaimIndicatorIdleScenario.ExecuteSafe();
        }
    }
}
