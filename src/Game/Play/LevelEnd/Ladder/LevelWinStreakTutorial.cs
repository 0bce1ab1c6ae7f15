using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd.Ladder;

/// <summary>The level win streak is explained once, when it has opened.</summary>
public sealed class LevelWinStreakTutorialFlowService(ILevelWinStreakService streak, ILevelWinStreakConfigData config, ILevelWinStreakAnalyticsService analytics)
    : TutorialFlowService, IListener
{
    public const string LadderTarget = "level_streak_ladder";
    public const string RulesReadTarget = "level_streak_rules_read";

    public override bool IsSupportedInOfflineMode => true;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<LobbyTutorialDisplayedSignal>(), OnTutorialDisplayed);

    public override string[] GetTutorialIdList() => [config.TutorialId];

    public override bool IsTutorialActive(string tutorialId) => streak.GetFeatureUnlockedState() && !streak.HasTutorialBeenShown();

    public override void SaveTutorialAsShown(string tutorialId) => streak.SetTutorialShownState(true);

    [Template(TutorialAssetMap.Folder + TutorialIdMap.LevelWinStreak)]
    private static SceneObject Build() => TutorialCanvas.Build(
        "Streak tutorial", new(Text.Of("TUTORIAL_STREAK"), LadderTarget), new(Text: default, RulesReadTarget));

    private void OnTutorialDisplayed(string tutorialId)
    {
        if (tutorialId == config.TutorialId)
            analytics.CreateAndSendEvent("level_streak_tutorial_displayed", new Dictionary<string, string> { ["page_name"] = "Level winstreak highlighted" });
    }
}

/// <summary>Queues the tutorial of the level win streak.</summary>
public sealed class LevelWinStreakTutorialFlowController(
    LevelWinStreakTutorialFlowService flowService, TutorialAssetMapService assetMap, IOfflineService offline, IActionSequencerService sequencer,
    ILogger logger, IGameStateManager gameState, IAssetManager assets)
    : TutorialFlowController<LevelWinStreakTutorialFlowService>(flowService, assetMap, sequencer, logger, gameState, offline, assets);

[RootInstaller]
public sealed class LevelWinStreakTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<LevelWinStreakTutorialFlowService>().As<LevelWinStreakTutorialFlowService, IService>();
        bind.Single<LevelWinStreakTutorialFlowController>();
    }
}
