/*
 * Runs the one-time lesson about expert levels. The signal of the pre-level screen makes the
 * controller request the tutorial, and the flow service reports it active while the feature is on
 * and the lesson unseen. Saving it as shown stores the seen mark and then announces that with a
 * signal.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using static Oravine.Game.Play.Levels.Expert.ExpertLevelConst;

namespace Oravine.Game.Play.Levels.Expert;

/// <summary>Knows whether the lesson about expert levels is still due.</summary>
public sealed class ExpertLevelsTutorialFlowService(IExpertLevelsService expertLevels, TutorialsDataModel tutorials, ILogger logger) : TutorialFlowService
{
    public override bool IsSupportedInOfflineMode => true;

    public override string[] GetTutorialIdList() => [TutorialId];

    /// <summary>
    /// Switching the feature off hides the lesson without marking it seen, so it is due again once
    /// the feature returns.
    /// </summary>
    public override bool IsTutorialActive(string tutorialId) => tutorialId == TutorialId && expertLevels.IsExpertEnabled() && !tutorials.IsSeenFtue(TutorialId);

    public override void SaveTutorialAsShown(string tutorialId)
    {
        if (tutorialId != TutorialId)
            return;
        // A failure is logged and goes no further. If storing the mark throws, the signal isn't
        // sent.
        try
        {
            tutorials.SetFtueState(TutorialId, true);
            SignalBus.Get<ExpertLevelFTUESavedSignal>().Invoke();
        }
        catch (Exception e)
        {
            logger.Error($"{LogPrefix} Error saving tutorial state: {e.Message}", LogTag);
        }
    }
}

/// <summary>Queues the lesson when the expert header is shown: it leads to the rules, and ends when they have been read.</summary>
public sealed class ExpertLevelsTutorialFlowController(
    ExpertLevelsTutorialFlowService flowService, TutorialAssetMapService assetMap, IActionSequencerService sequencer, ILogger logger,
    IGameStateManager gameState, IOfflineService offline, IAssetManager assets)
    : TutorialFlowController<ExpertLevelsTutorialFlowService>(flowService, assetMap, sequencer, logger, gameState, offline, assets), IListener
{
    private const int Priority = 10000;
    private const string Source = "pre_level";

    /// <summary>
    /// Asks at each opening of the screen, without looking at the seen mark here; that test lies in
    /// IsTutorialActive.
    /// </summary>
    public void Listen(Subscriptions signals) => signals.On<ExpertLevelPreLevelScreenOpenedSignal>(() => TryTriggerTutorialAction(TutorialId, Priority));

    /// <summary>
    /// Two steps share one tutorial id and differ in their keys: the first shows a text and belongs
    /// to opening the info, the second has no text and belongs to closing it.
    /// </summary>
    [Template(TutorialAssetMap.Folder + TutorialId)]
    private static SceneObject Build() => TutorialCanvas.Build(
        "Expert tutorial",
        new(Text.Of("TUTORIAL_EXPERT"), InfoOpenStepKey) { Id = TutorialId, Description = InfoOpenStepKey, Source = Source },
        new(Text: default, InfoCloseStepKey) { Id = TutorialId, Description = InfoCloseStepKey, Source = Source });
}
