using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Tutorials.Steps;

/// <summary>Tells that a step has begun or is done. The chains of the features go on by these reports.</summary>
public sealed class SendAnalyticsTutorialStepComponent : Component
{
    /// <summary>Without one nothing is told.</summary>
    public string TutorialId { get; init; } = "";

    public string Source { get; init; } = "";

    public string StepDescription { get; init; } = "";

    public void SendStepStartedSignal() => Send(SignalBus.Get<TutorialStepStartedAnalyticSignal>());

    public void SendStepCompleteSignal() => Send(SignalBus.Get<TutorialStepCompletedAnalyticSignal>());

    private void Send(Signal<string, string, string> signal)
    {
        if (TutorialId.Length > 0)
            signal.Invoke(TutorialId, StepDescription, Source);
    }
}

/// <summary>One parameter of a step's event.</summary>
public sealed record AnalyticsParameter(string Name, string Value);

/// <summary>Sends an event of a step's own, at once.</summary>
public sealed class SendAnalyticsTutorialComponent(params AnalyticsParameter[] parameters) : Component
{
    private IAppCycleAnalyticsService _analytics = null!;

    public string EventName { get; init; } = "ftue_step_completed";

    public bool ShouldAddParameter { get; init; } = true;

    [Inject]
    public void Construct(IAppCycleAnalyticsService analytics) => _analytics = analytics;

    public void SendAnalytics() => _analytics.SendGenericTutorialAnalyticsEvent(
        EventName, ShouldAddParameter ? parameters.ToDictionary(parameter => parameter.Name, object? (parameter) => parameter.Value) : [], flushImmediately: true);
}

/// <summary>Asks the puzzle's analytics for an event of a step in a level.</summary>
public sealed class VedevIvuveInLevelAnalyticsTutorialComponent(string eventName, params VedevIvuveTutorialAnalyticsProperty[] properties) : Component
{
    public void SendEvent() => SignalBus.Get<VedevIvuveInLevelAnalyticsTutorialAnalyticsSignal>().Invoke(eventName, properties);
}
