using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Events.League;

/// <summary>Keeps what is stored of the league in step with the player: the blocks at the start, and whether the player takes part.</summary>
internal sealed class LeagueUpkeep(QiroMasterRepository repository, IPlayerProgress player, QiroMasterController controller) : IListener
{
    public void Listen(Subscriptions signals) => signals
        .On<GameDataLoadedSignal>(SettleBlocks)
        .On<AppLoadedSignal>(SettleJoinState)
        .On<EnterEGTSignal>(OnEntered)
        .On<QuitEGTSignal>(OnQuit);

    private void SettleBlocks()
    {
        new TryConvertOldQiroMasterDataCommand(repository, player).Execute();
        if (repository.Model.previousAndCurrentBlocks.Count > 0)
            return;
        var config = repository.GetQiroMasterConfigModel();
        new InitializeQiroBlocksForNewUserCommand(repository, config, config.thisJourneyBlockId).Execute();
        repository.Save();
    }

    // The rounds may have begun or ended on another device.
    private void SettleJoinState()
    {
        var isMarked = repository.Model.qiroMasterJoinState == QiroMasterJoinState.Joined;
        if (controller.HasJoined() && !isMarked)
            controller.MarkJoined();
        else if (!controller.HasJoined() && isMarked)
            controller.ClearJoinedFlag();
    }

    private void OnEntered()
    {
        QiroMasterGeneralStats.OnPlayerEnteredQiroMaster();
        controller.MarkJoined();
        controller.UpdateNotifications();
    }

    // The next league invites the player anew.
    private void OnQuit()
    {
        controller.ClearJoinedFlag();
        repository.ResetPopUpShownCounts();
        controller.UpdateNotifications();
    }
}
