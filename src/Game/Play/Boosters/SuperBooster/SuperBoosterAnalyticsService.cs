/*
 * Turns the super booster's signals into analytics events and metrics, and adds its state to the
 * events of others. InitializeAsync only waits for the profile; each fetched profile then renews
 * the subscriptions, provided the feature is active. Parameters take another path: AddParameters
 * and DecorateLevelEvent are called from outside and read the booster's handler at that moment.
 * Nothing is added when the feature is inactive or has no handler.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Parameters;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.SuperBooster.InLevel;
using Oravine.Game.Play.Levels.Analytics;

namespace Oravine.Game.Play.Boosters.SuperBooster;

/// <summary>Reports what players do with the super booster, and tells with every event how it stands.</summary>
/// <remarks>The services are asked late: most of them report events themselves.</remarks>
public sealed class SuperBoosterAnalyticsService(
    Lazy<SuperboosterService> superBooster, Lazy<SuperBoosterInLevelService> inLevel, Lazy<IAreYouSureService> areYouSure, IMetricsReporter metrics,
    AnalyticsWrapperSender sender, IAnalyticsEventDecorator eventDecorator)
    : AnalyticsServiceBase(sender, eventDecorator), IService, IParameterSource, ILevelEventDecorator
{
    /// <summary>
    /// Serves both as the type in events and as the source by which tutorial signals are
    /// recognised.
    /// </summary>
    private const string SuperBooster = "super_booster";

    /// <summary>
    /// Kept apart from the other subscriptions, because OnProfileFetched clears those and must
    /// itself still hear the next profile.
    /// </summary>
    private readonly Subscriptions _start = new();
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _start.On<OnProfileFetchedSignal>(OnProfileFetched);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _start.Dispose();
        _subscriptions.Dispose();
        return Task.CompletedTask;
    }

    /// <summary>
    /// An unknown booster gives an empty type and doesn't stop the event.
    /// </summary>
    public string GetAnalyticsNameBySuperBooster(string superBoosterName) => superBoosterName == SuperBoosterConsts.SuperChameleon ? SuperBooster : "";

    /// <summary>
    /// Both lessons share one step name; any other id gives an empty one.
    /// </summary>
    public string GetTutorialStepNameByStepId(string stepId) =>
        stepId is TutorialIdMap.SuperBoosterInfo or TutorialIdMap.SuperBoosterActivation ? SuperBoosterConsts.InfoOpenStepKey : "";

    /// <summary>
    /// Returns false with the number 0 for a description that is neither the opening nor the
    /// closing step, so callers can leave the number out.
    /// </summary>
    public bool TryGetTutorialStepNumber(string description, out int stepNumber)
    {
        stepNumber = description switch { SuperBoosterConsts.InfoOpenStepKey => 1, SuperBoosterConsts.InfoCloseStepKey => 2, _ => 0 };
        return stepNumber > 0;
    }

    public void AddParameters(ParameterGroup group, IAnalyticsEvent analyticsEvent)
    {
        // This group belongs to events about a won level, so the result is given as a success and
        // the numbers include that win.
        if (group == ParameterGroup.SuperBoosterOfWonLevel)
            DecorateLevelEvent(analyticsEvent, LevelStatus.Success);
        if (group == ParameterGroup.SuperBooster)
            AddSuperBoosterEventParams(analyticsEvent);
    }

    /// <summary>
    /// Describes the booster as it stands now, unlike DecorateLevelEvent, which reckons a result
    /// in. With a maximum of 3 and an unlimited streak of 5, an unlocked booster is active and its
    /// extra streak is 2.
    /// </summary>
    public void AddSuperBoosterEventParams(IAnalyticsEvent analyticsEvent)
    {
        if (!superBooster.Value.IsFeatureActive() || superBooster.Value.Handler is not { } handler)
            return;
        var (unlocked, wins) = (superBooster.Value.IsFeatureActiveAndUnlocked(), handler.GetAccumulationData());
        // The unlocked parameter is null, not 0, unless the handler is to show a locked state. The
        // total falls back to the handler's own level count while the maximum is still 0.
        analyticsEvent
            .AddParam("is_super_chameleon_unlocked", handler.ShouldShowLockedState() ? unlocked ? 1 : 0 : null)
            .AddParam("super_chameleon_total_activation_levels", wins.MaxStreak > 0 ? wins.MaxStreak : handler.GetLevelToActivate())
            .AddParam("super_chameleon", wins.Streak)
            .AddParam("is_super_chameleon_active", unlocked && wins.UnlimitedStreak >= wins.MaxStreak ? 1 : 0)
            .AddParam("super_chameleon_streak", Math.Max(0, wins.UnlimitedStreak - wins.MaxStreak));
    }

    /// <summary>How it stands after this result, which has not been counted yet.</summary>
    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        if (!superBooster.Value.IsFeatureActive() || superBooster.Value.Handler is not { } handler)
            return;
        var wins = handler.GetAccumulationData();
        // The unlimited streak goes on past the maximum; only what lies beyond it counts as extra,
        // and never less than 0.
        var (extra, shown) = (Math.Max(0, wins.UnlimitedStreak - wins.MaxStreak), wins.Streak);
        // With a maximum of 3, a win at 2 shows 3 with no extra, because the booster wasn't active
        // before it. A further win at an unlimited streak of 3 keeps 3 and makes the extra 1.
        // Failing while active sets both to 0; in all other cases the numbers stay as they are.
        if (status == LevelStatus.Success)
            (extra, shown) = (handler.IsActiveState() ? extra + 1 : extra, Math.Min(shown + 1, wins.MaxStreak));
        else if (status == LevelStatus.Fail && handler.IsActiveState())
            (extra, shown) = (0, 0);
        report
            .AddParam("super_chameleon", shown)
            .AddParam("super_chameleon_streak", extra)
            .AddParam("super_chameleon_slot_applied", inLevel.Value.WasAppliedThisLevel);
    }

    private void OnProfileFetched()
    {
        // Clearing comes first, so that a second profile doesn't send each event twice, and so
        // that one without the feature ends the reporting.
        _subscriptions.Clear();
        if (!superBooster.Value.IsFeatureActive())
            return;
        // Popup signals carry the booster's name and differ only in the event they send, so most
        // go straight to Send.
        _subscriptions
            .On(SignalBus.Get<SuperBoosterUnlockedSignal>(), unlocked => SendOnFeatureUnlocked(unlocked).Forget())
            .On(SignalBus.Get<SuperBoosterEnabledSignal>(), SendFeatureActivated)
            .On(SignalBus.Get<SuperBoosterShowLockedStateSignal>(), SendFeatureShowLockedState)
            .On(SignalBus.Get<FeatureActivatedPopupImpressionSignal>(), name => Send("feature_activated_popup_impression", name))
            .On(SignalBus.Get<FeatureActivatedPopupClickSignal>(), name => Send("feature_activated_popup_clicked", name))
            .On(SignalBus.Get<FeatureActivatedPopupClosedSignal>(), name => Send("feature_activated_popup_closed", name))
            .On(SignalBus.Get<FeatureInfoPopupImpressionSignal>(), name => Send("feature_info_popup_impression", name))
            .On(SignalBus.Get<FeatureInfoPopupClickSignal>(), name => Send("feature_info_clicked", name))
            .On(SignalBus.Get<FeatureInfoPopupClosedSignal>(), SendFeatureInfoPopupClosed)
            .On(SignalBus.Get<SuperBoosterViewShowFailedSignal>(), OnSuperBoosterViewShowFailed)
            .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), SendFeatureTutorialStepImpression)
            .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), SendFeatureTutorialStepClicked);
    }

    private IAnalyticsEvent Create(string eventName, string superBoosterName) =>
        CreateEvent(eventName).AddParam("type", GetAnalyticsNameBySuperBooster(superBoosterName));

    private void Send(string eventName, string superBoosterName) => Create(eventName, superBoosterName).Send();

    // The start may unlock it before the player's data can be told.
    private async Task SendOnFeatureUnlocked(SuperBoosterUnlockedSignal.Payload unlocked)
    {
        // Holds the event back until the sender has its local data. The caller doesn't wait for
        // it, so other events may go out earlier.
        await Wait.Until(() => sender.IsLocalDataLoaded);
        // The level before the unlocking one is reported, so an unlock at level 21 gives 20.
        // SendFeatureShowLockedState reckons the same way and must stay in step.
        Create("feature_unlocked", unlocked.SuperBoosterName).AddParam("min_level", unlocked.MinLevel - 1).Send();
    }

    private void SendFeatureActivated(SuperBoosterEnabledSignal.Payload enabled)
    {
        var activated = Create(enabled.IsEnabled ? "feature_activated" : "feature_deactivated", enabled.SuperBoosterName);
        // The reason is added only if there is data about leaving a level; otherwise the event
        // goes out without it.
        if (areYouSure.Value.GetAreYouSureAnalyticsDataWrapper() is { } leaving)
            activated.AddParam("reason", $"{leaving.Reason}");
        activated.Send();
        metrics.Send("client_super_booster_activated", []);
    }

    private void SendFeatureShowLockedState(int unlockLevel) =>
        CreateEvent("feature_locked_state").AddParam("type", SuperBooster).AddParam("min_level", $"{unlockLevel - 1}").Send();

    /// <summary>
    /// One closing gives two events. SuperBoosterInfoPopup raises no click signal when tapped, so
    /// the click is derived from the closing here and sent first.
    /// </summary>
    private void SendFeatureInfoPopupClosed(string superBoosterName)
    {
        Create("feature_info_popup_clicked", superBoosterName).AddParam("button_type", "tap_to_continue").Send();
        Send("feature_info_popup_closed", superBoosterName);
    }

    /// <summary>
    /// Goes to the metrics reporter and not through the analytics events, with the origin and the
    /// kind of view that ShowBadgeAsync or ShowFeaturePopupAsync gave.
    /// </summary>
    private void OnSuperBoosterViewShowFailed(string requestFrom, string viewType) =>
        metrics.Send("client_super_booster_view_show_failed", [new("request_from", requestFrom), new("type", viewType)]);

    private void SendFeatureTutorialStepImpression(string stepId, string description, string source)
    {
        // The signal tells its source, and steps from any other source are left out.
        if (source != SuperBooster)
            return;
        var shown = CreateEvent("feature_tutorial_step_impression").AddParam("type", SuperBooster).AddParam("name", GetTutorialStepNameByStepId(stepId));
        // The step number is added only for a known description; the event is sent in either case.
        if (TryGetTutorialStepNumber(description, out var step))
            shown.AddParam("step", step);
        shown.Send();
    }

    private void SendFeatureTutorialStepClicked(string stepId, string description, string source)
    {
        // The same source check as for the impression, but this event carries no step number, so
        // the description isn't used.
        if (source == SuperBooster)
            CreateEvent("feature_tutorial_step_click").AddParam("type", SuperBooster).AddParam("name", GetTutorialStepNameByStepId(stepId)).Send();
    }
}
