using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Events.League.Commands;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.Events.League.Reports;
using Oravine.Game.Home.Lobby.Chains;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Events.League;

/// <summary>The league's share of a won level, and the gem that it leaves for the lobby.</summary>
public sealed class LeagueWins(
    QiroMasterService league, QiroMasterController controller, QiroMasterStatSender stats, IGiftManager gifts, Container services) : ILeagueLevelWins, ILeagueGemReward
{
    private QiroMasterCollectableRewardPopUpData Waiting => league.PlayerProgress.collectableRewardPopUpData;

    public void NoteGemReward()
    {
        // A round is no level of a block.
        if (controller.HasJoined() || !league.ShouldGiveGemReward(out var reward))
            return;

        // A player who has not seen the lobby since the last gem gets that one unseen.
        if (Waiting is { chestInfo.giftList: [var missed, ..] } && ShouldShow())
            gifts.ClaimGiftData(missed, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.GemReward));
        league.PlayerProgress.collectableRewardPopUpData = reward;
    }

    public void TryAddNewBlockToPreviousAndCurrentBlocks() => league.TryAddNewBlockToPreviousAndCurrentBlocks();

    public void OnLevelWin()
    {
        services.Create<SyncQiroMasterCollectibleCommand>().Execute();
        services.Create<QiroMasterLevelWinCommand>().Execute();
        services.Create<UpdateLeaderBoardsCommand>().Execute();
        controller.UpdateLeaderBoardWithoutWaitingResponse();
        if (controller.HasJoined())
            league.PlayerProgress.AddCrownQue(1);
    }

    public bool ShouldShow() => Waiting.ShouldShow();

    public ScreenArguments CreatePopUpArguments(Action onComplete) =>
        new QiroMasterCollectableRewardPopUpArguments(Waiting.collectableProgressData, Waiting.chestInfo, onComplete);

    public void SendGemCompletedStat()
    {
        stats.SendGemCompletedStat();
        LiveEventAnalyticsService.Instance.SendGemCompletedStat();
    }
}

/// <summary>Shows a gem whose win screen was the last thing that the former session saw.</summary>
internal sealed class WaitingGemStep(Lazy<ILeagueGemReward> reward) : ILobbyChainStep
{
    public LobbyChainPlace Place => LobbyChainPlace.League;

    public IAction CreateAction(int priority, RequestFrom requestFrom) => new GemClaimGameAction(priority, reward.Value);
}
