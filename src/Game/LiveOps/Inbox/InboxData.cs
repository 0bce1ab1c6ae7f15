using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.LiveOps.Inbox;

public sealed class InboxDataModel : DataModel
{
    public int sessionStartShowCount;
    public int lobbyReturnShowCount;

    /// <summary>The block of the league to which the counts belong.</summary>
    public string lastShownBlockName = "";
}

/// <summary>How often the inbox opened by itself.</summary>
public sealed class InboxData : BaseData<InboxDataModel, InboxData>;
