using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.League.Popups;

/// <summary>The gem that a win has brought, with its chest.</summary>
public sealed class QiroMasterCollectableRewardPopUpData : DataModel
{
    public const int EMPTY_ID = -1;

    public CollectableProgressData collectableProgressData = new() { collectableId = EMPTY_ID };
    public ChestInfo? chestInfo;

    public bool ShouldShow() => collectableProgressData.collectableId != EMPTY_ID;

    public void SetCollectableToEmpty() => collectableProgressData = new() { collectableId = EMPTY_ID };
}

/// <summary>Keeps it from the win until it is granted.</summary>
public sealed class QiroMasterPendingGemData : BaseData<QiroMasterCollectableRewardPopUpData, QiroMasterPendingGemData>;
