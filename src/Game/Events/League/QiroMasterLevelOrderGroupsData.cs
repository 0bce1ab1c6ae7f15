using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League;

public sealed class QiroMasterLevelOrderGroupsDataModel : DataModel
{
    /// <summary>The groups are played one after another.</summary>
    public List<UniqTileCountLevelModel[]> levelOrders = [];

    /// <summary>What is played beyond them, over and over.</summary>
    public UniqTileCountLevelModel[] loopingLevelOrder = [];
}

/// <summary>The levels of the league in their order.</summary>
public sealed class QiroMasterLevelOrderGroupsData : BaseData<QiroMasterLevelOrderGroupsDataModel, QiroMasterLevelOrderGroupsData>;
