using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Levels.ContentBlocks;

public sealed class ContentBlocksDataModel : DataModel
{
    /// <summary>The packs whose reward the player has claimed, by their names.</summary>
    public HashSet<string> claimed = [];

    /// <summary>The packs whose reward the player was told of.</summary>
    public HashSet<string> announced = [];

    public bool hasUnseenNotification;
}

/// <summary>What the player has got for which packs.</summary>
public sealed class ContentBlocksData : BaseData<ContentBlocksDataModel, ContentBlocksData>
{
    public static bool HasUnseenNotification { get => Model.hasUnseenNotification; set => Set(ref Model.hasUnseenNotification, value); }

    public static bool IsClaimed(string pack) => Model.claimed.Contains(pack);

    /// <summary>Gives the coins for a pack. A second time there are none.</summary>
    public static void Claim(ContentPack pack)
    {
        if (!Model.claimed.Add(pack.Name))
            return;
        SaveData();
        PlayerData.AddToCoinQueue(pack.Coins);
    }

    /// <summary>Remembers that there is something to claim; only the first time is news.</summary>
    public static bool Announce(string pack)
    {
        if (!Model.announced.Add(pack))
            return false;
        Model.hasUnseenNotification = true;
        SaveData();
        return true;
    }
}
