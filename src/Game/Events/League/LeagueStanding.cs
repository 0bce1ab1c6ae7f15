using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League.Popups;
using Oravine.Game.LiveOps.Inbox;

namespace Oravine.Game.Events.League;

/// <summary>How long the league still runs.</summary>
public interface IQiroMasterExpireTime
{
    long SecondsLeft { get; }
}

/// <inheritdoc/>
public sealed class QiroMasterExpireTime(Lazy<QiroMasterController> controller) : IQiroMasterExpireTime
{
    public long SecondsLeft => controller.Value.State.SecondsLeft;
}

public interface IQiroMasterJoinedStateChecker
{
    QiroMasterJoinState GetState();
}

/// <summary>A league that runs counts before what is stored.</summary>
public sealed class QiroMasterJoinedStateChecker(QiroMasterRepository repository, Lazy<QiroMasterController> controller) : IQiroMasterJoinedStateChecker
{
    public QiroMasterJoinState GetState() => controller.Value.State.HasJoined() ? QiroMasterJoinState.Joined : repository.Model.qiroMasterJoinState;
}

/// <summary>Whether the league's pop-ups may still show by themselves.</summary>
public interface IPopUpVisibility
{
    bool ShouldShowAtLobbyReturn();

    bool ShouldShowAtSessionStart();

    void MarkShowedAtLobbyReturn();

    void MarkShowedAtSessionStart();
}

/// <inheritdoc/>
public sealed class QiroMasterPopUpVisibility(QiroMasterRepository repository) : IPopUpVisibility
{
    private PopUpVisibilityData Shown => repository.Model.popUpVisibilityData;

    private PopUpVisibilityConfigData Allowed => repository.GetQiroMasterConfigModel().popUpVisibilityConfigData;

    public bool ShouldShowAtLobbyReturn() => Shown.currentShownCountAtLobbyReturn < Allowed.nTimesShowAtLobbyReturnPerEvent;

    public bool ShouldShowAtSessionStart() => Shown.currentShownCountAtSessionStart < Allowed.nTimesShowAtSessionStartPerEvent;

    public void MarkShowedAtLobbyReturn() => repository.Change(model => model.popUpVisibilityData.currentShownCountAtLobbyReturn++);

    public void MarkShowedAtSessionStart() => repository.Change(model => model.popUpVisibilityData.currentShownCountAtSessionStart++);
}

/// <summary>What a win has brought and the lobby has not shown yet.</summary>
public sealed class QiroMasterPlayerProgress
{
    private int _crowns;

    /// <summary>A gem that waits for the lobby. It is stored until it is granted, so that no kill loses it.</summary>
    public QiroMasterCollectableRewardPopUpData collectableRewardPopUpData
    {
        get => QiroMasterPendingGemData.Instance.model;
        set
        {
            QiroMasterPendingGemData.Instance.model = value;
            QiroMasterPendingGemData.SaveData();
        }
    }

    public void AddCrownQue(int count) => _crowns += count;

    public void ResetCrownQue() => _crowns = 0;

    public int GetCrownQue() => _crowns;
}

/// <summary>Tells the rest of the game where the player stands.</summary>
public sealed class LeagueStanding(Lazy<QiroMasterController> controller, Lazy<QiroMasterService> service) : ILeagueStanding, IQiroMasterBlockStatus
{
    public bool HasJoined => controller.Value.HasJoined();

    public bool HasLeagueEconomy => service.Value.GetQiroMasterJoinState() == QiroMasterJoinState.Joined;

    public bool IsInWorldLeaderboard => controller.Value.LeaderboardState.TryGetPlayerInWorld(out _);

    public string? CurrentBlockId => service.Value.GetCurrentQiroBlock()?.uniqueId;

    public bool TryGetQiroMasterBlock(out string block) => (block = controller.Value.State.QiroBlock).Length > 0;
}
