using System.Text.Json.Nodes;
using Oravine.Backend.Content;
using Oravine.Backend.LiveOps;

namespace Oravine.Backend.Tracks;

/// <summary>A track as the calendar writes it: the member "track" of its data. The game gets its missions numbered, and with the points at which each begins and ends.</summary>
/// <param name="Lives">So many levels may be lost before the player falls to the last checkpoint; 0 when a loss costs nothing.</param>
internal sealed record TrackRules(TrackMission[] Missions, int PointsPerWin = 1, int Lives = 0)
{
    public const string Member = "track";

    public int Length => Missions.Sum(mission => mission.Points);

    public static TrackRules Of(CalendarEntry entry) => Json.ReadStored<TrackRules>(entry.Data[Member]!.ToJsonString());

    public static void Check(Member track)
    {
        track.AllowOnly("missions", "pointsPerWin", "lives");
        track["pointsPerWin"].IfPresent?.Whole(least: 1);
        track["lives"].IfPresent?.Whole(most: 9);
        if (!track["missions"].Items().Any())
            throw track["missions"].Fault("must hold a mission");
        foreach (var mission in track["missions"].Items())
        {
            mission.AllowOnly("points", "checkpoint", "container", "rewards");
            mission["points"].Whole(least: 1);
            mission["checkpoint"].IfPresent?.Flag();
            mission["container"].IfPresent?.Text();
            foreach (var reward in mission["rewards"].Items())
            {
                // A held chest's contents would have to be a reward of their own.
                if (reward["type"].Text() == "chest")
                    throw reward["type"].Fault("can't be a chest");
                reward["amount"].Whole(least: 1);
            }
        }
    }

    /// <summary>The first mission whose end lies beyond so many points, or the last one.</summary>
    public int MissionAt(int points) => Enumerable.Range(0, Missions.Length - 1).FirstOrDefault(mission => points < EndOf(mission), Missions.Length - 1);

    public int StartOf(int mission) => Missions[..mission].Sum(each => each.Points);

    public int EndOf(int mission) => StartOf(mission + 1);

    /// <summary>Where a fall from a mission ends.</summary>
    public int CheckpointBelow(int mission) => StartOf(Math.Max(0, Array.FindLastIndex(Missions, mission, each => each.Checkpoint)));

    public JsonNode Describe() => Json.ToNode(new
    {
        missions = Missions.Select((mission, index) => new
        {
            missionIndex = index, startPoint = StartOf(index), targetPoint = EndOf(index), isCheckpoint = mission.Checkpoint, containerUniqueId = mission.Container,
            rewardsV2 = mission.Rewards,
        }),
        extension = new { maxLife = Lives },
    })!;
}

/// <param name="Points">From the mission's beginning to its end.</param>
/// <param name="Container">What the prize is kept in, if it isn't shown itself.</param>
internal sealed record TrackMission(int Points, JsonObject[]? Rewards = null, bool Checkpoint = false, string? Container = null);

/// <summary>How far a player has come.</summary>
/// <param name="Paid">The missions that were ever completed. Each pays once, also when it is climbed again.</param>
internal sealed record TrackWalk(int Points, int Lives, int Paid = 0)
{
    public const string Member = "walk";

    public static TrackWalk Of(PlayerEvent track) =>
        track.Own[Member] is { } walk ? Json.ReadStored<TrackWalk>(walk.ToJsonString()) : new(0, TrackRules.Of(track.Entry).Lives);

    /// <summary>Whoever reaches a checkpoint gets all lives back.</summary>
    public TrackWalk Win(TrackRules rules)
    {
        var points = Math.Min(Points + rules.PointsPerWin, rules.Length);
        var (from, to) = (rules.MissionAt(Points), rules.MissionAt(points));
        var lands = Enumerable.Range(from + 1, to - from).Any(mission => rules.Missions[mission].Checkpoint);
        var completed = points == rules.Length ? rules.Missions.Length : to;
        return new(points, lands ? rules.Lives : Lives, Math.Max(Paid, completed));
    }

    /// <summary>With the last life the player falls to the checkpoint, and gets all lives back.</summary>
    public TrackWalk Lose(TrackRules rules) => rules.Lives == 0 || Points == rules.Length ? this
        : Lives > 1 ? this with { Lives = Lives - 1 }
        : this with { Lives = rules.Lives, Points = rules.CheckpointBelow(rules.MissionAt(Points)) };
}
