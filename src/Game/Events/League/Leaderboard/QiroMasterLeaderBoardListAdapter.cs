using Oravine.Game.Home.Social.Leaderboards;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Events.League.Leaderboard;

/// <summary>Feeds the list of a leaderboard. Only the rows in sight have cards.</summary>
public sealed class QiroMasterLeaderBoardListAdapter
{
    private const float RowHeight = 200;
    private const float Edge = 12;
    private const float ScrollSeconds = 0.5f;
    private const float Middle = 0.5f;

    private readonly List<IBaseLeaderBoardParticipantModel> _data = [];
    private bool _egtTheme;

    public QiroMasterLeaderBoardListAdapter(LeaderboardPlayerCardController controller) => List = new(
        kind => new QiroMasterLeaderBoardPlayerCardView(controller, isOwn: (bool)kind) { TryScrollToPlayer = TryScrollToPlayer }, UpdateRow)
    {
        Inset = default, RowLength = RowHeight, Spacing = 0, Margin = Edge, FadeLength = 60, KindOf = index => _data[index].IsPlayer,
    };

    public SwipeListAdapter List { get; }

    /// <summary>Whether a tap on the own card leads to the own row.</summary>
    public bool NavigateToLocalPlayer { get; set; }

    public int ItemsCount => _data.Count;

    public void SetItems(IEnumerable<IBaseLeaderBoardParticipantModel> items, bool keepPlace)
    {
        _data.Clear();
        _data.AddRange(items);
        List.Show(_data.Count, keepPlace);
    }

    /// <summary>-1 when the player is not in the list.</summary>
    public int FindPlayerIndex(IBaseLeaderBoardParticipantModel? player) =>
        player == null ? -1 : _data.FindIndex(item => item == player || player.IsPlayer && item.IsPlayer);

    public bool TryScrollToPlayer(IBaseLeaderBoardParticipantModel player)
    {
        if (!NavigateToLocalPlayer || FindPlayerIndex(player) is not (>= 0 and var index))
            return false;
        List.ScrollTo(index, ScrollSeconds, at: Middle, pivot: Middle);
        return true;
    }

    public bool TryGetVisibleItemsIndexRange(out int minIndex, out int maxIndex)
    {
        minIndex = Math.Max(0, (int)((List.Scroll - Edge) / RowHeight));
        maxIndex = Math.Min(_data.Count - 1, (int)((List.Scroll - Edge + List.Rect.Height) / RowHeight));
        return maxIndex >= minIndex;
    }

    public void ScrollTo(int itemIndex) => List.JumpTo(itemIndex, at: Middle, pivot: Middle);

    public void MoveToTop() => Move(0);

    public void MoveToBottom() => Move(_data.Count - 1);

    public void SetEgtTheme(bool egt)
    {
        if (_egtTheme == egt)
            return;
        _egtTheme = egt;
        List.Refresh();
    }

    private void Move(int index)
    {
        if (_data.Count > 0)
            List.ScrollTo(index, ScrollSeconds, at: Middle);
    }

    private void UpdateRow(Element row, int index)
    {
        var card = (QiroMasterLeaderBoardPlayerCardView)row;
        card.SetEgtTheme(_egtTheme);
        card.Initialize(_data[index]);
    }
}
