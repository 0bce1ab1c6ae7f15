/*
 * Holds the backend's latest answers about the league and its leaderboards in memory, and answers
 * questions from them. UpdateFrom takes the event's status and times, UpdateLeague the player's
 * league with its participants; neither touches what the other stores, so TryGetEventId needs
 * both. Remaining seconds are turned into end times on Stage.Clock, so countdowns keep falling
 * between responses. QiroMasterLeaderboardState keeps the world and country lists in the same
 * refilled way.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.League.Backend;

namespace Oravine.Game.Events.League;

/// <summary>What the backend last said of the player's league. It begins as none.</summary>
public sealed class QiroMasterState
{
    private const string EventName = "qiro_masters";

    private DateTime _finishTime = Stage.Clock.UtcNow;
    /// <summary>
    /// An error until the first leaderboard arrives, so HasValidLeague, LeagueFinished and
    /// HasJoined are false and no rank is found.
    /// </summary>
    private GetLeagueLeaderboardHttpResponse _league = new() { ErrorType = ErrorType.DataNotFound };

    public EventStatus Status { get; private set; }

    public string QiroBlock { get; private set; } = "";

    public string QiroMastersId { get; private set; } = "";

    /// <summary>The league whose leaderboard was received last.</summary>
    public string LeagueQiroMastersId { get; private set; } = "";

    public string CountryCode { get; private set; } = "";

    /// <summary>In seconds since 1970, as the end.</summary>
    public long StartUnixTime { get; private set; }

    public long EndUnixTime { get; private set; }

    /// <summary>Ranked. Always the same list.</summary>
    public List<QiroMasterLeaderBoardParticipantModel> Participants { get; } = [];

    /// <summary>When the league's leaderboard closes.</summary>
    public DateTime LeagueFinishTime { get; private set; } = Stage.Clock.UtcNow;

    /// <summary>Until the event ends.</summary>
    public long SecondsLeft => SecondsUntil(_finishTime);

    /// <summary>Until the league's leaderboard closes.</summary>
    public long LeagueSecondsLeft => SecondsUntil(LeagueFinishTime);

    public void UpdateFrom(GetStatusHttpResponse response)
    {
        (Status, QiroMastersId, QiroBlock) = (response.Status, response.QiroMastersId ?? "", response.QiroMastersBlockId ?? "");
        (CountryCode, StartUnixTime, EndUnixTime) = (response.CountryCode ?? "", response.StartTimeEpoch, response.EndTimeEpoch);
        _finishTime = Stage.Clock.UtcNow.AddSeconds(response.SecondsLeft);
    }

    public void UpdateLeague(GetLeagueLeaderboardHttpResponse response, IEnumerable<QiroMasterLeaderBoardParticipantModel> participants)
    {
        // The response object itself is kept: rank, block id and the claimed flag are read from it
        // later, and a claim marked by ClaimLeague lasts until the next response replaces it.
        _league = response;
        LeagueQiroMastersId = response.QiroMastersId ?? "";
        LeagueFinishTime = Stage.Clock.UtcNow.AddSeconds(response.LeaderboardSecondsLeft);
        // Cleared before the input is read, so a lazy query over Participants itself would come
        // out empty. The order is taken as given; nothing here sorts.
        Participants.Clear();
        Participants.AddRange(participants);
    }

    public bool HasValidLeague() => _league.ErrorType == ErrorType.Empty;

    /// <summary>
    /// Whole seconds are compared, so the last fraction of a second already counts as finished.
    /// </summary>
    public bool LeagueFinished() => HasValidLeague() && LeagueSecondsLeft < 1;

    public bool LeagueClaimed() => LeagueFinished() && _league.IsRewardClaimed;

    /// <summary>
    /// Stays true after the league has finished, until its reward is claimed.
    /// </summary>
    public bool HasJoined() => HasValidLeague() && !LeagueClaimed();

    /// <summary>
    /// Marks the claim in memory. LeagueClaimed still answers false until the league has finished
    /// too.
    /// </summary>
    public void ClaimLeague()
    {
        if (HasValidLeague())
            _league.IsRewardClaimed = true;
    }

    public QiroMasterLeaderBoardParticipantModel? GetPlayerParticipantModel() => Participants.Find(participant => participant.IsPlayer);

    /// <summary>The rank that the backend gives.</summary>
    /// <param name="hasJoined">Without having joined, nobody has one.</param>
    public bool TryGetPlayerRank(bool hasJoined, string? userId, out int rank)
    {
        // A missing list or an unknown user gives 0, which is reported as no rank.
        rank = hasJoined ? (int)(_league.Players?.Find(player => player.HashUserId == userId)?.Rank ?? 0) : 0;
        return rank > 0;
    }

    /// <summary>
    /// A start or end of 0, as before the first status, gives false and an empty id.
    /// </summary>
    public bool TryGetEventId(out string id)
    {
        id = HasJoined() && StartUnixTime != 0 && EndUnixTime != 0
            ? StringUtils.GenerateEventId(EventName, DateTime.UnixEpoch.AddSeconds(StartUnixTime), DateTime.UnixEpoch.AddSeconds(EndUnixTime))
            : "";
        return id.Length > 0;
    }

    /// <summary>
    /// Taken from the first listed player; a missing or empty list gives an empty string.
    /// </summary>
    public string LeagueQiroBlockId() => _league.Players is [var first, ..] ? first.QiroMastersBlockId ?? "" : "";

    public override string ToString() =>
        $"QiroBlock: {QiroBlock}\nOVID:{QiroMastersId}\nLeagueOVID:{LeagueQiroMastersId}\n{Status}\nTime:{LeagueSecondsLeft}\nJoined:{HasJoined()}\nClaimed:{LeagueClaimed()}";

    /// <summary>
    /// Truncated and held at 0: 1.9 seconds left give 1, and a time in the past gives 0.
    /// </summary>
    private static long SecondsUntil(DateTime time) => Math.Max(0, (long)(time - Stage.Clock.UtcNow).TotalSeconds);
}

/// <summary>The leaderboards of the world and of the player's country, ranked. The lists stay the same.</summary>
public sealed class QiroMasterLeaderboardState
{
    public List<QiroMasterLeaderBoardParticipantModel> WorldPlayers { get; } = [];

    public List<QiroMasterLeaderBoardParticipantModel> CountryPlayers { get; } = [];

    public void UpdateWorld(IEnumerable<QiroMasterLeaderBoardParticipantModel> participants) => Refill(WorldPlayers, participants);

    public void UpdateCountry(IEnumerable<QiroMasterLeaderBoardParticipantModel> participants) => Refill(CountryPlayers, participants);

    public bool TryGetPlayerInWorld([NotNullWhen(true)] out QiroMasterLeaderBoardParticipantModel? player) => TryFind(WorldPlayers, out player);

    public bool TryGetPlayerInCountry([NotNullWhen(true)] out QiroMasterLeaderBoardParticipantModel? player) => TryFind(CountryPlayers, out player);

    /// <summary>
    /// Keeps the list object, so whoever holds it sees the new players. The input is read after the
    /// clear and must not depend on that list.
    /// </summary>
    private static void Refill(
        List<QiroMasterLeaderBoardParticipantModel> players, IEnumerable<QiroMasterLeaderBoardParticipantModel> participants)
    {
        players.Clear();
        players.AddRange(participants);
    }

    /// <summary>
    /// Takes the first entry marked as the player; without one the result is false and null.
    /// </summary>
    private static bool TryFind(
        List<QiroMasterLeaderBoardParticipantModel> players, [NotNullWhen(true)] out QiroMasterLeaderBoardParticipantModel? player) =>
        (player = players.Find(candidate => candidate.IsPlayer)) != null;
}
