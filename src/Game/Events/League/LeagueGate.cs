using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Events.League;

/// <summary>The way from the last level into the rounds. Whoever asks for the league by <see cref="EnterQiroMasterFlowSignal"/> stands before the gate first.</summary>
internal sealed class LeagueGate(QiroMasterController controller, IContentBlockService contentBlocks, IOfflineService offline, Container services) : IListener
{
    private static ScreenManager Screens => UIContainer.Instance!.ScreenManager;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<EnterQiroMasterFlowSignal>(), OnStep);

    private void OnStep(EnterQiroMastersFlowStep step)
    {
        if (step != EnterQiroMastersFlowStep.LobbyButtonClicked || controller.GetLobbyButtonState() != LobbyButtonState.JoinMaster)
            return;

        // Offline the rounds say why they can't begin.
        if (offline is { IsEnable: true, IsOffline: true })
            contentBlocks.EnterEGT();
        else
            Screens.OpenScreen(QiroMasterEnterPopup.Name, new(Enter));
    }

    private void Enter()
    {
        if (!contentBlocks.IsEligibleToEnterEGT)
        {
            // New levels have come while the gate stood open.
            Screens.CloseScreen(QiroMasterEnterPopup.Name);
            return;
        }

        var hasBeenThere = QiroMasterGeneralStats.IsInQiroMasterEver;
        contentBlocks.EnterEGT();
        SignalBus.Get<EnterQiroMastersSignal>().Invoke(contentBlocks.IsAlreadyEnteredEGT);
        if (!contentBlocks.IsAlreadyEnteredEGT)
        {
            // The connection was lost before the open gate.
            Screens.CloseScreen(QiroMasterEnterPopup.Name);
            return;
        }

        SignalBus.Get<EnterQiroMasterFlowSignal>().Invoke(hasBeenThere ? EnterQiroMastersFlowStep.ReJoined : EnterQiroMastersFlowStep.Joined);
        SignalBus.Get<QiroMasterEnterAnimationStartSignal>().Invoke();

        // The place that the lobby shows from now on is the one that the leaderboard will.
        services.Create<UpdateLeaderBoardsCommand>().Execute();
    }
}
