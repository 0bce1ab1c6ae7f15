using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Teams.Service;

/// <summary>What is saved of the player's team; all is empty without one.</summary>
public sealed class TeamsBalanceData
{
    public string? TeamId { get; set; }

    public string? TeamName { get; set; }

    public string? TeamBadge { get; set; }
}

/// <summary>The last known team, for screens that open before the membership is loaded.</summary>
public sealed class TeamsDataModel(IDataModelDirtyObserver dirtyObserver, IFileSystem fileSystem, ILogger logger)
    : DataModel<TeamsBalanceData>(dirtyObserver, fileSystem, logger, "TeamsBalance")
{
    public void SetTeamData(string? teamId, string? teamName, string? teamBadge)
    {
        if (Data == null || (Data.TeamId, Data.TeamName, Data.TeamBadge) == (teamId, teamName, teamBadge))
            return;

        (Data.TeamId, Data.TeamName, Data.TeamBadge) = (teamId, teamName, teamBadge);
        Save();
    }

    public void ClearTeamData() => SetTeamData(null, null, null);

    public string? GetTeamId() => Data?.TeamId;

    public bool HasTeam() => !string.IsNullOrEmpty(GetTeamId());
}
