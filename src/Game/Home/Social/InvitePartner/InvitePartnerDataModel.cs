using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social.InvitePartner;

public sealed class InvitePartnerData
{
    /// <summary>The event that the rest belongs to.</summary>
    public string RegisteredEventId = "";

    public bool IsEventCompletedSend;
    public List<string> SeenPartnerIds = [];
    public List<string> RemovedPartnerIds = [];
}

/// <summary>Remembers what the player has seen of the running event.</summary>
public sealed class InvitePartnerDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger, string clientDomain)
    : DataModel<InvitePartnerData>(dirtyObserver, fileSystem, logger, clientDomain)
{
    public string RegisteredEventId
    {
        get => Data.RegisteredEventId;
        set
        {
            Data.RegisteredEventId = value;
            Save();
        }
    }

    /// <summary>The game has told that the event is completed.</summary>
    public bool IsEventCompletedSend
    {
        get => Data.IsEventCompletedSend;
        set
        {
            Data.IsEventCompletedSend = value;
            Save();
        }
    }

    public bool IsPartnerSeen(string? groupId) => Data.SeenPartnerIds.Contains(groupId ?? "");

    public bool IsRemovedPartnerSeen(string? groupId) => Data.RemovedPartnerIds.Contains(groupId ?? "");

    public void AddSeenPartnerId(string? partnerId) => Add(Data.SeenPartnerIds, partnerId ?? "");

    public void AddRemovedPartnerId(string? partnerId) => Add(Data.RemovedPartnerIds, partnerId ?? "");

    public void Reset()
    {
        (Data.RegisteredEventId, Data.IsEventCompletedSend, Data.SeenPartnerIds, Data.RemovedPartnerIds) = ("", false, [], []);
        Save();
    }

    private void Add(List<string> ids, string id)
    {
        if (ids.Contains(id))
            return;
        ids.Add(id);
        Save();
    }
}
