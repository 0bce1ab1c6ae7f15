using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Teams.Service;

/// <summary>The free lives that team mates give each other.</summary>
public interface ITeamsLivesService
{
    /// <summary>What it says may be another now.</summary>
    event Action? Changed;

    bool IsAvailable { get; }

    /// <summary>Given to the player and not yet taken, the newest first.</summary>
    IReadOnlyCollection<TeamLifeDonation> Donations { get; }

    /// <summary>How many of them there is room for now.</summary>
    int CollectableCount { get; }

    /// <summary>Takes the named donation, or as many as there is room for, and says how many lives that brought.</summary>
    int Collect(string? donationId, string source, string impressionSource);
}
