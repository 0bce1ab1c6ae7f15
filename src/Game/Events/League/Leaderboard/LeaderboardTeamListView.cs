using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>The list of teams, with a copy of the own team's card at its edge while the own row is out of sight.</summary>
public sealed class LeaderboardTeamListView : Element
{
    private const float ScrollSeconds = 0.35f;

    private Action<LeaderboardTeamCardView, int>? _bind;

    public LeaderboardTeamListView() : base("Teams")
    {
        List = new(static () => new LeaderboardTeamCardView(), (row, index) => _bind?.Invoke((LeaderboardTeamCardView)row, index))
        {
            Inset = default, RowLength = 200, Spacing = 0, Margin = 12, FadeLength = 60,
        };
        Floating = new(List, Card);
        Content = [List, Card];
    }

    public SwipeListAdapter List { get; }

    /// <summary>The own team's.</summary>
    public LeaderboardTeamCardView Card { get; } = new() { Name = "Own team card" };

    public FloatingCard Floating { get; }

    public void Show(int count, Action<LeaderboardTeamCardView, int> bind)
    {
        _bind = bind;
        List.Show(count);
    }

    public void ScrollToTeamRow(int index) => List.ScrollTo(index, ScrollSeconds, at: 0.5f, pivot: 0.5f);
}
