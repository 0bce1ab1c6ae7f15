namespace Oravine.Game.Base.PlayerData;

/// <summary>The donated lives that wait for one player, and receipts for those that were taken.</summary>
public sealed class TeamsLivesBank
{
    public string? UserId { get; set; }

    /// <summary>When the player may next ask for lives, by the server's clock.</summary>
    public long NextRequestAt { get; set; }

    /// <summary>The newest first.</summary>
    public List<TeamLifeDonation> Donations { get; set; } = [];

    /// <summary>Taken, and not yet confirmed by the backend: until then its lists may still name them.</summary>
    public List<string> CollectedIds { get; set; } = [];

    /// <summary>Takes over what the backend says about a player.</summary>
    public void Apply(string userId, TeamLivesState state)
    {
        if (UserId != userId)
        {
            UserId = userId;
            CollectedIds.Clear();
        }

        NextRequestAt = state.NextRequestAt;
        Donations = [.. state.Donations
            .Where(donation => !string.IsNullOrEmpty(donation.Id) && !CollectedIds.Contains(donation.Id))
            .DistinctBy(donation => donation.Id)
            .OrderByDescending(donation => donation.CreatedAt)];
    }

    /// <summary>Takes as many lives as there is room for, or the one that is named, and says how many.</summary>
    public int Collect(string userId, int currentLives, int maxLives, bool unlimited, string? donationId = null)
    {
        if (userId != UserId || unlimited)
            return 0;

        var collected = 0;
        for (var i = 0; i < Donations.Count && collected < maxLives - currentLives;)
        {
            var id = Donations[i].Id!;
            if (donationId != null && id != donationId)
            {
                i++;
                continue;
            }

            Donations.RemoveAt(i);
            if (!CollectedIds.Contains(id))
            {
                CollectedIds.Add(id);
                collected++;
            }

            if (donationId != null)
                break;
        }

        return collected;
    }
}
