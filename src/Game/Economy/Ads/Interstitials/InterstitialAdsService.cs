/*
 * Runs interstitials from the end of a level to the finished advert. A ShowInterstitialAdSignal
 * puts one action into the level queue; Show counts the attempt, checks the rules, waits for an
 * advert to load and displays it. Attempts, counters and the times of the last advert, rewarded
 * advert and purchase live in the shared state object, which the cooldown and frequency checks
 * read back. Until InitializeConfig supplies a configuration, the default one keeps everything
 * off.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Ads.Network;
using Oravine.Game.Economy.Ads.Rewarded;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Economy.Ads.Interstitials;

/// <summary>Gives an advert its turn in the level's queue, if the configuration's rules allow one then.</summary>
public sealed class InterstitialAdsService(
    IAdsManager ads, IInterstitialAdsDynamicCurrencyService noAdsCurrency, IInterstitialAdsState state, IPlayerState player, IPopupService popups,
    IInternetService internet, ITimeProvider time, IActionSequencerService sequencer, ILogger logger) : IInterstitialAdsService, IListener
{
    private const string Tag = InterstitialAdsConst.Tag;
    private const double LeastTransitionSeconds = 1;

    private readonly IInterstitialAdsPopUpsController _adsPopUpsController = new InterstitialAdsPopUpsController(popups);
    private IInterstitialAdsConfig _config = new InterstitialAdsConfig();
    private IAction? _showAdAction;

    private bool IsFeatureEnabled => _config.Enabled;

    /// <summary>
    /// Missing settings count as locked. Code that runs after this check may therefore use Settings
    /// without a null test.
    /// </summary>
    private bool IsFeatureUnlocked => _config.Settings is { } settings && player.Progress >= settings.InterstitialAdsUnlockLevel;

    // A purchase that comes back with a save brings no currency along.
    private bool IsNoAdsActive => ads.NoAdsPurchased || noAdsCurrency.CurrencyAmount > 0;

    public void Listen(Subscriptions signals) => signals
        .On<RewardedAdFinishedSignal>(OnRewardedAdFinished)
        .On<InterstitialAdsInAppPurchaseSuccess>(OnPurchaseSuccess)
        .On(SignalBus.Get<ShowInterstitialAdSignal>(), OnShowInterstitialAd);

    public void InitializeConfig(InterstitialAdsConfig? config)
    {
        _config = config ?? new();
        if (IsFeatureEnabled)
            noAdsCurrency.KeepForever();
    }

    public void SetAnalyticsData() => state.SetAnalyticsData(wasReported: true);

    /// <summary>
    /// The indication is null while the feature is off, whereas InterstitialAdsActivated looks at
    /// the unlock level alone.
    /// </summary>
    public InterstitialAdsAnalyticsData GetAnalyticsData() => new(
        _config.ConfigurationName,
        _config.Settings?.InterstitialAdsUnlockLevel ?? 0,
        state.InterstitialAdsCounter,
        NoAdsPromotionIndication: IsNoAdsActive ? 1 : 0,
        InterstitialAdsIndication: !IsFeatureEnabled ? null : IsFeatureUnlocked ? 1 : 0,
        InterstitialAdsActivated: IsFeatureUnlocked,
        state.WasActivationAnalyticReported);

    /// <summary>
    /// Changes no state and takes the trigger literally. The switch to LevelAttempt happens in
    /// TryShow, so a direct caller asking for LevelWin gets NotSupportedTrigger if only attempts
    /// are configured.
    /// </summary>
    public bool CanShow(InterstitialAdTrigger trigger, out InterstitialAdsError error)
    {
        // The first failing rule names the error, so the order decides what is reported. The
        // unlock check must stay ahead of CheckCooldowns, because it proves that Settings is not
        // null.
        error = !IsFeatureEnabled ? InterstitialAdsError.FeatureDisabled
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
            // A cancelled wait becomes an ordinary result and is not logged as an error.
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
        if (!IsFeatureEnabled)
            return InterstitialAdsError.FeatureDisabled;
        if (!IsFeatureUnlocked)
            return InterstitialAdsError.BelowUnlockLevel;
        // Comes before the trigger and no-adverts checks, so a player who bought adverts off is
        // reported too.
        ReportActivationOnce();

        // Where only attempts are named, every end of a level is one.
        if (!_config.HasTrigger(trigger) && _config.HasTrigger(InterstitialAdTrigger.LevelAttempt))
            trigger = InterstitialAdTrigger.LevelAttempt;
        // Counted before CanShow, so the level that just ended is part of the frequency check.
        // Attempts also count when a cooldown or another later rule then refuses the advert.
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

        // Sent once the rules have passed but before loading, so it also covers occasions that end
        // in CantFindAd.
        ReportAdTriggered(trigger);
        return await WaitUntilAdLoaded(_config.Settings!, token) ? await ShowLoadedAd(trigger) : InterstitialAdsError.CantFindAd;
    }

    private async Task<InterstitialAdsError> ShowLoadedAd(InterstitialAdTrigger trigger)
    {
        var name = trigger.GetEnumMemberValue();
        var slot = new AdSlotCreatedSignalPayload(AdUnitTypeHelper.Interstitial, name);
        SignalBus.Get<AdSlotCreatedSignal>().Invoke(slot);
        SignalBus.Get<AdWatchButtonClickedSignal>().Invoke(slot);

        var (isShown, failure) = await ads.ShowInterstitialAd(name);
        if (!isShown)
        {
            logger.Error($"Interstitial ad was not displayed (no user impact). Reason: {failure}.", Tag);
            return InterstitialAdsError.AdShowFailed;
        }

        // Recorded only after a display that succeeded; a failed one starts no cooldown and leaves
        // the attempts as they were.
        state.SetInterstitialAdsCounter();
        state.SetLastInterstitialAdTime(time.UtcNow);
        state.ResetTrigger(trigger);
        return InterstitialAdsError.NoError;
    }

    private void ReportActivationOnce()
    {
        if (state.WasActivationAnalyticReported)
            return;
        // The flag is set before the signal goes out, so a listener that leads back here finds it
        // already reported.
        SetAnalyticsData();
        SignalBus.Get<InterstetialAdsUnlocked>().Invoke();
    }

    private static void ReportAdTriggered(InterstitialAdTrigger trigger) => SignalBus.Get<AdTriggeredSignal>().Invoke(new(InterstitialAdsConst.Type, trigger switch
    {
        InterstitialAdTrigger.LevelWin => "attempt_won",
        InterstitialAdTrigger.LevelFail => "attempt_failed",
        _ => "attempt",
    }));

    private bool IsFrequencyConditionMet(InterstitialAdTrigger trigger)
    {
        var frequency = _config.GetFrequency(trigger);
        state.TryGetTriggerAttempts(trigger, out var attempts);
        // With a frequency of 3, counts 1 and 2 fail and 3 passes; if a cooldown blocks the third,
        // the next chance is 6. Testing for zero first also avoids a division by zero.
        return frequency <= 0 || attempts % frequency == 0;
    }

    private InterstitialAdsError CheckCooldowns(InterstitialAdsSettings settings) =>
        !IsCooldownConditionMet(state.LastInterstitialAdTime, settings.CooldownLastInterstitialAdMin) ? InterstitialAdsError.CooldownLastInterstitial
        : !IsCooldownConditionMet(state.LastRewardedAdTime, settings.CooldownLastRewardedAdMin) ? InterstitialAdsError.CooldownLastRewarded
        : !IsCooldownConditionMet(state.LastPurchaseTime, settings.CooldownLastPurchaseMin) ? InterstitialAdsError.CooldownLastPurchase
        : InterstitialAdsError.NoError;

    /// <summary>
    /// Zero or negative minutes switch a cooldown off. The limit is inclusive: 1.5 passes from
    /// exactly 90 seconds on.
    /// </summary>
    private bool IsCooldownConditionMet(DateTime last, float minutes) => minutes <= 0 || (time.UtcNow - last).TotalMinutes >= minutes;

    private async Task<bool> WaitUntilAdLoaded(InterstitialAdsSettings settings, CancellationToken token)
    {
        // Leaves before the start signal, so no loading is announced for a request that is already
        // cancelled.
        if (token.IsCancellationRequested)
            return false;
        SignalBus.Get<InterstitialAdsStartLoadingSignal>().Invoke();
        if (settings.TransitionScreenEnabled)
            await _adsPopUpsController.OpenTransitionPopUp();
        try
        {
            // Started before the wait for the advert, so both run side by side. An advert ready
            // after 0.2 seconds still leaves the pop-up up for 1 second; one ready after 2.5 adds
            // no delay.
            var leastTime = settings.TransitionScreenEnabled ? Wait.Seconds(LeastTransitionSeconds, token) : Task.CompletedTask;
            await Wait.UntilAtMost(settings.Timeout, () => ads.IsInterstitialAdLoaded, token);
            await leastTime;
        }
        finally
        {
            // Runs after a timeout, cancellation or exception as well, so neither the pop-up nor
            // the loading state outlasts the wait.
            await _adsPopUpsController.CloseTransitionPopUp();
            SignalBus.Get<InterstitialAdsEndLoadingSignal>().Invoke();
        }

        // Asked afresh, since the wait may have ended by timeout and the advert's state may have
        // changed during the least time.
        return ads.IsInterstitialAdLoaded && !token.IsCancellationRequested;
    }

    private void OnRewardedAdFinished() => state.SetLastRewardedAdTime(time.UtcNow);

    /// <summary>
    /// A purchase of any product restarts this cooldown; the signal's product id is not used.
    /// </summary>
    private void OnPurchaseSuccess() => state.SetLastPurchaseTime(time.UtcNow);

    /// <summary>One at a time: what is asked for meanwhile is dropped, not put off.</summary>
    private void OnShowInterstitialAd(InterstitialAdTrigger trigger)
    {
        // The field is set from queuing until the action completes or is cancelled.
        if (_showAdAction != null)
            return;

        // A feature that is off takes no turn in the queue, for which the way out of the level would wait.
        if (!IsFeatureEnabled)
        {
            SignalBus.Get<InterstitialAdsErrorSignal>().Invoke(InterstitialAdsError.FeatureDisabled);
            return;
        }

        // Both handlers are attached before the action is queued, so even one that ends at once
        // clears the field. Without that, every later request would be dropped.
        _showAdAction = new ShowInterstitialAdAction(this, trigger, priority: 0);
        _showAdAction.Completed += Forget;
        _showAdAction.Cancelled += Forget;
        sequencer.AddAction(SequenceKind.Level, _showAdAction);

        void Forget(IAction action) => _showAdAction = null;
    }
}
