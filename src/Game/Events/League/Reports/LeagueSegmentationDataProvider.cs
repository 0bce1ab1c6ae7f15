using Oravine.Game.Base.Network.ClientConfiguration;

namespace Oravine.Game.Events.League.Reports;

/// <summary>Tells the backend whether the player has ever gone on into the rounds, for its choice of a configuration.</summary>
public sealed class LeagueSegmentationDataProvider : IProfileSegmentationDataProvider
{
    public void UpdateSegmentationObject(ProfileSegmentationData data) => data.HasEverBeenInQiroMasters = QiroMasterGeneralStats.IsInQiroMasterEver;
}
