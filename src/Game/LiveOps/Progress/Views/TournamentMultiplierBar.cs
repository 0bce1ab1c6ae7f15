/*
 * Shows a tournament's multipliers as a row of items, one for each mission, with the selected one
 * larger. The bar is its own controller's BarComponent: Show runs the steps through the
 * controller, which calls ShowIdleProgress with the config. That call builds the items if needed,
 * selects one and sets IsReady, after which SetSelectedIndex may move the selection. _missions and
 * _multiplierBarItems must keep equal length, as Select uses one index for both.
 */
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.LiveOps.Progress.Views;

/// <summary>All steps of the multiplier, the present one in gold.</summary>
public sealed class TournamentPopupMultiplierBarComponent : GenericProgressBarComponent
{
    private const float Gap = 14;
    private const float Edge = 20;

    private readonly Row _multiplierBarItemsParent = new(Gap, "Steps");
    private readonly List<TournamentMultiplierBarItemView> _multiplierBarItems = [];
    private readonly GenericProgressViewController _controller;
    private readonly Plate _well;
    private List<GenericProgressMission> _missions = [];

    public TournamentPopupMultiplierBarComponent(float width)
    {
        _controller = new() { BarComponent = this };
        _well = new(Moulds.Well, "Multipliers") { Size = new(width, 112), MinSize = new(width, 112), Active = false, Content = [_multiplierBarItemsParent, this] };
    }

    public Element Element => _well;

    /// <summary>One for each step.</summary>
    public IReadOnlyList<TournamentMultiplierBarItemView> Items => _multiplierBarItems;

    /// <summary>Whether the items are there and labelled.</summary>
    public bool IsReady { get; private set; }

    /// <summary>An event without a multiplier shows no bar.</summary>
    public void Show(GenericProgressViewData? viewData)
    {
        _well.Active = viewData != null;
        _controller.Init();
        // Not awaited, so Show returns without waiting for the steps; they stop when the bar is
        // destroyed. Null steps play nothing.
        _controller.ShowProgress(viewData?.ProgressSteps, DestroyToken).Forget();
    }

    public override Task ShowIdleProgress(GenericProgressIdleBarComponentData data)
    {
        (IsReady, _missions) = (false, data.Config.Missions ?? []);
        // Items are kept while the count is the same, as Select writes their labels anew anyway.
        if (_multiplierBarItems.Count != _missions.Count)
            BuildItems();
        // Without a match this gives -1, and then no item is current or passed.
        Select(_missions.FindIndex(mission => mission.MissionIndex == data.LastMissionIndex));
        IsReady = true;
        return Task.CompletedTask;
    }

    /// <summary>
    /// Finishes at once, so the selection changes only through ShowIdleProgress and
    /// SetSelectedIndex.
    /// </summary>
    public override Task ShowProgress(GenericProgressBarComponentData data) => Task.CompletedTask;

    /// <param name="selected">From 0; -1 for none.</param>
    public void SetSelectedIndex(int selected)
    {
        if (IsReady)
            Select(selected);
    }

    private void BuildItems()
    {
        _multiplierBarItems.ForEach(item => item.DestroyNow());
        _multiplierBarItems.Clear();
        // Taking a gap off each item leaves room for the gaps between them and for the selected
        // one's growth. At a width of 700 with 5 missions, (700 - 40) / 5 - 14 = 118; five items,
        // four gaps and the growth of 14 make 660, the room inside the edges. Max keeps the
        // divisor above zero when there are no missions.
        var width = (_well.MinSize.X - 2 * Edge) / Math.Max(1, _missions.Count) - Gap;
        foreach (var _ in _missions)
        {
            _multiplierBarItems.Add(new(width, Gap));
            _multiplierBarItemsParent.Add(_multiplierBarItems[^1]);
        }
    }

    private void Select(int selected)
    {
        foreach (var (index, item) in _multiplierBarItems.Index())
        {
            // Must be set before the next call, which reads it to choose the mould.
            item.IsPassed = index < selected;
            item.InitializeMultiplierItem($"x{_missions[index].PointsMultiplier}", index == selected);
        }
    }
}

/// <summary>One step of the multiplier.</summary>
public sealed class TournamentMultiplierBarItemView : Plate
{
    /// <summary>
    /// Shared by the two plain moulds, the label's inset and CopySelectionTo, which shifts the
    /// number by half of it, 5, and cuts its height from 138 to 128. The current mould has a lip of
    /// its own.
    /// </summary>
    private const float Lip = 10;

    private static readonly Mould Current = new(Tone.Yellow) { Radius = 48, Lip = 14 };
    private static readonly Mould Passed = new(Tone.Violet) { Radius = 44, Lip = Lip, Outline = 0 };
    private static readonly Mould Ahead = new(Tone.Calm) { Radius = 44, Lip = Lip, Outline = 0 };
    private static readonly TextStyle CurrentText = Lettering.On(Tone.Yellow, 66);
    private static readonly TextStyle OtherText = Lettering.On(Tone.Calm, 46);

    private readonly Label _text = new(name: "Multiplier") { Inset = new(0, 0, 0, Lip) };
    private readonly Vector2 _size;
    private readonly Vector2 _currentSize;
    private bool _itemIsActive;

    /// <param name="growth">How much wider the present step is.</param>
    public TournamentMultiplierBarItemView(float width, float growth) : base(Ahead, "Step")
    {
        (_size, _currentSize) = (new(width, 86), new(width + growth, 138));
        Add(_text);
    }

    /// <summary>Whether the player has left it behind.</summary>
    public bool IsPassed { get; set; }

    public void InitializeMultiplierItem(string itemText, bool currentItemIsActive)
    {
        // Kept for Bounce, which also runs later from OnActiveChanged, and so set before the call
        // below.
        _itemIsActive = currentItemIsActive;
        (Name, Size) = currentItemIsActive ? ("Current", _currentSize) : ("Step", _size);
        // Being current outranks being passed.
        Mould = currentItemIsActive ? Current : IsPassed ? Passed : Ahead;
        (_text.Text, _text.Style) = (itemText, currentItemIsActive ? CurrentText : OtherText);
        Bounce();
    }

    /// <summary>Dresses a marker that moves over the bar, and the number on it, as this step looks when it is the present one.</summary>
    public void CopySelectionTo(Plate marker, Label number)
    {
        (marker.Mould, marker.Anchor, marker.Pivot, marker.Offset, marker.Size) = (Current, Side.Center, Pivot, Vector2.Zero, _currentSize);
        (number.Style, number.Anchor, number.Pivot) = (CurrentText, Side.Center, Side.Center);
        (number.Offset, number.Size) = (new(0, Lip / 2), _currentSize - new Vector2(0, Lip));
    }

    /// <summary>
    /// An item labelled while inactive skips its bounce, and makes up for it here when it becomes
    /// active.
    /// </summary>
    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        Bounce();
    }

    private void Bounce()
    {
        // Selecting the present step again repeats the punch, since nothing compares the old state
        // with the new.
        if (IsActive && _itemIsActive)
            this.PunchScale(new(0.12f), 0.35f, 4);
    }
}
