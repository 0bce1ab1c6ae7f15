using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>The rows of a tournament. The player's own climbs to a better place, and stays in sight when it is scrolled away.</summary>
public sealed class LeaderboardView : Component, ILeaderboardView, ILateUpdate
{
    private const float RowHeight = 162;
    private const float RowGap = 14;
    private const float RowMargin = 24;
    private const float Middle = 0.5f;
    private const float AnimationDelay = 0.4f;
    private const float ScaleDuration = 0.25f;

    /// <summary>As much as a narrow display has room for.</summary>
    private const float ScaleUpAmount = 1.05f;
    private const float IntroBreak = 0.05f;

    /// <summary>A jump over no more places than this needs no scrolling near an end, and pushes the other row aside.</summary>
    private const int ShortJump = 2;
    private const int NearAnEnd = 3;

    private readonly RecyclingList _list;
    private readonly LeaderboardEntryView _ownCopy = new() { Name = "Own row", Anchor = Side.Top, Active = false };
    private readonly Slot _touchBlocker = new("Touch blocker") { Inset = default, Tappable = true, Active = false };
    private IPlayerUIPublicInfoService _playerInfo = null!;
    private TournamentLeaderboardViewData _viewData = null!;
    private List<LeaderboardEntryModel> _items = [];
    private int _ownIndex = -1;
    private bool _duringRankUpAnimation;

    public LeaderboardView()
    {
        _list = new(() => new LeaderboardEntryView(), (row, index) => ((LeaderboardEntryView)row).SetData(_items[index], _viewData.TooltipAnalyticData))
        {
            Inset = default, RowLength = RowHeight, Spacing = RowGap, Margin = RowMargin,
        };
        Element = new Slot("Table") { Content = [new Plate(Moulds.Well) { Inset = new(24, 24, 0, -60) }, _list, _ownCopy, _touchBlocker, this] };
    }

    public Element Element { get; }

    [Inject]
    public void Inject(Container container, IPlayerUIPublicInfoService playerInfo)
    {
        _playerInfo = playerInfo;
        _list.RowCreated += container.InjectTree;
    }

    public void HandleLeaderboardEntries(TournamentLeaderboardViewData viewData)
    {
        if (viewData.TournamentViewData?.Entries is not { } entries)
            return;
        _viewData = viewData;
        var rows = viewData.CreateLeaderboardEntryModels(entries, _playerInfo);
        var (from, to) = (viewData.TournamentLiveOpModel.LastSeenRank, viewData.CurrentRank);
        _ownIndex = rows.FindIndex(row => row.isPlayer);
        _duringRankUpAnimation = to >= 1 && to < from && from <= rows.Count && _ownIndex == to - 1;
        _items = _duringRankUpAnimation ? AsLastSeen(rows, from, to) : rows;
        _list.Show(_items.Count);
        _list.JumpTo(_duringRankUpAnimation ? from - 1 : _ownIndex, Middle, Middle);
        viewData.TournamentLiveOpModel.UpdateLastSeenRank(to);
        if (_ownIndex >= 0)
            _ownCopy.SetData(_items[_duringRankUpAnimation ? from - 1 : _ownIndex], viewData.TooltipAnalyticData);

        PlayIntro();
        if (_duringRankUpAnimation)
            TournamentLayout.Play(PlayRankUp(rows, from, to));
    }

    public void LateUpdate()
    {
        if (_duringRankUpAnimation || _ownIndex < 0)
            return;
        var y = PlaceOf(_ownIndex);
        var pinned = Math.Clamp(y, Math.Min(RowHeight / 2 - _list.Rect.Size.Y, -RowHeight / 2), -RowHeight / 2);
        _ownCopy.Active = pinned != y;
        if (pinned != y)
            _ownCopy.Offset = new(0, pinned);
    }

    private static List<LeaderboardEntryModel> AsLastSeen(List<LeaderboardEntryModel> rows, int from, int to)
    {
        var (own, other) = (rows[to - 1], rows[from - 1]);
        List<LeaderboardEntryModel> seen = [.. rows];
        seen[from - 1] = own with { rank = from, rewardsData = other.rewardsData };
        seen[to - 1] = other with { rank = to, rewardsData = own.rewardsData, hidden = from - to > ShortJump };
        return seen;
    }

    private static float ScrollSeconds(int places) => places switch { > 100 => 2.5f, > 40 => 1.5f, > 10 => 1f, _ => 0.55f };

    /// <summary>The middle of a row, from the top of the window.</summary>
    private float PlaceOf(int index) => _list.Scroll - RowMargin - index * (RowHeight + RowGap) - RowHeight / 2;

    private void PlayIntro()
    {
        foreach (var (order, row) in Enumerable.Range(0, _items.Count).Select(_list.RowAt).OfType<Element>().Index())
        {
            row.Scale = Vector3.Zero;
            row.ScaleTo(1, ScaleDuration).Ease(Ease.OutBack).Delay(order * IntroBreak);
        }
    }

    // However it ends, the table is as it should be and can be touched.
    private async Task PlayRankUp(List<LeaderboardEntryModel> rows, int from, int to)
    {
        _touchBlocker.Active = true;
        try
        {
            await RankUp(rows, from, to);
        }
        finally
        {
            (_duringRankUpAnimation, _touchBlocker.Active, _items) = (false, false, rows);
            if (!IsDestroyed)
                _list.Show(rows.Count, keepPlace: true);
        }
    }

    private async Task RankUp(List<LeaderboardEntryModel> rows, int from, int to)
    {
        var (token, own) = (DestroyToken, rows[to - 1]);
        await Wait.Seconds(AnimationDelay, token);

        _items[from - 1] = _items[from - 1] with { hidden = true };
        (_list.RowAt(from - 1) as LeaderboardEntryView)?.SetHidden(true);
        (_ownCopy.Active, _ownCopy.Offset) = (true, new(0, PlaceOf(from - 1)));
        _ownCopy.ScaleTo(ScaleUpAmount, ScaleDuration);
        var seconds = ScrollSeconds(from - to);
        Tween.To(from - 1, to, seconds, rank => ShowClimb(own, rows[rank - 1])).Of(_ownCopy);
        if (from - to > ShortJump || from > NearAnEnd && rows.Count - from > NearAnEnd)
            _list.ScrollTo(to - 1, seconds, Middle, Middle);
        await Wait.Seconds(seconds + ScaleDuration, token);

        if (from - to <= ShortJump && _list.RowAt(to - 1) is { } displaced)
            displaced.SlideTo(displaced.Offset - new Vector2(0, (from - to) * (RowHeight + RowGap)), ScaleDuration);
        _ownCopy.SlideTo(new(0, PlaceOf(to - 1)), ScaleDuration);
        await Wait.Seconds(ScaleDuration, token);
        SoundManager.Instance?.PlaySoundFx(to == 1 ? SoundFxType.NewQiroPassMissionCompleted : SoundFxType.LotusArrived);
        _ownCopy.ScaleTo(1, ScaleDuration).Ease(Ease.OutBounce);
        await Wait.Seconds(ScaleDuration, token);
    }

    private void ShowClimb(LeaderboardEntryModel own, LeaderboardEntryModel passed)
    {
        if (_ownCopy.Rank == passed.rank)
            return;
        _ownCopy.SetData(own with { rank = passed.rank, rewardsData = passed.rewardsData }, _viewData.TooltipAnalyticData);
        SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassMissionProgress);
    }
}
