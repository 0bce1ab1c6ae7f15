using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Teams.Service.Leaderboard;

/// <summary>The two lists of one answer, and for whom they hold.</summary>
public sealed class TeamsLeaderboardCache
{
    private string? _scope;
    private List<TeamLeaderboardEntry>? _global;
    private List<TeamLeaderboardEntry>? _country;

    public void Store(string scope, List<TeamLeaderboardEntry> global, List<TeamLeaderboardEntry> country) =>
        (_scope, _global, _country) = (scope, global, country);

    public bool TryGet(string scope, bool isCountry, [NotNullWhen(true)] out List<TeamLeaderboardEntry>? entries)
    {
        entries = scope != _scope ? null : isCountry ? _country : _global;
        return entries != null;
    }
}
