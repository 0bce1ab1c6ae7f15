using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Lobby;

public sealed class WelcomeBackConfigDataModel : DataModel
{
    public bool isActive;

    /// <summary>Twenty days.</summary>
    public int churnedForNMinutes = 28800;

    public List<GiftData> giftDataList = [];
}

/// <summary>Gifts for players who were away for long.</summary>
public sealed class WelcomeBackConfigData : ConfigurationData<WelcomeBackConfigDataModel, WelcomeBackConfigData>;

public sealed class WelcomeBackDataModel : DataModel
{
    /// <summary>By the server's clock.</summary>
    public DateTime lastLocalSessionDateTime;
}

/// <summary>When the player was last in the lobby.</summary>
public sealed class WelcomeBackData : CloudSavedData<WelcomeBackDataModel, WelcomeBackData>;
