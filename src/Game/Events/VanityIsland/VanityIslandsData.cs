using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.VanityIsland;

public sealed class VanityIslandsDataModel : DataModel
{
    /// <summary>By the id of the season.</summary>
    public Dictionary<string, VanityIslandDataModel> Islands = [];

    [RemoteDataIgnore] public bool HasVanityFtueBeenShown;
}

public sealed class VanityIslandDataModel
{
    /// <summary>When this may be forgotten, in milliseconds since 1970.</summary>
    public long ExpirationTime;

    public long Tokens;

    /// <summary>In the order in which they were built.</summary>
    public List<string> CompletedItems = [];
}

/// <summary>What the player has built on the island of each season.</summary>
public sealed class VanityIslandsData : BaseData<VanityIslandsDataModel, VanityIslandsData>;
