using System.Text.Json;
using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.SeasonPass;

/// <summary>
/// The missions of a pass as the calendar writes them: the member "path" of its data. The game gets them numbered, and with
/// the points at which each begins and ends.
/// </summary>
/// <param name="Start">What lies on the path before the first point.</param>
/// <param name="Vault">Follows the ordinary missions.</param>
internal sealed record PassPath(int PointsPerWin, PassStep Start, PassStep[] Missions, PassStep[] Vault)
{
    public const string Member = "path";

    /// <summary>The vault's first mission.</summary>
    public int VaultIndex => Missions.Length + 1;

    public int VaultCoins => Vault.Sum(step => step.Coins);

    /// <summary>The points at which the last step ends.</summary>
    public int Length => Steps.Sum(step => step.Points);

    private PassStep[] Steps => [Start, .. Missions, .. Vault];

    public static PassPath Of(CalendarEntry entry) => Json.ReadStored<PassPath>(entry.Data[Member]!.ToJsonString());

    public static void Check(Member path)
    {
        path.AllowOnly("pointsPerWin", "start", "missions", "vault");
        path["pointsPerWin"].Whole(least: 1);
        CheckRewards(path["start"]);
        foreach (var list in new[] { path["missions"], path["vault"] }.Where(list => !list.Items().Any()))
            throw list.Fault("must hold a mission");
        foreach (var mission in path["missions"].Items())
        {
            mission["points"].Whole(least: 1);
            CheckRewards(mission);
        }

        foreach (var mission in path["vault"].Items())
        {
            mission.AllowOnly("points", "coins");
            mission["points"].Whole(least: 1);
            mission["coins"].Whole(least: 1);
        }
    }

    /// <summary>As the game reads them, each at its own index.</summary>
    public JsonNode Describe()
    {
        var end = 0;
        return Json.ToNode(Steps.Select((step, index) => new
        {
            missionIndex = index, startPoint = end, targetPoint = end += step.Points, isBonusVault = index >= VaultIndex, vaultPoints = step.Coins,
            freeRewards = step.Free, paidRewards = step.Paid,
        }).ToList())!;
    }

    /// <summary>The first mission whose end lies beyond so many points, or the last one.</summary>
    public int MissionAt(int points)
    {
        var index = 0;
        foreach (var step in Steps)
        {
            if (points < step.Points)
                return index;
            (points, index) = (points - step.Points, index + 1);
        }

        return index - 1;
    }

    // The game's path has a free reward at every ordinary mission.
    private static void CheckRewards(Member mission)
    {
        mission.AllowOnly("points", "free", "paid");
        if (!mission["free"].Items().Any())
            throw mission["free"].Fault("must hold a reward");
    }
}

/// <param name="Points">From the step's beginning to its end.</param>
/// <param name="Coins">What it puts into the vault.</param>
internal sealed record PassStep(int Points = 0, JsonElement? Free = null, JsonElement? Paid = null, int Coins = 0);
