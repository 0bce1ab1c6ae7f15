using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Events.League;

public sealed class QiroMasterConfigDataModel : DataModel
{
    public Dictionary<string, QiroBlock>? qiroBlocks;

    /// <summary>The blocks that everybody plays first.</summary>
    public List<string>? initialQiroBlockIds;

    public string? thisJourneyBlockId;
    public string? nextJourneyBlockId;

    // The block into which players of older builds are put.
    public int conversionRoomId = 80;
    public List<ContentChestBlock>? conversionJourneyBlocks;
    public int conversionCollectableId = 99999;
    public ChestInfo? conversionCollectableReward;

    public PopUpVisibilityConfigData popUpVisibilityConfigData = new();

    public bool TryGetQiroBlock(string? blockId, [NotNullWhen(true)] out QiroBlock? block)
    {
        block = blockId == null ? null : qiroBlocks?.GetValueOrDefault(blockId);
        return block != null;
    }
}

/// <summary>The blocks of which the league is made.</summary>
public sealed class QiroMasterConfigData : ConfigurationData<QiroMasterConfigDataModel, QiroMasterConfigData>
{
    // A league without blocks can't be played, so the built-in one stands in.
    protected override void Configure(string json) =>
        base.Configure(Json.Read<QiroMasterConfigDataModel>(json) is { qiroBlocks.Count: > 0 } ? json : GetInitialModel());
}

public sealed class QiroMasterRewardConfigDataModel : DataModel
{
    /// <summary>By rank, from 1; ranks without an entry get nothing.</summary>
    public Dictionary<int, GiftData> rewards = [];
}

/// <summary>What the places in the league bring.</summary>
public sealed class QiroMasterRewardConfigData : ConfigurationData<QiroMasterRewardConfigDataModel, QiroMasterRewardConfigData>;
