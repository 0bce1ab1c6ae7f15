/*
 * Queues the steps that the lobby plays after a level and keeps the input locked while they run.
 * The full and the limited sequence take the same path: BeforeSequenceStart locks the interface,
 * the steps go to the sequencer directly or through the batcher, and EndSequence adds the callback
 * that unlocks it. Leaving the lobby cancels the queue, and the cancelled callback unlocks the
 * interface too. Listen has to run first, since it connects both that cancelling and the flag that
 * stops a second greeting.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.NotifyReward;
using Oravine.Game.Home.Lobby.WelcomeBack;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Winning;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Shows the player who comes back from a level what it brought, and holds the lobby's input until then.</summary>
public sealed class LobbyReturnActions(
    IActionSequencerService sequencer, IActionBatcher batcher, IConfigDefaultsService configDefaults, IGoldenTileService goldenTiles,
    LobbyChainSteps features, Lazy<ILeagueGemReward> gemReward) : IListener
{
    private const int StepPriority = 40;

    /// <summary>
    /// Set by AppLoadedSignal, which the last step of Greet raises itself. If the chain is
    /// cancelled before that step, the next return queues the greeting again.
    /// </summary>
    private bool _isGreeted;

    private static UIContainer Root => UIContainer.Instance ?? throw new InvalidOperationException("The interface does not stand yet");

    private static LobbyScreen Lobby => (LobbyScreen)Root.ScreenManager.GetScreen(LobbyScreen.ScreenName)!;

    /// <summary>The play button goes its own way: it shows that there is something to come, and works at once when there is nothing.</summary>
    private bool CanSpeedUp => configDefaults.GetToggle("speed_up_lobby_animations", false);

    public static NotifySystemRewardCondition GetNotifySystemRewardConditionByGameState(GameState gameState) => gameState switch
    {
        GameState.NORMALSEQUENCE => NotifySystemRewardCondition.OnLevelWinNormalSequence,
        GameState.DAILYQUEST => NotifySystemRewardCondition.OnLevelWinDaily,
        _ => NotifySystemRewardCondition.NotInitialized,
    };

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<GameStateChangedSignal>(), OnGameStateChanged)
        .On<AppLoadedSignal>(() => _isGreeted = true);

    /// <summary>
    /// With the speed-up toggle off this is false even while the chain runs; the lock on the whole
    /// interface holds the input then.
    /// </summary>
    public bool ShouldInputBeBlocked() => CanSpeedUp && sequencer.IsActiveActionsInSequence(SequenceKind.Lobby);

    /// <summary>
    /// False only for win screen arguments whose action is something other than ReturnToLobby; null
    /// or another kind of arguments counts as a return to the lobby.
    /// </summary>
    public void PlayTheSequence(ScreenArguments arguments, GameState lastGameState) =>
        PlayTheSequenceInternal(arguments is not WinScreenArguments { WinScreenAction: not WinScreenAction.ReturnToLobby }, lastGameState);

    public void PlayTheSequenceAfterLuckyChain(GameState lastGameState) => PlayTheSequenceInternal(isReturnToLobby: true, lastGameState);

    /// <param name="isReturnToLobby">False when the win screen has led to the room.</param>
    public void PlayTheSequenceInternal(bool isReturnToLobby, GameState lastGameState)
    {
        var wasNormalLevel = lastGameState == GameState.NORMALSEQUENCE;
        BeforeSequenceStart();
        Add(new TutorialCheckerAction(StepPriority));
        Add(new GemClaimGameAction(StepPriority, gemReward.Value));
        Add(new GiveChestGameAction(StepPriority));
        BatchFlights();
        Add(new GoldTileProgressGameAction(StepPriority, isReturnToLobby, goldenTiles));
        batcher.BatchAction(new PlaceholderBadgeAndPopupGameAction(StepPriority));
        foreach (var badge in StepsAt(LobbyChainPlace.Badges))
            batcher.BatchAction(badge);
        batcher.Flush();

        AddSteps(LobbyChainPlace.SuperBooster);
        if (wasNormalLevel)
        {
            AddSteps(LobbyChainPlace.OlderSeasonPass);
            batcher.BatchAction(new QiroPassRewardAction(StepPriority, shouldBlockUI: false));
        }

        Add(new StuckAtOneLevelGameAction(StepPriority, GetNotifySystemRewardConditionByGameState(lastGameState)));
        // What the steps in between have granted flies as well.
        BatchFlights();
        batcher.Flush();

        if (!_isGreeted)
            Greet();
        AddSteps(LobbyChainPlace.PiggyBank);
        AddSteps(LobbyChainPlace.Community);
        AddSteps(LobbyChainPlace.LeagueIntroduction);
        // Smaller priorities come first, so the default of 9999 puts the release of the input
        // after the steps at 40. A configured value below 40 would unlock the lobby before them.
        EndSequence(configDefaults.GetClientDefault("lobby_return_sequence_complete_priority", 9999));
        AddSteps(LobbyChainPlace.InviteeWelcome);
        if (wasNormalLevel)
            AddSteps(LobbyChainPlace.InviteFriends);
        // Holds when the speed-up is off or nothing is active in the sequence. Otherwise the
        // button stays as BeforeSequenceStart left it, inactive until ReleaseInput.
        if (!ShouldInputBeBlocked())
            Lobby.ActivatePlayButton();
    }

    /// <summary>Only the gems, the chests, the flights and the golden tiles.</summary>
    public void PlayTheLimitedSequenceInternal(bool isReturnToLobby)
    {
        BeforeSequenceStart();
        Add(new GemClaimGameAction(StepPriority, gemReward.Value));
        Add(new GiveChestGameAction(StepPriority));
        Add(new GiveAllRewardGameAction(StepPriority, RequestFrom.ReturnToLobby));
        Add(new CollectAnimationGameAction(StepPriority));
        Add(new GoldTileProgressGameAction(StepPriority, isReturnToLobby, goldenTiles));
        // This end takes no configured value: the largest int keeps it behind any smaller
        // priority.
        EndSequence(int.MaxValue);
        AddSteps(LobbyChainPlace.InviteFriends);
        if (ShouldInputBeBlocked())
            Lobby.DeactivatePlayButton();
    }

    // The session has begun in a level, and this is its first look at the lobby.
    private void Greet()
    {
        Add(new DeeplinkGameAction(StepPriority));
        Add(new WelcomeBackGameAction(StepPriority));
        Add(new DailyRewardGameAction(StepPriority));
        Add(new RunCallbackGameAction(StepPriority, SignalBus.Get<AppLoadedSignal>().Invoke));
    }

    private void Add(IAction action) => sequencer.AddAction(SequenceKind.Lobby, action);

    private IEnumerable<IAction> StepsAt(LobbyChainPlace place) => features.At(place, StepPriority, RequestFrom.ReturnToLobby);

    private void AddSteps(LobbyChainPlace place)
    {
        foreach (var action in StepsAt(place))
            Add(action);
    }

    private void BatchFlights()
    {
        batcher.BatchAction(new GiveAllRewardGameAction(StepPriority, RequestFrom.ReturnToLobby));
        batcher.BatchAction(new CollectAnimationGameAction(StepPriority));
    }

    private void BeforeSequenceStart()
    {
        // Holds the quest open until ReleaseInput lifts the hold, so a new way out of the chain
        // must go through ReleaseInput as well.
        if (goldenTiles.IsActive())
            goldenTiles.PreventQuestFinish(true);
        Root.MakeUINotInteractable();
        if (!CanSpeedUp)
            return;
        Lobby.DeactivatePlayButton();
        // The whole interface is locked above, so the button must ignore its parent groups if it
        // is to work before the chain ends.
        Lobby.SetPlayButtonIgnoreParentGroups(true);
    }

    private void EndSequence(int priority)
    {
        // A chain that runs to its end releases the input and raises the signals. A cancelled one
        // only releases the input, so listeners hear of no completed return.
        var end = new RunCallbackGameAction(priority, OnSequenceCompleted);
        end.Cancelled += _ => ReleaseInput();
        Add(end);
    }

    private void OnSequenceCompleted()
    {
        // A game that ends in mid-flight lets the chain run out after the interface has gone.
        if (UIContainer.Instance == null)
            return;
        // The input comes back before the signals, so their handlers meet an interface that this
        // chain no longer locks.
        ReleaseInput();
        SignalBus.Get<ReturnToLobbyScreenSignal>().Invoke(Root.MenuManager.CurrentScreenIndex);
        SignalBus.Get<LobbyReturnActionsEndSignal>().Invoke();
    }

    private void ReleaseInput()
    {
        goldenTiles.PreventQuestFinish(false);
        Root.MakeUIInteractable();
        Lobby.ActivatePlayButton();
        Lobby.SetPlayButtonIgnoreParentGroups(false);
    }

    private void OnGameStateChanged(GameState from, GameState to)
    {
        // Going from LOBBY to NORMALSEQUENCE cancels what is queued, while coming back from
        // NORMALSEQUENCE to LOBBY leaves it alone. Cancelling the end callback is what gives the
        // input back here.
        if (from == GameState.LOBBY && to != GameState.LOBBY)
            sequencer.CancelActionsInSequence(SequenceKind.Lobby);
    }
}
