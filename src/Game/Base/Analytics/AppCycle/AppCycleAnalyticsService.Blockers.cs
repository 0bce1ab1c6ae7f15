/*
 * Sends the analytics events about blockers and the tutorials that explain them. Callers name most
 * of the events themselves; each method puts its arguments under fixed keys and sends the event at
 * the end of the chain. Activation, deactivation, damage and healing start from CreateOfBlocker
 * and so share one form of id and type, while the removal overloads build their own events.
 * Nothing is kept between calls, so they need no order.
 */
using System.Globalization;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Analytics;

// Blockers, and the lessons about them and the rest of the game.
public partial interface IAppCycleAnalyticsService
{
    void SendGenericTutorialAnalyticsEvent(string eventName, IReadOnlyDictionary<string, object?>? parameters, bool flushImmediately);

    /// <param name="displayedStep">The lesson appears; otherwise it was closed.</param>
    void SendTutorialStepEvent(string blockerName, int progress, bool displayedStep);

    void SendBlockerActivate(string eventName, Guid blockerId, string blockerName);

    void SendBlockerDeactivate(string eventName, Guid blockerId, string blockerName);

    void SendBlockerDamaged(string eventName, Guid blockerId, string blockerName);

    /// <summary>
    /// The reason stands before blockerName here, but after it in SendBlockerHealed. Both are
    /// strings, so swapped positional arguments would still compile and put the values under each
    /// other's keys.
    /// </summary>
    void SendBlockerDamaged(string eventName, Guid blockerId, string reason, string blockerName, int status, int healthLayerCount);

    void SendBlockerHealed(string eventName, Guid blockerId, string blockerName, int status, int healthLayerCount, string reason);

    void SendBlockerRemoved(string blockerRemoved, Guid id, string blockerName, string reason);

    void SendBlockerRemoved(string eventName, Guid blockerId, string blockerName, int initialHealth, string reason, int remainingBlockerHealth);

    /// <summary>
    /// One event tells of several blockers that go together; null and an empty list are both
    /// accepted.
    /// </summary>
    void SendBlockerRemoved(
        string eventName, IReadOnlyList<Guid>? ids, string blockerName, int initialHealth, string reason, int remainingBlockerHealth);
}

public sealed partial class AppCycleAnalyticsService
{
    public void SendGenericTutorialAnalyticsEvent(string eventName, IReadOnlyDictionary<string, object?>? parameters, bool flushImmediately) =>
        CreateEvent(eventName).AddParams(parameters).Send(flushImmediately);

    /// <summary>
    /// With blockerName "ice", progress 3 and displayedStep true, the event has the name
    /// "blockers_ice_displayed", the level "3" as text and the blocker_type "ice"; with false the
    /// name ends in "clicked". An exception is logged and not passed on, so the caller continues
    /// when the event cannot be built or sent.
    /// </summary>
    public void SendTutorialStepEvent(string blockerName, int progress, bool displayedStep)
    {
        try
        {
            CreateEvent("blockers_tutorial_step_completed")
                .AddParam("name", $"blockers_{blockerName}_{(displayedStep ? "displayed" : "clicked")}")
                .AddParam("level", progress.ToString(CultureInfo.InvariantCulture))
                .AddParam("blocker_type", blockerName)
                .Send();
        }
        catch (Exception error)
        {
            CoreLogger.LogError($"Cannot send an event [blockers_tutorial_step_completed] with step [stepName]. Issue log: {error}");
        }
    }

    public void SendBlockerActivate(string eventName, Guid blockerId, string blockerName) => CreateOfBlocker(eventName, blockerId, blockerName).Send();

    public void SendBlockerDeactivate(string eventName, Guid blockerId, string blockerName) => CreateOfBlocker(eventName, blockerId, blockerName).Send();

    public void SendBlockerDamaged(string eventName, Guid blockerId, string blockerName) => CreateOfBlocker(eventName, blockerId, blockerName).Send();

    public void SendBlockerDamaged(string eventName, Guid blockerId, string reason, string blockerName, int status, int healthLayerCount) =>
        CreateOfBlocker(eventName, blockerId, blockerName)
            .AddParam("reason", reason)
            .AddParam("status", status)
            .AddParam("health_layer_count", healthLayerCount)
            .Send();

    public void SendBlockerHealed(string eventName, Guid blockerId, string blockerName, int status, int healthLayerCount, string reason) =>
        CreateOfBlocker(eventName, blockerId, blockerName)
            .AddParam("status", status)
            .AddParam("health_layer_count", healthLayerCount)
            .AddParam("reason", reason)
            .Send();

    public void SendBlockerRemoved(string blockerRemoved, Guid id, string blockerName, string reason) =>
        CreateEvent(blockerRemoved).AddParam("blocker_id", id).AddParam("blocker_type", blockerName).AddParam("reason", reason).Send();

    /// <summary>
    /// Wraps the id in a list of one, so that single and joint removals are built by the same code
    /// and carry the same keys.
    /// </summary>
    public void SendBlockerRemoved(string eventName, Guid blockerId, string blockerName, int initialHealth, string reason, int remainingBlockerHealth) =>
        SendBlockerRemoved(eventName, [blockerId], blockerName, initialHealth, reason, remainingBlockerHealth);

    /// <summary>
    /// The ids are joined with underscores, each as 32 hex digits without hyphens, so two ids give
    /// 65 characters. For null or an empty list DefaultIfEmpty supplies one default Guid, and
    /// blocker_id still has the form of a single id. The initial health goes out as
    /// health_layer_count and the remaining health as status.
    /// </summary>
    public void SendBlockerRemoved(
        string eventName, IReadOnlyList<Guid>? ids, string blockerName, int initialHealth, string reason, int remainingBlockerHealth) =>
        CreateEvent(eventName)
            .AddParam("blocker_id", string.Join('_', (ids ?? []).DefaultIfEmpty().Select(id => $"{id:N}")))
            .AddParam("blocker_type", blockerName)
            .AddParam("health_layer_count", initialHealth)
            .AddParam("reason", reason)
            .AddParam("status", remainingBlockerHealth)
            .Send();

    /// <summary>
    /// Returns the event unsent, so that a caller can add its own parameters before Send.
    /// </summary>
    private IAnalyticsEvent CreateOfBlocker(string eventName, Guid blockerId, string blockerName) =>
        CreateEvent(eventName).AddParam("blocker_id", $"{blockerId:N}").AddParam("blocker_type", blockerName);
}
