using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.LiveOps.Inbox;

public sealed class InboxConfigDataModel : DataModel
{
    public bool enabled;
    public int showAtSessionStartCount;
    public int showAtLobbyReturnCount;
    public int firstLevelToShow;
}

/// <summary>How often the inbox may open by itself.</summary>
public sealed class InboxConfigData : ConfigurationData<InboxConfigDataModel, InboxConfigData>;
