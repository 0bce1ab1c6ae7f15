using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Teams.Service.Lives;

/// <summary>What the device keeps of team lives: the bank, and receipts for collected lives and paid rewards.</summary>
public interface ITeamsLivesWallet
{
    /// <summary>Teams are open to the player.</summary>
    bool IsEligible { get; }

    /// <summary>The lives that are missing; none while lives are limitless.</summary>
    int AvailableSpace { get; }

    int Capacity { get; }

    IReadOnlyList<TeamLifeDonation> Donations(string userId);

    long NextRequestAt(string userId);

    /// <summary>Stores the bank, pays each new reward, and says how many coins that were.</summary>
    int Apply(string userId, TeamLivesState state);

    int Collect(string userId, string? donationId);

    void SaveBalances();

    string[] CollectedIds(string userId);

    string[] RewardIds(string userId);

    /// <summary>Whether the backend's copy of the player's state holds these receipts, so that nothing is lost by acknowledging them.</summary>
    Task<bool> AreReceiptsPersistedAsync(string userId, string[] donations, string[] rewards, CancellationToken token);

    void Acknowledge(string userId, string[] donations, string[] rewards);
}
