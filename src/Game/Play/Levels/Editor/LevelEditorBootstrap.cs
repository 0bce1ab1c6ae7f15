using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Home.Startup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Editor;

/// <summary>Carries a test of a board from the editor's scene into the whole game and back.</summary>
/// <param name="wayBack">What the player presses to come back; seen during the test.</param>
public sealed class LevelEditorBootstrap(Element wayBack) : Component
{
    public const string LevelEditorSceneName = "EditorScene";

    private const string GameSceneName = nameof(SceneMap.SampleScene);

    private bool _isTesting;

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

    private void OnRunTestLevel(int uniqueTilesCount, bool boosterSelection) => Run(boosterSelection).Forget();

    private void OnReturnToLevelEditor() => Return().Forget();

    private async Task Run(bool boosterSelection)
    {
        // A second tap while the game starts.
        if (_isTesting)
            return;
        _isTesting = true;
        await StartUp.StartApplication();
        await Wait.Until(() => Stage.Scenes.Active.Name == GameSceneName, DestroyToken);
        // The game has opened its first screen by then; a beginner is in the level already.
        await Wait.NextFrame(DestroyToken);
        var container = QiroApplication.RootContainer;
        if (!boosterSelection && !container.Resolve<GameStateManager>().IsInLevel)
            await container.Resolve<GameStateManager>().StartGame(GameState.NORMALSEQUENCE);
        await Wait.Until(() => !UIContainer.Instance!.Curtain.BlocksInput, DestroyToken);
        wayBack.Active = true;
    }

    private async Task Return()
    {
        wayBack.Active = false;
        Tweens.KillAll();
        // The game's scene goes first, so that nothing in it asks for services that have ended.
        await Stage.Scenes.Load((int)SceneMap.SplashScene).Done;
        await StartUp.EndApplication();
        (TestLevelService.Board, _isTesting) = (null, false);
        TestLevelService.SetReturnedFromLobby(true);
        await Stage.Scenes.Load(LevelEditorSceneName).Done;
    }
}
