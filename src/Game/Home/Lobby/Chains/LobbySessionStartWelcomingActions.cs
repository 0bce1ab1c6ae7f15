using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.NotifyReward;
using Oravine.Game.Home.Lobby.WelcomeBack;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Opens the lobby of a new session and shows what has waited for the player.</summary>
public sealed class LobbySessionStartWelcomingActions(IActionSequencerService sequencer, EnvironmentManager environment)
{
    private const int ChainPriority = 1000;
    private const int StepPriority = 10;

    public void StartWelcoming()
    {
        var end = new RunCallbackGameAction(int.MaxValue, OnEndWelcoming);
        end.Cancelled += _ => ReleaseInput();

        var chain = new PrioritisedActionSequence { Priority = ChainPriority };
        chain.AddAction(new RunCallbackGameAction(StepPriority, LockInput));
        chain.AddAction(new DeeplinkGameAction(StepPriority));
        chain.AddAction(new CollectAnimationGameAction(StepPriority));
        chain.AddAction(new WelcomeBackGameAction(StepPriority));
        chain.AddAction(new DailyRewardGameAction(StepPriority));
        chain.AddAction(new StuckAtOneLevelGameAction(StepPriority, NotifySystemRewardCondition.SessionStart));
        chain.AddAction(end);
        sequencer.AddAction(SequenceKind.Lobby, chain);

        SignalBus.Get<WelcomeManagerStartSignal>().Invoke();
        environment.ReturnToLobbyNow();
    }

    private static void LockInput() => UIContainer.Instance!.MakeUINotInteractable();

    private static void ReleaseInput() => UIContainer.Instance!.MakeUIInteractable();

    private static void OnEndWelcoming()
    {
        ReleaseInput();
        SignalBus.Get<WelcomeManagerEndSignal>().Invoke();
    }
}
