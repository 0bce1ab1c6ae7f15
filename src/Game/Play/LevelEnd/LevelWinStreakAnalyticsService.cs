/*
 * Reports on the level win streak along three paths: events that callers name themselves,
 * parameters added to level events, and two metrics sent when SendLevelWinStreakMetrics is
 * signalled. The values are read from the streak services at the moment of the call, so a report
 * sent after the step has changed tells the new step, except where InitialProgress is asked for.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop.Changers;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Analytics;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>Sends an event of the level win streak.</summary>
public interface ILevelWinStreakAnalyticsService
{
    void CreateAndSendEvent(string eventName, IReadOnlyDictionary<string, string>? parameters = null);
}

/// <summary>Reports what players do with the level win streak, and how far up they stand.</summary>
public sealed class LevelWinStreakAnalyticsService(
    ILevelWinStreakService streak,
    IGeneralLevelWinStreakService generalStreak,
    IPlayerProgress progress,
    IBackendEnvironmentService backend,
    ProfileInformationService profile,
    IMetricsReporter metrics,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator decorator) : AnalyticsServiceBase(sender, decorator), ILevelWinStreakAnalyticsService, ILevelEventDecorator, IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<SendLevelWinStreakMetrics>(), SendLevelWinStreakMetrics);

    /// <summary>
    /// Null parameters count as none, so the event still goes out.
    /// </summary>
    public void CreateAndSendEvent(string eventName, IReadOnlyDictionary<string, string>? parameters = null)
    {
        var report = CreateEvent(eventName);
        foreach (var (name, value) in parameters ?? new Dictionary<string, string>())
            report.AddParam(name, value);
        report.Send();
    }

    public void DecorateLevelEvent(IAnalyticsEvent report, LevelStatus status)
    {
        // Without a current step the list is empty, and the kinds are then reported as 0 rather
        // than left out. At step 2 of Bomb, Joker, ExtraSkateboard, the first two send 1 and the
        // third 0.
        var granted = streak.TryGetExistentCurrentReward(out var step) ? step.PreBoosters : [];
        foreach (var kind in Enum.GetValues<PreBoosterKind>().Where(kind => kind != PreBoosterKind.None))
            report.AddParam($"{kind}_pre_booster_granted_from_streak", granted.Contains(kind) ? 1 : 0);
    }

    /// <param name="inLevel">The player leaves a running level, and the step with which it began is told.</param>
    public void SendLevelWinStreakMetrics(bool inLevel)
    {
        // The level streak's switch governs both metrics, the general counter included.
        if (!streak.GetFeatureActiveState())
            return;
        // The level is the progress plus one, so a progress of 54 is sent as "55".
        metrics.Send("client_level_streak",
        [
            new("level", $"{progress.GetProgress() + 1}"), new("step", $"{(inLevel ? streak.InitialProgress : streak.GetCurrentStep())}"),
            new("environment", $"{backend.Environment.Type}"), new("profile", profile.ProfileGroup), new("platform", "android"),
        ]);
        // Tells only whether there is a streak, not its length: 7 wins send 1, as 1 win does.
        metrics.Send("client_streak_counter", generalStreak.GetGeneralLevelWinStreak() >= 1 ? 1 : 0, []);
    }
}
