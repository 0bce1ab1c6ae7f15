using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels.Analytics;
using Oravine.Game.Play.Levels.Requests;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>The way from a play button to the pop-up before the level: the player needs a life, and the level its boards.</summary>
public sealed class InLobbyPlayCommand(GameState willOpenGameState) : ICommand
{
    private readonly Container _services = QiroApplication.RootContainer;

    public void Execute() => StartGameWithoutPreBooster().Forget();

    private async Task StartGameWithoutPreBooster()
    {
        // A chest or pack is about to come up, and the player will press again after it.
        if (_services.Resolve<IGenericRewardsDataFlowHandler>().IsOpening || !LivesGate.IsOpen("level_start", onLivesGained: Execute))
            return;

        var button = Button.Answering;
        new BoosterUnlockCommand().ExecuteAsync().Forget();
        var isLoaded = await HasBoards();
        _services.Resolve<LevelMetricsService>().SendLevelClick(isLoaded, _services.Resolve<IPlayerState>().IsInEgt);
        if (!isLoaded)
        {
            if (_services.Resolve<IOfflineService>().IsOffline)
                SignalBus.Get<ShowOfflineFloatingMessageSignal>().Invoke(FloatingMessageType.InsufficientCachedLevels);
            return;
        }

        await CheckInternetWithRaceCommand.CreateAsyncTask();

        // What opens is still the answer to the click, however long the boards have taken.
        if (button == null)
            Show();
        else
            button.Answer(Show);

        void Show() => _services.Resolve<ShowPreLevelPopupCommand>().ExecuteAsync(
            willOpenGameState, ButtonLocation.Other, isFromContinue: false, _services.Resolve<IGameStateManager>().GameState).Forget();
    }

    // The boards may have to be fetched, and nothing that greets the player comes up meanwhile.
    private async Task<bool> HasBoards()
    {
        var sequencer = _services.Resolve<IActionSequencerService>();
        sequencer.Pause(this);
        try
        {
            return await _services.Resolve<AttemptBoardsCheck>().EnsureAttemptBoardsExist(willOpenGameState, Execute);
        }
        finally
        {
            sequencer.Resume(this);
        }
    }
}
