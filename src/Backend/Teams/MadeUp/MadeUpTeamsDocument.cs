using Oravine.Backend.Content;

namespace Oravine.Backend.Teams.MadeUp;

/// <summary>A team of made-up players, as a designer describes it.</summary>
/// <param name="Pace">About how many levels a day its members win.</param>
/// <param name="Country">Null for that of this machine.</param>
/// <param name="Declines">Its leader turns every request down.</param>
internal sealed record TeamPlan(
    string Name, string Badge, string Description, bool IsClosed, int MinimumLevel, int Members, int Pace, string? Country, bool Declines);

/// <param name="Nicknames">Lists of words; a nickname takes one of each.</param>
/// <param name="Greetings">For a new member, whose name replaces "{name}".</param>
internal sealed record MadeUpTeamsPlan(List<TeamPlan> Teams, List<List<string>> Nicknames, List<string> Greetings, List<string> Chatter);

/// <summary>The made-up teams, and what their members are called and say.</summary>
internal sealed class MadeUpTeamsDocument(BackendOptions options) : Document<MadeUpTeamsPlan>(options, "teams")
{
    protected override MadeUpTeamsPlan Read(Member root)
    {
        root.AllowOnly("teams", "nicknames", "greetings", "chatter");
        List<List<string>> nicknames = [.. root["nicknames"].Items().Select(Texts)];
        return nicknames.Count > 0
            ? new([.. root["teams"].Members().Select(ReadTeam)], nicknames, Texts(root["greetings"]), Texts(root["chatter"]))
            : throw root["nicknames"].Fault("must hold lists of words");
    }

    private static List<string> Texts(Member list) =>
        list.Items().Select(item => item.Text()).ToList() is { Count: > 0 } texts ? texts : throw list.Fault("must hold at least one text");

    private static TeamPlan ReadTeam(Member team)
    {
        team.AllowOnly("badge", "description", "closed", "minimumLevel", "members", "pace", "country", "declines");
        return new(
            team.Name,
            team["badge"].Text(),
            team["description"].Text(),
            team["closed"].IfPresent?.Flag() ?? false,
            team["minimumLevel"].IfPresent?.Whole() ?? 0,
            team["members"].Whole(least: 1),
            team["pace"].Whole(MadeUpTeams.SlowestPace, MadeUpTeams.FastestPace),
            team["country"].IfPresent?.Text(),
            team["declines"].IfPresent?.Flag() ?? false);
    }
}
