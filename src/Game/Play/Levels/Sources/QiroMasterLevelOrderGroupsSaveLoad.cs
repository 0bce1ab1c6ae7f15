using Oravine.Game.Events.League;

namespace Oravine.Game.Play.Levels.Sources;

/// <summary>Reads the orders in which the league's rounds play the boards.</summary>
public sealed class QiroMasterLevelOrderGroupsSaveLoad
{
    public QiroMasterLevelOrderGroupsDataModel Load() => QiroMasterLevelOrderGroupsData.Instance.model;
}
