using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Home.Consent;
using Oravine.Game.Home.Consent.NotifyReward;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.WelcomeBack;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Home.Lobby.Chains;

/// <summary>Opens the lobby of a new session and shows what has waited for the player. Until that is over, the lobby takes no taps.</summary>
public sealed class LobbySessionStartWelcomingActions(IActionSequencerService sequencer, LobbyChainSteps features, IConfigDefaultsService configDefaults)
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
        AddSteps(LobbyChainPlace.League, LobbyChainPlace.OlderSeasonPass);
        chain.AddAction(new CollectAnimationGameAction(StepPriority));
        chain.AddAction(new WelcomeBackGameAction(StepPriority));
        chain.AddAction(new DailyRewardGameAction(StepPriority));
        chain.AddAction(new StuckAtOneLevelGameAction(StepPriority, NotifySystemRewardCondition.SessionStart));
        AddSteps(LobbyChainPlace.PiggyBank, LobbyChainPlace.Community, LobbyChainPlace.LeagueIntroduction, LobbyChainPlace.SuperBooster);
        chain.AddAction(end);
        sequencer.AddAction(SequenceKind.Lobby, chain);

        SignalBus.Get<WelcomeManagerStartSignal>().Invoke();
        UIContainer.Instance!.ScreenManager.OpenScreen(MenuManager.LobbyScreen, new(PlayerData.Progress, PlayerData.Round));

        // What has a smaller priority comes before the chain, and none of it may open over a level that is chosen meanwhile.
        LockInput();

        void AddSteps(params LobbyChainPlace[] places)
        {
            foreach (var action in places.SelectMany(place => features.At(place, StepPriority, RequestFrom.SessionStart)))
                chain.AddAction(action);
        }
    }

    // A game that ends in mid-flight lets the chain run out after the interface has gone.
    private static void ReleaseInput()
    {
        UIContainer.Instance?.MakeUIInteractable();
        LobbyScreen.Current?.ActivatePlayButton();
    }

    private static void OnEndWelcoming()
    {
        ReleaseInput();
        SignalBus.Get<WelcomeManagerEndSignal>().Invoke();
    }

    private void LockInput()
    {
        UIContainer.Instance?.MakeUINotInteractable();
        if (configDefaults.GetToggle("speed_up_lobby_animations", false))
            LobbyScreen.Current?.DeactivatePlayButton();
    }
}
