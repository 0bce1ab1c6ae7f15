using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Tutorials;
using static Oravine.Game.Play.Levels.Expert.ExpertLevelConst;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>Knows whether the lesson about expert levels is still due.</summary>
public sealed class ExpertLevelsTutorialFlowService(IExpertLevelsService expertLevels, TutorialsDataModel tutorials)
{
    public bool IsSupportedInOfflineMode => true;

    public string[] GetTutorialIdList() => [TutorialId];

    public bool IsTutorialActive(string tutorialId) => tutorialId == TutorialId && expertLevels.IsExpertEnabled() && !tutorials.IsSeenFtue(TutorialId);

    public void SaveTutorialAsShown(string tutorialId)
    {
        if (tutorialId != TutorialId)
            return;
        tutorials.SetFtueState(TutorialId, true);
        SignalBus.Get<ExpertLevelFTUESavedSignal>().Invoke();
    }
}

/// <summary>Leads through the lesson: a hand points at the header's info button, and the lesson ends when the rules have been read.</summary>
public sealed class ExpertLevelsTutorialFlowController(ExpertLevelsTutorialFlowService flow) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions
            .On(SignalBus.Get<ExpertLevelPreLevelScreenOpenedSignal>(), _ => WhileDue(Begin))
            .On<ExpertLevelInfoPopupImpressionSignal>(() => WhileDue(() => StartStep(InfoCloseStepKey)))
            .On<ExpertLevelInfoPopupClosedSignal>(() => WhileDue(() => flow.SaveTutorialAsShown(TutorialId)));
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        return Task.CompletedTask;
    }

    private static void Begin()
    {
        SignalBus.Get<LobbyTutorialDisplayedSignal>().Invoke(TutorialId);
        StartStep(InfoOpenStepKey);
    }

    private static void StartStep(string step) => SignalBus.Get<TutorialStepStartedAnalyticSignal>().Invoke(TutorialId, step, "pre_level");

    private void WhileDue(Action step)
    {
        if (flow.IsTutorialActive(TutorialId))
            step();
    }
}
