/*
 * Keeps the order of the league's levels: groups played in turn, then an order that repeats.
 * Initialize takes both either as texts, which it parses, or as ready arrays, and replaces both
 * parts of the stored model together.
 */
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
public sealed class QiroMasterLevelOrderGroupsData : BaseData<QiroMasterLevelOrderGroupsDataModel, QiroMasterLevelOrderGroupsData>
{
    /// <summary>
    /// Group 3 is read from QiroMasterLevelOrderGroups/LevelOrderGroup_3.
    /// </summary>
    public static string GetInitialModelStringOfLevelOrder(int groupId) => InitialModels.Text($"QiroMasterLevelOrderGroups/LevelOrderGroup_{groupId}");

    public static string GetInitialModelStringOfLoopingLevelOrder() => InitialModels.Text("QiroMasterLevelOrderGroups/LoopingLevelOrderGroup");

    /// <summary>
    /// List order becomes play order. Both arguments are parsed before the model is touched, so an
    /// exception while parsing leaves the former orders in place.
    /// </summary>
    public static void Initialize(List<string> levelOrderGroupStrings, string loopingLevelOrderString) =>
        Initialize(levelOrderGroupStrings.ConvertAll(ReadOrder), ReadOrder(loopingLevelOrderString));

    public static void Initialize(List<UniqTileCountLevelModel[]> levelOrderGroups, UniqTileCountLevelModel[] loopingLevelOrder)
    {
        Model.levelOrders = levelOrderGroups;
        Set(ref Model.loopingLevelOrder, loopingLevelOrder);
    }

    private static UniqTileCountLevelModel[] ReadOrder(string json) => BaseData.Parse<UniqTileCountLevelModel[]>(json);
}
