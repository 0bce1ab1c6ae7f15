using Oravine.Game.Base.Common;
using Oravine.Game.Events.DailyPuzzle.Page;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.DailyPuzzle.Tutorials;

/// <summary>The two canvases of the daily puzzle.</summary>
public sealed class DailyPuzzleTutorialFlowService : AlwaysDueTutorialFlowService
{
    public const string InfoTarget = "daily_puzzle_info";

    public override string[] GetTutorialIdList() => [TutorialIdMap.DailyPuzzleFtueStep1, TutorialIdMap.DailyPuzzleFtueStep2];

    [Template(TutorialAssetMap.Folder + TutorialIdMap.DailyPuzzleFtueStep1)]
    private static SceneObject BuildFirst() => TutorialCanvas.Build(
        "Daily tab tutorial", new CanvasStep(Text.Of("TUTORIAL_DAILY_TAB"), MenuScreen.TargetOf(DailyPuzzleLobbyScreen.Name)) { Id = TutorialIdMap.DailyPuzzleFtueStep1 });

    [Template(TutorialAssetMap.Folder + TutorialIdMap.DailyPuzzleFtueStep2)]
    private static SceneObject BuildSecond() => TutorialCanvas.Build(
        "Daily rules tutorial", new CanvasStep(Text.Of("TUTORIAL_DAILY_RULES"), InfoTarget) { Id = TutorialIdMap.DailyPuzzleFtueStep2 });
}

/// <summary>The step of this number is queued.</summary>
public sealed class DailyPuzzleFTUEOpenedSignal : Signal<int>;

/// <summary>The player has done the step of this number.</summary>
public sealed class DailyPuzzleFTUEClickSignal : Signal<int>;

/// <summary>The player has read the rules for the first time.</summary>
public sealed class DailyPuzzleFTUECompletedSignal : Signal;

[RootInstaller]
public sealed class DailyPuzzleTutorialInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DailyPuzzleTutorialFlowService>();
        bind.Single<TutorialFlowController<DailyPuzzleTutorialFlowService>>();
        bind.Single<DailyPuzzleTutorialFlowController>().AsInterfacesAndSelf();
    }
}
