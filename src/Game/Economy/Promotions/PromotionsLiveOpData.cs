using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Economy.Promotions;

public sealed class PromotionsLiveOpDataModel : DataModel
{
    public Dictionary<string, PromotionLiveOpModelData> PromotionsData = [];
}

public sealed class PromotionLiveOpModelData
{
    /// <summary>The purchases by offer.</summary>
    public Dictionary<string, int> OfferPurchaseCounter = [];

    /// <summary>The offers among them that have opened a lane for money.</summary>
    public HashSet<string> PaidLanes = [];

    /// <summary>When this may be forgotten, in milliseconds of the server's clock.</summary>
    public long Ttl;

    /// <summary>The player has seen the promotion.</summary>
    [RemoteDataIgnore] public bool HasTriggered;

    [RemoteDataIgnore] public int SeenCompletedMissionsCount;
}

/// <summary>What the player has bought of which promotion.</summary>
public sealed class PromotionsLiveOpData : BaseData<PromotionsLiveOpDataModel, PromotionsLiveOpData>;
