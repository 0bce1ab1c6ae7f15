using System.Text.Json.Nodes;
using Oravine.Backend.Accounts;
using Oravine.Backend.LiveOps;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Tournaments;

/// <summary>An event and its table as the game reads them.</summary>
internal sealed class ContestViews(Contests contests, PlayerProfiles profiles, Stamps stamps, TimeProvider time) : IService
{
    public static object? StreakOf(PlayerEvent contest)
    {
        var entry = Entry.Of(contest);
        return TournamentRules.Of(contest.Entry).Multipliers is not { } multipliers ? null : new
        {
            state = new { eventId = contest.Id, missionIndex = entry.Streak, currentAmount = entry.Streak, metaData = new { lastTimeUpdate = entry.StreakStamp } },
            config = new { missions = multipliers.Select((each, index) => new { missionIndex = index, pointsMultiplier = each, startPoint = index, targetPoint = index + 1 }) },
        };
    }

    public void Complete(PlayerEvent contest, JsonObject data)
    {
        var rules = TournamentRules.Of(contest.Entry);
        data.Remove("rules");
        data.Remove(Entry.Member);
        var settings = data["settings"] ??= new JsonObject();
        settings["schedulerEndDate"] = contest.Run.End.ToUnixTimeMilliseconds();
        if (rules.PayTable != null)
            settings["clientPayTable"] = Json.ToNode(new { attemptWin = rules.PayTable.Select((earn, index) => new { value = index + 1, earn }) });
        if (contest.ActivatedAt == null)
            return;

        var end = contests.EndOf(contest);
        data["endDate"] = end;
        if (time.NowMs() >= end && contest.Entry.Type != TournamentRules.StreakQuest)
            data["status"] = "COMPENSATION_PERIOD";
        var leaderboard = new
        {
            hUserId = AccountStore.HashOf(contest.PlayerId), eventState = TableOf(contest), roundsConfig = rules.Rounds,
            settings = new { leaderboardThresholdPoints = rules.Threshold, levelsToShowBadge = 3 },
        };
        data["state"] = Json.ToNode(new { leaderboardStateAndConfig = new { status = data["status"]!.ToString(), data = leaderboard }, streakStateAndConfig = StreakOf(contest) });
    }

    public object TableOf(PlayerEvent contest)
    {
        var (entry, rules, standings) = (Entry.Of(contest), TournamentRules.Of(contest.Entry), contests.StandingsOf(contest));
        var seats = standings?.Seats ?? [new(AccountStore.HashOf(contest.PlayerId), entry.Points, 0)];
        var status = standings == null ? entry.IsEnrolled ? "before-lb" : "pre-enroll" : standings.IsFinal ? "completed" : "started";
        var isPath = contest.Entry.Type == TournamentRules.StreakQuest;
        var states = seats.Select((seat, index) => new
        {
            hUserId = seat.Hash, status, round = entry.Round, nextRound = entry.NextRound, playedRounds = entry.PlayedRounds, rank = standings == null ? 0 : index + 1,
            score = seat.Score, isFinal = standings?.IsFinal == true, isWinner = standings?.IsWinner(seat) == true,
            isLoser = isPath ? seat.LostAt != null : standings is { IsFinal: true } && !standings.IsWinner(seat),
            cooldownExpireTime = Contests.CooldownEnd(seat, rules), userMetadata = FaceOf(profiles.Of(seat.Hash)),
        });
        return new { eventId = contest.Id, version = stamps.Next(), states = states.ToList() };
    }

    private static object FaceOf(PlayerProfile player) => new
    {
        nickName = player.NickName, profilePicture = player.Avatar, frameIndex = Math.Max(0, player.Frame), avatarUrl = player.Picture,
        avatarIconId = player.IconId, avatarFrameId = player.FrameId, avatarBadgeId = player.BadgeId,
    };
}
