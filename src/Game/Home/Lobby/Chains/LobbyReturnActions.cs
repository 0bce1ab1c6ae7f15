using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.NotifyReward;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Shows the player who comes back from a level what it brought, and holds the lobby's input until then.</summary>
public sealed class LobbyReturnActions(IActionSequencerService sequencer, IActionBatcher batcher, IConfigDefaultsService configDefaults) : IService
{
    private const int StepPriority = 40;

    private readonly Subscriptions _subscriptions = new();
    private GameState? _returnsFrom;

    private static UIContainer Root => UIContainer.Instance ?? throw new InvalidOperationException("The interface does not stand yet");

    private static PlayButton PlayButton => ((LobbyScreenLifeSystem)Root.ScreenManager.GetScreen(MenuManager.LobbyScreen)!).PlayButton;

    /// <summary>The play button works while rewards fly, as long as nothing waits that the player must see.</summary>
    private bool CanSpeedUp => configDefaults.GetToggle("speed_up_lobby_animations", false);

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<GameStateChangedSignal>(), OnGameStateChanged);
        _subscriptions.On(SignalBus.Get<SequenceKindChangedSignal>(), OnSequenceKindChanged);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Dispose();
        return Task.CompletedTask;
    }

    public bool ShouldInputBeBlocked() => CanSpeedUp && sequencer.IsActiveActionsInSequence(SequenceKind.Lobby);

    public void PlayTheSequence(GameState lastGameState)
    {
        BeforeSequenceStart();
        Add(new GiveChestGameAction(StepPriority));
        batcher.BatchAction(new CollectAnimationGameAction(StepPriority));
        batcher.BatchAction(new PlaceholderBadgeAndPopupGameAction(StepPriority));
        batcher.Flush();
        Add(new StuckAtOneLevelGameAction(StepPriority, lastGameState switch
        {
            GameState.NORMALSEQUENCE => NotifySystemRewardCondition.OnLevelWinNormalSequence,
            GameState.DAILYQUEST => NotifySystemRewardCondition.OnLevelWinDaily,
            _ => NotifySystemRewardCondition.NotInitialized,
        }));

        // What the steps in between have granted flies as well.
        if (lastGameState == GameState.NORMALSEQUENCE)
            batcher.BatchAction(new QiroPassRewardAction(StepPriority, shouldBlockUI: false));
        batcher.BatchAction(new CollectAnimationGameAction(StepPriority));
        batcher.Flush();
        EndSequence(configDefaults.GetClientDefault("lobby_return_sequence_complete_priority", 9999));
    }

    /// <summary>Only the chests and the flights.</summary>
    public void PlayTheLimitedSequence()
    {
        BeforeSequenceStart();
        Add(new GiveChestGameAction(StepPriority));
        Add(new CollectAnimationGameAction(StepPriority));
        EndSequence(int.MaxValue);
    }

    private void Add(IAction action) => sequencer.AddAction(SequenceKind.Lobby, action);

    private void BeforeSequenceStart()
    {
        Root.MakeUINotInteractable();
        if (CanSpeedUp)
            PlayButton.Button.IgnoresParentGroups = true;
    }

    private void EndSequence(int priority)
    {
        var end = new RunCallbackGameAction(priority, OnSequenceCompleted);
        end.Cancelled += _ => ReleaseInput();
        Add(end);
        PlayButton.Button.Interactable = !ShouldInputBeBlocked();
    }

    private static void OnSequenceCompleted()
    {
        ReleaseInput();
        SignalBus.Get<LobbyReturnActionsEndSignal>().Invoke();
    }

    private static void ReleaseInput()
    {
        Root.MakeUIInteractable();
        (PlayButton.Button.Interactable, PlayButton.Button.IgnoresParentGroups) = (true, false);
    }

    private void OnGameStateChanged(GameState from, GameState to)
    {
        if (from == GameState.LOBBY && to != GameState.LOBBY)
            sequencer.CancelActionsInSequence(SequenceKind.Lobby);
        _returnsFrom = to == GameState.LOBBY && from is GameState.NORMALSEQUENCE or GameState.DAILYQUEST ? from : null;
    }

    // The lobby's queue gets its turn when the lobby's screens stand.
    private void OnSequenceKindChanged(SequenceKind kind)
    {
        if (kind != SequenceKind.Lobby || _returnsFrom is not { } lastGameState)
            return;
        _returnsFrom = null;
        PlayTheSequence(lastGameState);
    }
}
