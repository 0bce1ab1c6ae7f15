using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.LiveOps.Inbox;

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
        if (qiroMasterBlockStatus.TryGetQiroMasterBlock(out var block))
            Change(counts => counts.lastShownBlockName = block);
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
    /// <summary>False until the league has named a block.</summary>
    bool TryGetQiroMasterBlock(out string block);
}

[RootInstaller]
public sealed class InboxInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<QiroInboxService>();
}
