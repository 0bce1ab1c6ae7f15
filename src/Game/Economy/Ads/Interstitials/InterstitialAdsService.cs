using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>Decides whether an advert may come between two levels, and shows it.</summary>
public interface IInterstitialAdsService
{
    void InitializeConfig(InterstitialAdsConfig? config);

    /// <returns>1 or 0 for whether the player has bought them off, and, while the feature is on, whether they have begun.</returns>
    (int NoAdsPromotionIndication, int? InterstitialAdsIndication) GetAnalyticsData();

    bool CanShow(InterstitialAdTrigger trigger, out InterstitialAdsError error);

    /// <summary>Counts the occasion, and shows an advert if it is time for one. Never fails.</summary>
    Task<(bool IsSuccessful, InterstitialAdsError Error)> Show(InterstitialAdTrigger trigger, CancellationToken token);
}

public sealed class InterstitialAdsService(
    IAdsManager ads, IDynamicCurrencyService currencies, IInterstitialAdsState state, IPlayerState player, IInternetConnection internet, ITimeProvider time,
    IActionSequencerService sequencer, InterstitialAdsTransition transition, ILogger logger) : IInterstitialAdsService, IService
{
    public const string Tag = "interstitial_ads";

    /// <summary>Any balance of this currency switches interstitial adverts off.</summary>
    public const string NoInterstitialAdsDynamicCurrencyName = "no_interstitial_ads";

    private readonly Subscriptions _subscriptions = new();
    private InterstitialAdsConfig _config = new();
    private IAction? _showAdAction;

    private bool IsFeatureUnlocked => _config.Settings is { } settings && player.Progress >= settings.InterstitialAdsUnlockLevel;

    // A purchase that comes back with a save brings no currency along.
    private bool IsNoAdsActive => ads.NoAdsPurchased || currencies.GetCurrencyAmount(NoInterstitialAdsDynamicCurrencyName) > 0;

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<RewardedAdFinishedSignal>(), OnRewardedAdFinished);
        _subscriptions.On(SignalBus.Get<InterstitialAdsInAppPurchaseSuccess>(), OnPurchaseSuccess);
        _subscriptions.On(SignalBus.Get<ShowInterstitialAdSignal>(), OnShowInterstitialAd);
        currencies.RegisterCurrenciesIgnoringGameAction(NoInterstitialAdsDynamicCurrencyName);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void InitializeConfig(InterstitialAdsConfig? config)
    {
        _config = config ?? new();
        // What was paid for does not end.
        if (_config.Enabled)
            currencies.SetTTL(NoInterstitialAdsDynamicCurrencyName, DynamicCurrencyBalanceData.LongestTtl);
    }

    public (int NoAdsPromotionIndication, int? InterstitialAdsIndication) GetAnalyticsData() =>
        (IsNoAdsActive ? 1 : 0, !_config.Enabled ? null : IsFeatureUnlocked ? 1 : 0);

    public bool CanShow(InterstitialAdTrigger trigger, out InterstitialAdsError error)
    {
        error = !_config.Enabled ? InterstitialAdsError.FeatureDisabled
            : IsNoAdsActive ? InterstitialAdsError.NoAdsPack
            : !IsFeatureUnlocked ? InterstitialAdsError.BelowUnlockLevel
            : !_config.HasTrigger(trigger) ? InterstitialAdsError.NotSupportedTrigger
            : !IsFrequencyConditionMet(trigger) ? InterstitialAdsError.FrequencyNotMet
            : CheckCooldowns(_config.Settings!);
        return error == InterstitialAdsError.NoError;
    }

    public async Task<(bool IsSuccessful, InterstitialAdsError Error)> Show(InterstitialAdTrigger trigger, CancellationToken token)
    {
        try
        {
            var error = await TryShow(trigger, token);
            return (error == InterstitialAdsError.NoError, error);
        }
        catch (OperationCanceledException)
        {
            return (false, InterstitialAdsError.Canceled);
        }
        catch (Exception e)
        {
            logger.Error($"Exception in Show: {e}", Tag);
            return (false, InterstitialAdsError.Unspecified);
        }
    }

    private async Task<InterstitialAdsError> TryShow(InterstitialAdTrigger trigger, CancellationToken token)
    {
        if (!_config.Enabled)
            return InterstitialAdsError.FeatureDisabled;
        if (!IsFeatureUnlocked)
            return InterstitialAdsError.BelowUnlockLevel;

        // Where only attempts are named, every end of a level is one.
        if (!_config.HasTrigger(trigger) && _config.HasTrigger(InterstitialAdTrigger.LevelAttempt))
            trigger = InterstitialAdTrigger.LevelAttempt;
        if (_config.HasTrigger(trigger))
            state.SetTriggerAttempt(trigger);
        if (!CanShow(trigger, out var error))
        {
            logger.Info($"Can't show interstitial ad. Reason: {error.GetEnumMemberValue()}.", Tag);
            return error;
        }

        if (!internet.IsConnected)
            return InterstitialAdsError.NoNetworkConnection;
        // Nobody waits for an advert that would not be shown.
        if (!ads.MayInterrupt)
            return InterstitialAdsError.AdShowFailed;

        SignalBus.Get<AdTriggeredSignal>().Invoke(new("interstitial_ad", ReasonOf(trigger)));
        if (!await WaitUntilAdLoaded(_config.Settings!, token))
            return InterstitialAdsError.CantFindAd;

        var name = trigger.GetEnumMemberValue();
        var slot = new AdSlotCreatedSignalPayload("interstitial", name);
        SignalBus.Get<AdSlotCreatedSignal>().Invoke(slot);
        SignalBus.Get<AdWatchButtonClickedSignal>().Invoke(slot);
        var (isShown, failure) = await ads.ShowInterstitialAd(name);
        if (!isShown)
        {
            logger.Error($"Interstitial ad was not displayed (no user impact). Reason: {failure}.", Tag);
            return InterstitialAdsError.AdShowFailed;
        }

        state.SetInterstitialAdsCounter();
        state.LastInterstitialAdTime = time.UtcNow;
        state.ResetTrigger(trigger);
        return InterstitialAdsError.NoError;
    }

    private static string ReasonOf(InterstitialAdTrigger trigger) => trigger switch
    {
        InterstitialAdTrigger.LevelWin => "attempt_won",
        InterstitialAdTrigger.LevelFail => "attempt_failed",
        _ => "attempt",
    };

    private bool IsFrequencyConditionMet(InterstitialAdTrigger trigger) =>
        _config.GetFrequency(trigger) is var frequency && (frequency <= 0 || state.GetTriggerAttempts(trigger) % frequency == 0);

    private InterstitialAdsError CheckCooldowns(InterstitialAdsSettings settings) =>
        IsTooSoon(state.LastInterstitialAdTime, settings.CooldownLastInterstitialAdMin) ? InterstitialAdsError.CooldownLastInterstitial
        : IsTooSoon(state.LastRewardedAdTime, settings.CooldownLastRewardedAdMin) ? InterstitialAdsError.CooldownLastRewarded
        : IsTooSoon(state.LastPurchaseTime, settings.CooldownLastPurchaseMin) ? InterstitialAdsError.CooldownLastPurchase
        : InterstitialAdsError.NoError;

    private bool IsTooSoon(DateTime last, float minutes) => minutes > 0 && (time.UtcNow - last).TotalMinutes < minutes;

    private async Task<bool> WaitUntilAdLoaded(InterstitialAdsSettings settings, CancellationToken token)
    {
        SignalBus.Get<InterstitialAdsStartLoadingSignal>().Invoke();
        if (settings.TransitionScreenEnabled)
            await transition.OpenTransitionPopUp();
        try
        {
            var (timeout, leastTime) = (Wait.Seconds(settings.Timeout, token), Wait.Seconds(1, token));
            await Wait.Until(() => ads.IsInterstitialAdLoaded || timeout.IsCompleted, token);
            if (settings.TransitionScreenEnabled)
                await leastTime;
        }
        finally
        {
            await transition.CloseTransitionPopUp();
            SignalBus.Get<InterstitialAdsEndLoadingSignal>().Invoke();
        }

        return ads.IsInterstitialAdLoaded;
    }

    private void OnRewardedAdFinished(AdInfo info, string placement) => state.LastRewardedAdTime = time.UtcNow;

    private void OnPurchaseSuccess(string productId)
    {
        state.LastPurchaseTime = time.UtcNow;
        if (productId.Contains("noads", StringComparison.Ordinal))
            currencies.RegisterCurrency(NoInterstitialAdsDynamicCurrencyName, 1, DynamicCurrencyBalanceData.LongestTtl);
    }

    /// <summary>One at a time: what is asked for meanwhile is dropped, not put off.</summary>
    private void OnShowInterstitialAd(InterstitialAdTrigger trigger)
    {
        if (!_config.Enabled || _showAdAction != null)
            return;
        _showAdAction = new ShowInterstitialAdAction(this, trigger, priority: 0);
        _showAdAction.Completed += Forget;
        _showAdAction.Cancelled += Forget;
        sequencer.AddAction(SequenceKind.Level, _showAdAction);

        void Forget(IAction action) => _showAdAction = null;
    }
}
