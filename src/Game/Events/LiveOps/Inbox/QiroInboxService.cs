using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;

namespace Oravine.Game.Events.LiveOps.Inbox;

/// <summary>The game's news page. It has no address yet and is therefore never active; it only counts how often it would show.</summary>
public sealed class QiroInboxService(
    ISaveLoadData<InboxConfigDataModel> inboxConfigLoadData, ISaveLoadData<InboxDataModel> inboxLoadData, IQiroMasterBlockStatus qiroMasterBlockStatus)
{
    public InboxConfigDataModel ConfigModel => inboxConfigLoadData.Load();

    public InboxDataModel Model => inboxLoadData.Load();

    public bool IsActive() => false;

    public bool TryGetWebpageUrl(out string url)
    {
        url = "";
        return false;
    }

    public bool ShouldShowAtSessionStart() => Model.sessionStartShowCount < ConfigModel.showAtSessionStartCount;

    public bool ShouldShowAtLobbyReturn() => Model.lobbyReturnShowCount < ConfigModel.showAtLobbyReturnCount;

    public void MarkShowAtSessionStart() => Change(counts => counts.sessionStartShowCount++);

    public void MarkShowAtLobbyReturn() => Change(counts => counts.lobbyReturnShowCount++);

    public void ClearPreviousShows() => Change(counts => counts.sessionStartShowCount = counts.lobbyReturnShowCount = 0);

    public void MarkCurrentBlockShown()
    {
        if (qiroMasterBlockStatus.TryGetQiroMasterBlock(out var state))
            Change(counts => counts.lastShownBlockName = state.QiroBlock!);
    }

    private void Change(Action<InboxDataModel> change)
    {
        var counts = Model;
        change(counts);
        inboxLoadData.Save(counts);
    }
}

/// <summary>Tells in which block of the league the player is.</summary>
public interface IQiroMasterBlockStatus
{
    /// <summary>False without a league, or before it has named a block.</summary>
    bool TryGetQiroMasterBlock(out QiroMasterState state);
}

/// <inheritdoc cref="IQiroMasterBlockStatus"/>
public sealed class InboxQiroMasterBlockStatus(Lazy<IQiroMasterController[]> leagues) : IQiroMasterBlockStatus
{
    public bool TryGetQiroMasterBlock(out QiroMasterState state)
    {
        state = leagues.Value is [var league, ..] ? league.State : new();
        return !string.IsNullOrEmpty(state.QiroBlock);
    }
}

[RootInstaller]
public sealed class InboxInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<InboxQiroMasterBlockStatus>().AsInterfaces();
        bind.Single<QiroInboxService>();
    }
}
