using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Play.GameLoop.Changers;

/// <summary>Changes from one frame to the next. Back in the lobby it lets a moment pass before anything opens.</summary>
public sealed class EnvironmentGameStateChangerImmediate(
    EnvironmentGameStateChangerParams with, GameState gameState, IConfigDefaultsService configDefaults, IContentBlockService contentBlocks)
    : EnvironmentGameStateChanger(with, gameState)
{
    public override Task EnterLevel(LevelEntranceDetails details)
    {
        LeaveScreens();
        MusicManager.Instance?.PauseLobbyMusic();
        LoadUIState();
        SignalBus.Get<EnterLevelCurtainShownSignal>().Invoke();
        Root.ScreenManager.CloseAllScreensNow();
        if (TryInitializeLevel(details))
            TryStartLevel(details);
        return Task.CompletedTask;
    }

    public override Task ReturnToLobby(ScreenArguments arguments, GameState lastGameState, LevelState levelState) => RunTransition(async stop =>
    {
        BeginReturn();
        contentBlocks.TryQuitEGT();
        OpenLobby(arguments);

        // A game that starts over waits no longer.
        using var softReload = new Subscriptions();
        var reloaded = new TaskCompletionSource();
        softReload.On<GameRestartSignal>(() => reloaded.TrySetResult());
        await Task.WhenAny(Rest(stop), reloaded.Task);
        stop.ThrowIfCancellationRequested();
        HandleBackToLobbyActions(arguments, lastGameState);
    });

    private async Task Rest(CancellationToken stop)
    {
        if (configDefaults.GetToggle("unload_unused_assets_on_lobby_return", false))
        {
            await Wait.NextFrame(stop);
            await UnusedAssets.Release();
        }

        await Wait.Seconds(configDefaults.GetClientDefault("lobby_return_promotion_show_delay", 0.4f), stop);
    }
}
