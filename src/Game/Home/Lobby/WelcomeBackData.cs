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

    /// <summary>The last visit that lay ahead of the next one. One of the two clocks was wrong.</summary>
    [RemoteDataIgnore] public DateTime laterVisitDateTime;

    /// <summary>When the player last got the gift, by the same clock.</summary>
    [RemoteDataIgnore] public DateTime lastGiftDateTime;

    /// <summary>The gift for the next long absence was taken while the clock was ahead.</summary>
    [RemoteDataIgnore] public bool hasTakenNextGift;
}

/// <summary>When the player was last in the lobby.</summary>
public sealed class WelcomeBackData : CloudSavedData<WelcomeBackDataModel, WelcomeBackData>
{
    /// <summary>Null for a player who never was there. "Never" comes back from the backend as the beginning of 1970, which is no long absence.</summary>
    public static DateTime? LastLobbyVisit => Model.lastLocalSessionDateTime > DateTime.UnixEpoch ? Model.lastLocalSessionDateTime : null;
}
