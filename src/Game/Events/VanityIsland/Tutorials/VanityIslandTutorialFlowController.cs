/*
 * Links the island's requests for a tutorial step with the general tutorial flow. A request comes
 * in as a signal with an event id and a step number, is looked up in Steps and triggered; the
 * start and the completion go back out as signals that the reports use. The installer binds the
 * flow and its service along with the controller.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.VanityIsland.Tutorials;

/// <summary>Shows the island's two steps when it asks for them, and tells it how they go. The island stores what was shown.</summary>
public sealed class VanityIslandTutorialFlowController(TutorialFlowController<VanityIslandTutorialFlowService> flow) : IListener
{
    /// <summary>
    /// Translates between the number the island asks with, the id the flow uses and the name the
    /// reports use.
    /// </summary>
    private static readonly (string TutorialId, string Name, int Index)[] Steps =
    [
        (TutorialIdMap.VanityIslandFtueStep1, "item_in_shop_build", 1),
        (TutorialIdMap.VanityIslandFtueStep2, "grand_prize_bar_pressed", 2),
    ];

    /// <summary>
    /// Kept from the last request, because the completion signal doesn't say to which event it
    /// belongs.
    /// </summary>
    private string _eventId = "";

    public void Listen(Subscriptions signals) =>
        signals.On(SignalBus.Get<ShowVanityIslandFtueSignal>(), ShowVanityIslandFtue).On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted);

    private void ShowVanityIslandFtue(string eventId, int step)
    {
        _eventId = eventId;
        // An unknown step makes Find return a tuple of nulls, which the pattern rejects. A start
        // is reported only if the flow did trigger the tutorial.
        if (Array.Find(Steps, known => known.Index == step) is ({ } tutorialId, var name, _) && flow.TryTriggerTutorial(tutorialId))
            OnStepStarted(name, step);
    }

    private void OnStepStarted(string stepName, int stepIndex) => SignalBus.Get<VanityIslandStepFtueStartedSignal>().Invoke(new(_eventId, stepName, stepIndex));

    private void OnStepCompleted(string tutorialId, string description, string source)
    {
        // Completions of other tutorials arrive here too; they match no entry and are dropped.
        if (Array.Find(Steps, known => known.TutorialId == tutorialId) is (not null, var name, var index))
            SignalBus.Get<VanityIslandStepFtueCompletedSignal>().Invoke(new(_eventId, name, index));
    }
}

/// <summary>The island's tutorials are due whenever it asks for them.</summary>
public sealed class VanityIslandTutorialFlowService : AlwaysDueTutorialFlowService
{
    public override string[] GetTutorialIdList() => [TutorialIdMap.VanityIslandFtueStep1, TutorialIdMap.VanityIslandFtueStep2];
}

[RootInstaller]
public sealed class VanityIslandTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<VanityIslandTutorialFlowService>();
        bind.Single<TutorialFlowController<VanityIslandTutorialFlowService>>();
        bind.Single<VanityIslandTutorialFlowController>().AsInterfaces();
    }
}
