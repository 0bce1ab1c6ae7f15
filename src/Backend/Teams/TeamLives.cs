using Oravine.Backend.Accounts;
using Oravine.Backend.Players;
using Oravine.Backend.Storage;

namespace Oravine.Backend.Teams;

internal sealed record LivesRequest(string Id, string TeamId, string Sender, long CreatedAt, long ExpiresAt, int Capacity, int Given);

/// <summary>Free lives. A help gives a life to the one who asked and coins to the helper; both are listed until their game acknowledges them.</summary>
internal sealed class TeamLives(
    Database database, TeamStore store, TeamRules rules, TeamClock clock, TeamNews news, PlayerProfiles profiles, MadeUpPlayers madeUp) : IService
{
    public const string Cooldown = "lives";
    private const int MostLives = 10;

    /// <summary>A request whose id is known is a repetition, and does nothing.</summary>
    public void Request(string hash, string teamId, string requestId, int capacity)
    {
        TeamRefusals.RequireShort(requestId);
        store.RequireMember(hash, teamId);
        if (database.Text($"SELECT sender FROM team_lives_requests WHERE id = {requestId}") is { } sender)
        {
            if (sender != hash)
                throw TeamRefusals.InvalidInput("This request belongs to another player.");
            return;
        }

        if (store.Waits(hash, Cooldown))
            throw TeamRefusals.TooSoon("Please wait before requesting lives again.");

        var request = new LivesRequest(requestId, teamId, hash, clock.Now, clock.Now + rules.LivesCooldown, Math.Clamp(capacity, 1, MostLives), Given: 0);
        database.Execute($"DELETE FROM team_lives_requests WHERE sender = {hash}");
        database.Execute(
            $"INSERT INTO team_lives_requests VALUES ({requestId}, {teamId}, {hash}, {request.CreatedAt}, {request.ExpiresAt}, {request.Capacity}, 0)");
        store.MakeWait(hash, Cooldown, rules.LivesCooldown);
        news.Refresh(teamId, "lives");
        news.Tell(listener => listener.OnLivesRequested(request));
    }

    /// <summary>A player helps a request once; a second help does nothing.</summary>
    public void Help(string hash, string teamId, string requestId)
    {
        store.RequireMember(hash, teamId);
        if (HasHelped(hash, requestId))
            return;
        if (Open(teamId).Find(open => open.Id == requestId) is not { } request || request.Given >= request.Capacity || request.Sender == hash)
            throw TeamRefusals.LivesRequestNotFound;

        database.Execute($"UPDATE team_lives_requests SET given = given + 1 WHERE id = {requestId}");
        database.Execute($"""
            INSERT INTO team_helps VALUES (
                {AccountStore.NewId()}, {requestId}, {teamId}, {hash}, {request.Sender}, {clock.Now}, {rules.HelpCoins},
                {!madeUp.Has(request.Sender)}, {!madeUp.Has(hash)})
            """);
        store.CountHelp(hash);
        news.Refresh(teamId, "lives", "team");

        // A help that is settled on both sides is kept for as long as it could be repeated.
        database.Execute($"DELETE FROM team_helps WHERE NOT life_waits AND NOT coins_wait AND request NOT IN (SELECT id FROM team_lives_requests)");
    }

    /// <summary>Unknown ids are passed over: the game repeats an acknowledgement until it hears an answer.</summary>
    public void Acknowledge(string hash, List<string?> donations, List<string?> rewards)
    {
        foreach (var id in donations)
            database.Execute($"UPDATE team_helps SET life_waits = 0 WHERE id = {id} AND receiver = {hash}");
        foreach (var id in rewards)
            database.Execute($"UPDATE team_helps SET coins_wait = 0 WHERE id = {id} AND helper = {hash}");
    }

    public bool HasHelped(string hash, string requestId) =>
        database.Number($"SELECT 1 FROM team_helps WHERE helper = {hash} AND request = {requestId}") != null;

    /// <summary>What a player was given stays theirs when they leave the team.</summary>
    public object DocumentOf(string hash) => new
    {
        serverTime = clock.Now,
        nextRequestAt = store.WaitsUntil(hash, Cooldown),
        maxBank = rules.LivesBankSize,
        requests = Open(store.MembershipOf(hash)?.TeamId).ConvertAll(request => new
        {
            id = request.Id,
            senderId = request.Sender,
            senderName = profiles.Of(request.Sender).NickName,
            createdAt = request.CreatedAt,
            expiresAt = request.ExpiresAt,
            count = request.Given,
            capacity = request.Capacity,
            own = request.Sender == hash,
            helped = HasHelped(hash, request.Id),
        }),
        donations = database.Query(
            $"SELECT id, helper, team, created_at FROM team_helps WHERE receiver = {hash} AND life_waits",
            row => Donation(row.GetString(0), profiles.Of(row.GetString(1)), row.GetString(2), row.GetInt64(3))),
        rewards = database.Query(
            $"SELECT id, coins, team, request FROM team_helps WHERE helper = {hash} AND coins_wait",
            row => new { id = row.GetString(0), coins = row.GetInt32(1), teamId = row.GetString(2), requestId = row.GetString(3) }),
    };

    // Here the game reads the profile by the names of its own record.
    private static object Donation(string id, PlayerProfile sender, string teamId, long createdAt) => new
    {
        id,
        teamId,
        createdAt,
        senderId = sender.Hash,
        senderName = sender.NickName,
        senderProfile = new
        {
            nickName = sender.NickName,
            level = sender.Level,
            avatarId = sender.Avatar,
            frameIndex = sender.Frame,
            avatarIconId = sender.IconId,
            avatarFrameId = sender.FrameId,
            avatarBadgeId = sender.BadgeId,
            socialAvatarUrl = sender.Picture,
        },
    };

    private List<LivesRequest> Open(string? teamId) => database.Query(
        $"SELECT * FROM team_lives_requests WHERE team = {teamId} AND expires_at > {clock.Now} ORDER BY created_at",
        row => new LivesRequest(row.GetString(0), row.GetString(1), row.GetString(2), row.GetInt64(3), row.GetInt64(4), row.GetInt32(5), row.GetInt32(6)));
}
