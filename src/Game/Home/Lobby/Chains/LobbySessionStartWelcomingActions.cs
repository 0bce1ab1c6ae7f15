using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.NotifyReward;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.WelcomeBack;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Opens the lobby of a new session and shows what has waited for the player.</summary>
public sealed class LobbySessionStartWelcomingActions(IActionSequencerService sequencer, LobbyChainSteps features, GreetingShade shade)
{
    private const int ChainPriority = 1000;
    private const int StepPriority = 10;

    public void StartWelcoming()
    {
        var chain = new PrioritisedActionSequence { Priority = ChainPriority };
        chain.AddAction(new RunCallbackGameAction(StepPriority, LockInput));
        chain.AddAction(new DeeplinkGameAction(StepPriority));
        foreach (var action in StepsAt(StepPriority, LobbyChainPlace.League, LobbyChainPlace.OlderSeasonPass))
            chain.AddAction(action);
        chain.AddAction(new CollectAnimationGameAction(StepPriority));
        chain.AddAction(new WelcomeBackGameAction(StepPriority));
        chain.AddAction(new DailyRewardGameAction(StepPriority));
        chain.AddAction(new StuckAtOneLevelGameAction(StepPriority, NotifySystemRewardCondition.SessionStart));
        sequencer.AddAction(SequenceKind.Lobby, chain);

        // These take turns with what others have queued, each in its class.
        foreach (var action in StepsAt(ChainPriority, LobbyChainPlace.PiggyBank, LobbyChainPlace.Community, LobbyChainPlace.LeagueIntroduction, LobbyChainPlace.SuperBooster))
            sequencer.AddAction(SequenceKind.Lobby, action);

        // After all that greets the player, whoever has queued it.
        var end = new RunCallbackGameAction(int.MaxValue, OnEndWelcoming) { Turn = Turn.Handover };
        end.Cancelled += _ => ReleaseInput();
        sequencer.AddAction(SequenceKind.Lobby, end);

        SignalBus.Get<WelcomeManagerStartSignal>().Invoke();
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen, new(PlayerData.Progress, PlayerData.Round));
        // Other greetings may come before the chain. None may open over a level that is chosen meanwhile.
        LockInput();
        shade.Show(() => end.IsCompleted || end.IsCancelled).Forget();
    }

    private IEnumerable<IAction> StepsAt(int priority, params LobbyChainPlace[] places) =>
        places.SelectMany(place => features.At(place, priority, RequestFrom.SessionStart));

    // A game that ends in mid-flight lets the chain run out after the interface has gone.
    private static void LockInput() => UIContainer.Instance?.MakeUINotInteractable();

    private static void ReleaseInput() => UIContainer.Instance?.MakeUIInteractable();

    private static void OnEndWelcoming()
    {
        ReleaseInput();
        SignalBus.Get<WelcomeManagerEndSignal>().Invoke();
    }
}
