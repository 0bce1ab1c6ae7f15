using Oravine.Backend.Accounts;
using Oravine.Backend.Players;

namespace Oravine.Backend.Teams;

/// <summary>What a leader sets of a team. In an edit, what is null stays as it is.</summary>
internal sealed record TeamSettings(string? TeamBadge = null, string? TeamDescription = null, string? TeamType = null, int? TeamMinimumScore = null);

/// <summary>The rules of founding, joining, leading and leaving, which hold for real and made-up players alike.</summary>
internal sealed class Memberships(
    TeamStore store, TeamRules rules, TeamClock clock, TeamChat chat, TeamNews news, TeamViews views, PlayerProfiles profiles, MadeUpPlayers madeUp,
    HelpsGiven helps, BackendOptions options) : IService
{
    private const int ShortestName = 3;
    private const int HighestMinimum = 100_000;

    public Team Create(string hash, string name, TeamSettings settings)
    {
        RequireNoTeam(hash);
        if (name.Trim().EnumerateRunes().Count() < ShortestName || name.EnumerateRunes().Count() > rules.LongestName || name.Any(char.IsControl))
            throw TeamRefusals.InvalidName;

        // The name is kept as it came: the game knows the team that it has paid for by it.
        var team = With(new($"{options.NewId()}", name, "", "", IsClosed: false, 0, options.Country), settings);
        store.Save(team);
        Admit(team, hash, asLeader: true);
        return team;
    }

    public Team Edit(string hash, string teamId, TeamSettings settings)
    {
        var team = With(RequireLeader(hash, teamId), settings);
        store.Save(team);
        news.Refresh(teamId, "team");
        return team;
    }

    public Team Join(string hash, string teamId)
    {
        var team = store.Require(teamId);
        RequireNoTeam(hash);
        if (team.IsClosed)
            throw TeamRefusals.TeamClosed;

        RequireWelcome(hash, team);
        Admit(team, hash);
        return team;
    }

    /// <returns>The team if it is open, and has taken the player at once; null while its leader has to decide.</returns>
    public Team? Ask(string hash, string teamId)
    {
        var team = store.Require(teamId);
        if (!team.IsClosed)
            return Join(hash, teamId);

        RequireNoTeam(hash);
        RequireWelcome(hash, team);
        var waiting = store.JoinRequestsOf(teamId);
        if (waiting.Exists(request => request.Hash == hash))
            throw TeamRefusals.AlreadyRequested;
        if (waiting.Count >= rules.MostJoinRequests)
            throw TeamRefusals.TooManyJoinRequests;

        var request = new JoinRequest(AccountStore.NewId(), teamId, hash, clock.Now);
        store.Add(request);
        var notification = views.Of(request);
        notification["action"] = "joinRequest";
        news.ToPlayer(LeaderOf(teamId).Hash, notification);
        news.Tell(listener => listener.OnJoinRequested(request));
        return null;
    }

    public Team Approve(string hash, string teamId, string requestId)
    {
        var team = RequireLeader(hash, teamId);
        var request = RequireRequest(teamId, requestId);
        RequireRoom(team);
        Admit(team, request.Hash);
        return team;
    }

    public void Deny(string hash, string teamId, string requestId)
    {
        RequireLeader(hash, teamId);
        var request = RequireRequest(teamId, requestId);
        store.Remove(request);
        store.MakeWait(request.Hash, Rejoining(teamId), rules.RejoinCooldown);
        news.ToPlayer(request.Hash, new { action = "denyJoinRequest", payload = new { status = "success", teamId, requestId } });
        news.Refresh(teamId, "joinRequests");
    }

    /// <summary>A leader hands the team to its oldest member, a real one if there is any. The last member takes the team along.</summary>
    public void Leave(string hash, string teamId)
    {
        var member = store.RequireMember(hash, teamId);
        store.Remove(hash);
        if (store.MembersOf(teamId).OrderBy(other => madeUp.Has(other.Hash)).FirstOrDefault() is not { } heir)
        {
            store.Delete(teamId);
            return;
        }

        chat.Announce(teamId, hash, "left", "left the team.");
        if (member.IsLeader)
        {
            store.MakeLeader(heir.Hash);
            chat.Announce(teamId, heir.Hash, "promoted", "leads the team now.");
            foreach (var request in store.JoinRequestsOf(teamId))
                news.Tell(listener => listener.OnJoinRequested(request));
        }

        news.Refresh(teamId, "team");
    }

    public Team Kick(string hash, string teamId, string memberHash)
    {
        var team = RequireLeader(hash, teamId);
        if (memberHash == hash)
            throw TeamRefusals.CannotKickSelf;
        if (store.MembershipOf(memberHash)?.TeamId != teamId)
            throw TeamRefusals.UserNotInTeam;

        store.Remove(memberHash);
        store.MakeWait(memberHash, Rejoining(teamId), rules.RejoinCooldown);
        chat.Announce(teamId, memberHash, "kicked", "was removed from the team.");
        news.ToPlayer(memberHash, new { action = "kickMember", payload = new { status = "success", teamId } });
        news.Refresh(teamId, "team");
        return team;
    }

    public TeamMember LeaderOf(string teamId) => store.MembersOf(teamId).First(member => member.IsLeader);

    public bool HasRoom(Team team) => store.MembersOf(team.Id).Count < rules.TeamSize;

    private static string Rejoining(string teamId) => $"join {teamId}";

    private void Admit(Team team, string hash, bool asLeader = false)
    {
        var member = new TeamMember(hash, team.Id, asLeader, helps.Of(hash));
        store.Add(member);
        foreach (var asked in store.WithdrawJoinRequests(hash).Where(asked => asked != team.Id))
            news.Refresh(asked, "joinRequests");

        if (asLeader)
            chat.Announce(team.Id, hash, "created", "created the team!");
        else
            chat.Announce(team.Id, hash, "joined", "joined the team!");
        news.Refresh(team.Id, "team");
        news.Tell(listener => listener.OnJoined(member));
    }

    private Team With(Team team, TeamSettings settings)
    {
        TeamRefusals.RequireShort(settings.TeamBadge);
        if (settings.TeamDescription?.EnumerateRunes().Count() > rules.LongestDescription)
            throw TeamRefusals.InvalidInput("This description is too long.");
        if (settings.TeamMinimumScore is < 0 or > HighestMinimum)
            throw TeamRefusals.InvalidMinimum;
        if (settings.TeamType is { } type && (type is not ("Open" or "Closed") || !rules.AllowsType(type)))
            throw TeamRefusals.InvalidType;

        return team with
        {
            Badge = settings.TeamBadge ?? team.Badge,
            Description = settings.TeamDescription ?? team.Description,
            IsClosed = settings.TeamType == null ? team.IsClosed : settings.TeamType == "Closed",
            MinimumLevel = settings.TeamMinimumScore ?? team.MinimumLevel,
        };
    }

    private void RequireNoTeam(string hash)
    {
        if (store.MembershipOf(hash) != null)
            throw TeamRefusals.AlreadyInTeam;
    }

    private void RequireWelcome(string hash, Team team)
    {
        if (store.Waits(hash, Rejoining(team.Id)))
            throw TeamRefusals.UserBlocked;
        if (profiles.Of(hash).Level < team.MinimumLevel)
            throw TeamRefusals.InsufficientLevel;
        RequireRoom(team);
    }

    private void RequireRoom(Team team)
    {
        if (!HasRoom(team))
            throw TeamRefusals.TeamFull;
    }

    private Team RequireLeader(string hash, string teamId) => store.RequireMember(hash, teamId).IsLeader ? store.Require(teamId) : throw TeamRefusals.NotLeader;

    private JoinRequest RequireRequest(string teamId, string requestId) =>
        store.JoinRequestsOf(teamId).Find(request => request.Id == requestId) ?? throw TeamRefusals.RequestNotFound;
}
