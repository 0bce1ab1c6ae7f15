/*
 * Shows the path as a recycling list, and moves the ground and the border tip along with it. The
 * list asks CreateRow for an element of each kind it needs, and _rows leads from that element to
 * the holder that fills, unloads and animates it. Callers hand over the items, then scroll and
 * fetch holders by item index. LateUpdate places ground and tip from the list's scroll and the
 * configured row heights. EndWith has to come before the first rows are made, because a mission
 * holder takes the token when it is built.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.SeasonPass.Path;
using Oravine.Game.Events.SeasonPass.Tutorials;

namespace Oravine.Game.Events.SeasonPass.Views;

/// <summary>The path as a list that has only the rows in sight.</summary>
public sealed class QiroPassMissionsAdapter : Component, IQiroPassMissionsAdapter, ILateUpdate
{
    private const float DefaultRowLength = 232;

    /// <summary>
    /// Keyed by the element and not by the item index: a recycled element keeps its holder while
    /// the item it shows changes.
    /// </summary>
    private readonly Dictionary<Element, QiroPassMissionRewardsViewHolder> _rows = [];
    private readonly RecyclingList _list;
    private readonly PassGround _ground = new();
    private readonly Element _tip = QiroPassMissionEntryView.MakeBorder();
    private List<QiroPassMissionItemData> _items = [];
    private CancellationToken _popupToken;
    /// <summary>
    /// Where the reached line ends, measured from the path's top, while the tip is moving. Null
    /// lets LateUpdate derive it from the current mission.
    /// </summary>
    private float? _lineEnd;

    public QiroPassMissionsAdapter()
    {
        var config = QiroPassPathRewardsConfig.Default;
        // The lambdas read _items and Parameters when they are called. Parameters is assigned
        // further down, so no row may be measured before the constructor is done.
        _list = new(CreateRow, (row, index) => _rows[row].UpdateView(_items[index]), name: "Missions")
        {
            Inset = default, Spacing = 0, KindOf = index => _items[index].ElementType, LengthOf = index => HeightOf(_items[index].ElementType),
        };
        _list.RowRecycled += (row, _) => _rows[row].UnloadVisualState();
        _list.DragBegan += () => OnBeginDragAction?.Invoke();
        (_tip.AnchorMin, _tip.AnchorMax) = (Side.TopLeft, Side.TopRight);
        var cover = new Slot("Lesson cover") { Inset = default, Tappable = true, Active = false };
        CloseTooltipButton = new("Close tooltip") { Inset = default, AnswersHover = false, PressedScale = 1, Active = false };

        // In the list, so that a drag which begins on it moves the path.
        _list.Add(CloseTooltipButton);
        Parameters = new(config, _tip, new Scenario { _ => ReachVault() }, new Scenario { _ => ReachVault() }, cover);
        Element = new("Path")
        {
            Content = [_ground, _list, _tip, cover, this, (Component)Parameters.LastMissionBarFill!, (Component)Parameters.LastMissionOverflowBarFill!],
        };
    }

    /// <summary>The player has begun to drag the path.</summary>
    public event Action? OnBeginDragAction;

    public Element Element { get; }

    /// <summary>Lies over the path while a tooltip is open, and takes the tap that closes it.</summary>
    public Button CloseTooltipButton { get; }

    public QiroPassMissionParams Parameters { get; }

    public bool IsInitialized { get; private set; }

    public bool IsDragging => _list.IsDragged;

    public IReadOnlyList<QiroPassMissionItemData> Data => _items;

    private float FirstLength => HeightOf(QiroPassScrollElement.InitialMission);

    private float InnerLength => HeightOf(QiroPassScrollElement.InnerMission);

    [Inject]
    public void Inject(Container container)
    {
        // Rows made before this line get no injection, so Inject has to come before the items are
        // shown.
        _list.RowCreated += container.InjectTree;
        IsInitialized = true;
    }

    /// <summary>Ends what the rows still show when the pop-up is closed.</summary>
    public void EndWith(CancellationToken popupToken) => _popupToken = popupToken;

    /// <summary>
    /// Null while the item has no row in the list, so callers have to allow for that at any index.
    /// </summary>
    public QiroPassMissionRewardsViewHolder? GetRow(int itemIndex) => _list.RowAt(itemIndex) is { } row ? _rows[row] : null;

    public void SetQiroPassMissionItems(List<QiroPassMissionItemData> items)
    {
        // The items go in first, because the list's lambdas index into _items as soon as it asks
        // for rows.
        _items = items;
        _list.Show(items.Count);
    }

    public void InitialScrollTo(int itemIndex) =>
        _list.JumpTo(itemIndex, Parameters.PathRewardsConfig.NormalizedOffsetFromViewportStart, Parameters.PathRewardsConfig.NormalizedPositionOfItemPivotToUse);

    /// <summary>
    /// With both row heights at 232, index 2 and pivot 0.5, the line ends at 464 + 116 + 232 = 812.
    /// That is the scroll target's pivot point plus one inner row.
    /// </summary>
    public void ScrollTo(int itemIndex, float viewportOffset, float itemPivot)
    {
        _list.JumpTo(itemIndex, viewportOffset, itemPivot);

        // The border that moves along is that of the next row, which ends one row further down.
        if (_tip.Active)
            _lineEnd = StartOf(itemIndex) + (itemIndex == 0 ? FirstLength : InnerLength) * itemPivot + InnerLength;
    }

    public void Refresh(int itemIndex) => GetRow(itemIndex)?.UpdateView(_items[itemIndex]);

    public void LateUpdate()
    {
        if (_items.Count == 0)
            return;
        // A hidden tip drops the stored line end and gets its alpha back, which ReachVault may
        // have faded to 0. The next time it is shown it starts afresh.
        if (!_tip.Active)
            (_lineEnd, _tip.Alpha) = (null, 1);
        _ground.Scroll = _list.Scroll;
        // The start of the next row is the end of the current one: at mission 3 with heights of
        // 232, StartOf(4) gives 928. The clamp keeps the line from running past the last row
        // before the vault. The first item speaks for the whole path here.
        _ground.Reached = _lineEnd ?? StartOf(Math.Clamp(_items[0].CurrentMission, 0, _items[0].LastNonVaultMissionIndex) + 1);
        // Offsets grow upwards from the top edge: 928 reached at a scroll of 500 gives -428, which
        // is 428 below it.
        _tip.Offset = new(0, _ground.Scroll - _ground.Reached);
    }

    protected override void OnStart() => Subscriptions.Of(this).On(SignalBus.Get<SetIsDragEnableSignal>(), isEnabled => _list.Enabled = isEnabled);

    /// <summary>
    /// Only row 0 has the first row's height, so row 3 starts after one first and two inner rows.
    /// The vault's own height plays no part, as nothing follows it.
    /// </summary>
    private float StartOf(int itemIndex) => itemIndex <= 0 ? 0 : FirstLength + (itemIndex - 1) * InnerLength;

    /// <summary>
    /// A kind that the config does not list gets the default height.
    /// </summary>
    private float HeightOf(QiroPassScrollElement kind) =>
        Parameters.PathRewardsConfig.ScrollElementHeightSize.Find(size => size.QiroPassScrollElement == kind)?.Height ?? DefaultRowLength;

    private Element CreateRow(object kind)
    {
        Element row;
        if (kind is QiroPassScrollElement.Vault)
        {
            var vault = new QiroPassVaultEntryView();
            (row, _rows[vault]) = (vault, new QiroPassVaultViewHolder(vault));
        }
        else
        {
            var isStart = kind is QiroPassScrollElement.InitialMission;
            var mission = new QiroPassMissionEntryView(isStart);
            (row, _rows[mission]) = (mission, isStart ? new QiroPassStartMissionViewHolder(mission, _popupToken) : new QiroPassMissionViewHolder(mission, _popupToken));
        }

        // The same height that LengthOf tells the list, so that the row fills exactly the room
        // kept for it.
        row.Size = row.Size with { Y = HeightOf((QiroPassScrollElement)kind) };
        return row;
    }

    // The last piece of the line leads into the vault, whose row shows it.
    private void ReachVault() => _tip.FadeTo(0, 0.3f);
}
