using Oravine.Backend.Accounts;
using Oravine.Backend.Players;
using Oravine.Backend.Statistics;

namespace Oravine.Backend.Teams.MadeUp;

/// <summary>Founds the made-up teams when somebody first looks for a team, and makes up their players.</summary>
internal sealed class MadeUpTeams(MadeUpTeamsDocument document, TeamStore store, TeamRules rules, MadeUpPlayers players, BackendOptions options)
    : IMadeUpPlayers
{
    public const int SlowestPace = 2;
    public const int FastestPace = 25;

    private const int FirstLevelInTeams = 24;
    private const int Avatars = 12;

    // Two short lists of words may give fewer names than a team has members.
    private const int MostTries = 50;

    /// <summary>Null: <see cref="MadeUpPlayers"/> knows the level.</summary>
    public int? LevelOf(string hash) => null;

    public int? HelpsOf(string hash) => store.MembershipOf(hash)?.Helps;

    public void FoundMissing()
    {
        foreach (var plan in document.Value.Teams.Where(plan => store.Find(IdOf(plan)) == null))
            Found(plan);
    }

    public bool Declines(string teamId) => document.Value.Teams.Exists(plan => plan.Declines && IdOf(plan) == teamId);

    /// <summary>Makes up a player who suits a team.</summary>
    /// <param name="seed">The same seed gives the same player.</param>
    /// <returns>The player's hash.</returns>
    public string Invent(string seed, Team team, int pace) =>
        Invent(seed, team, pace, [.. store.MembersOf(team.Id).Select(member => players.Find(member.Hash)?.NickName ?? "")]);

    private string Invent(string seed, Team team, int pace, HashSet<string> takenNames)
    {
        var dice = new Dice(seed);
        var hash = AccountStore.HashOf($"made up: {seed}");
        var name = Name();
        for (var tries = 1; !takenNames.Add(name) && tries < MostTries; tries++)
            name = Name();

        var ownPace = Math.Clamp(dice.Between(pace / 2, pace * 3 / 2), SlowestPace, FastestPace);
        var level = Math.Max(team.MinimumLevel, FirstLevelInTeams) + dice.Between(0, ownPace * 6);
        players.Add(new(hash, name, level, Rounds: 0, ownPace, dice.Between(0, Avatars - 1)));
        return hash;

        string Name() => string.Concat(document.Value.Nicknames.Select(dice.Pick));
    }

    private static string IdOf(TeamPlan plan) => Guid.ParseExact(AccountStore.HashOf($"team: {plan.Name}")[..32], "N").ToString();

    private void Found(TeamPlan plan)
    {
        var team = new Team(IdOf(plan), plan.Name, plan.Badge, plan.Description, plan.IsClosed, plan.MinimumLevel, plan.Country ?? options.Country);
        var dice = new Dice(team.Id);
        store.Save(team);
        var names = new HashSet<string>();
        for (var seat = 0; seat < Math.Clamp(rules.TeamSize, 1, plan.Members); seat++)
            store.Add(new TeamMember(Invent($"{team.Id} {seat}", team, plan.Pace, names), team.Id, IsLeader: seat == 0, Helps: dice.Between(0, plan.Pace * 6)));
    }
}
