using Oravine.Engine.Interface;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Engine.Time;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Home.Startup;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Editor;

/// <summary>Carries a test of a board from the editor's scene into the whole game and back.</summary>
/// <param name="wayBack">What the player presses to come back; seen during the test.</param>
public sealed class LevelEditorBootstrap(Element wayBack) : Component
{
    public const string LevelEditorSceneName = "EditorScene";

    private const string GameSceneName = nameof(SceneMap.SampleScene);

    protected override void OnStart()
    {
        foreach (var former in Stage.FindAll<LevelEditorBootstrap>().Where(found => found != this).ToList())
            former.Owner.DestroyNow();
        TestLevelService.RunTestLevel += OnRunTestLevel;
        TestLevelService.ReturnToLevelEditor += OnReturnToLevelEditor;
        Stage.Scenes.KeepAcrossScenes(Owner);
    }

    protected override void OnDestroy()
    {
        TestLevelService.RunTestLevel -= OnRunTestLevel;
        TestLevelService.ReturnToLevelEditor -= OnReturnToLevelEditor;
    }

    private void OnRunTestLevel(string board, bool boosterSelection) => Run(board, boosterSelection).Forget();

    private void OnReturnToLevelEditor() => Return().Forget();

    private async Task Run(string board, bool boosterSelection)
    {
        // A second tap while the game starts.
        if (TestLevelService.Board != null)
            return;
        TestLevelService.Board = board;
        await StartUp.StartApplication();
        await Wait.Until(() => Stage.Scenes.Active.Name == GameSceneName, DestroyToken);
        // The game has opened its first screen by then; a beginner is in the level already.
        await Wait.NextFrame(DestroyToken);
        var container = QiroApplication.RootContainer;
        if (!boosterSelection && !container.Resolve<GameStateManager>().IsInLevel)
            await container.Resolve<EnvironmentManager>().EnterLevel(new(GameState.NORMALSEQUENCE));
        wayBack.Active = true;
    }

    private async Task Return()
    {
        wayBack.Active = false;
        Tweens.KillAll();
        // The game's scene goes first, so that nothing in it asks for services that have ended.
        await Stage.Scenes.Load((int)SceneMap.SplashScene).Done;
        await StartUp.EndApplication();
        (TestLevelService.Board, TestLevelService.ReturnedFromLobby) = (null, true);
        await Stage.Scenes.Load(LevelEditorSceneName).Done;
    }
}
