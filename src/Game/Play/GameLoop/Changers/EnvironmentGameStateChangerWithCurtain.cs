using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>The curtain has closed on the way into a level.</summary>
public sealed class EnterCurtainLoadingSignal : Signal;

/// <summary>Closes the curtain, changes behind it and opens it again. A level starts once it can be seen.</summary>
public sealed class EnvironmentGameStateChangerWithCurtain(
    EnvironmentGameStateChangerParams with, GameState gameState, IBetweenLevelsEventsProvider betweenLevels) : EnvironmentGameStateChanger(with, gameState)
{
    public override Task EnterLevel(LevelEntranceDetails details) => RunTransition(async stop =>
    {
        LeaveScreens();
        MusicManager.Instance?.PauseLobbyMusic();
        await BehindCurtain(() => BuildLevel(details, stop), stop);
        // The level may have failed to stand, or been left while the curtain opened.
        if (With.GameState.LevelState == LevelState.InLevel)
            TryStartLevel(details);
    });

    public override Task ReturnToLobby(ScreenArguments arguments, GameState lastGameState, LevelState levelState) => RunTransition(async stop =>
    {
        if (lastGameState == GameState.NORMALSEQUENCE)
            betweenLevels.ShowEvent(levelState == LevelState.LevelWon ? "HomeWinScreen" : "areYouSure");
        BeginReturn();
        await BehindCurtain(() => BuildLobby(arguments, stop), stop);
        With.AdsManager.ShowInter(ignoreConditions: false);
        HandleBackToLobbyActions(arguments, lastGameState);
    });

    private async Task BuildLevel(LevelEntranceDetails details, CancellationToken stop)
    {
        SignalBus.Get<EnterCurtainLoadingSignal>().Invoke();
        LoadUIState();
        await UnusedAssets.Release();
        stop.ThrowIfCancellationRequested();
        SignalBus.Get<EnterLevelCurtainShownSignal>().Invoke();
        Root.ScreenManager.CloseAllScreensNow();
        TryInitializeLevel(details);
        // What was built just now has its place after a frame.
        await Wait.NextFrame(stop);
    }

    private Task BuildLobby(ScreenArguments arguments, CancellationToken stop)
    {
        SignalBus.Get<QiroPassLobbyReturnSignal>().Invoke();
        OpenLobby(arguments);
        return Wait.NextFrame(stop);
    }

    // Whatever goes wrong behind it, the curtain opens again.
    private async Task BehindCurtain(Func<Task> change, CancellationToken stop)
    {
        IsCurtainClosing = true;
        await With.CurtainManager.CloseCurtain().Finished();
        stop.ThrowIfCancellationRequested();
        try
        {
            await change();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            CoreLogger.LogException(error, "level");
        }

        IsCurtainClosing = false;
        await With.CurtainManager.OpenCurtain().Finished();
        stop.ThrowIfCancellationRequested();
    }
}
