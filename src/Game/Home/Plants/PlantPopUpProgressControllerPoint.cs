/*
 * Draws one stage as a pale shade with the full picture over it, and, except for the first stage,
 * a bar with a day counter. Initialize must come first, since it stores the point that the fill,
 * the counter and the animation are worked out from. After it, ShowCounter or Animate may be
 * called on the point that has the latest day. Bar and counter move together through MoveBar.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Game.Home.Plants;

/// <summary>A stage of the plant, with the bar that leads to it. The first stage has no bar: it is there from the start.</summary>
public sealed class PlantPopUpProgressControllerPoint : Element
{
    private const float BarLength = 104;
    private const float StageSize = 138;
    private const float AnimationDelay = 1;
    private const float ProgressAnimationDuration = 0.7f;
    /// <summary>
    /// Keeps the counter off the very start of the bar: one day of ten would fill 0.1 but is shown
    /// as 0.2.
    /// </summary>
    private const float LeastFill = 0.2f;

    private static readonly Mould Plate = Moulds.Card;

    private readonly Picture _shade = new(null, "Shade") { Inset = new(6, 6, 0, 14), KeepShape = true, Alpha = 0.22f };
    private readonly Picture _stage = new(null, "Stage")
    {
        Inset = new(6, 6, 0, 14), KeepShape = true, Mode = PictureMode.Filled, FillMethod = FillMethod.Vertical,
    };

    private readonly Label _target = new(name: "Target") { Dock = Side.Bottom, Offset = new(0, -56), Size = new(StageSize, 48), Style = Lettering.LargeCaption, Color = Palette.Plum };
    private readonly ProgressBar? _bar;
    private readonly Badge _counter = new(default, Palette.Violet) { Anchor = Side.Top, Offset = new(0, 34), Active = false };
    private PlantPopUpProgressPoint _point = new(0, 0, 0, 0);
    private Tween? _animation;

    public PlantPopUpProgressControllerPoint(bool hasBar) : base("Point")
    {
        // With a bar the point is 138 + 104 = 242 wide, without one 138.
        Size = new(StageSize + (hasBar ? BarLength : 0), StageSize);
        Add(new Plate(Plate) { Dock = Side.Right, Size = new(StageSize), Content = [_shade, _stage, _target] });
        if (!hasBar)
            return;
        // The bar is 16 longer than its space and starts 8 before it, so it reaches 8 past either
        // end.
        _bar = new() { Dock = Side.Left, Offset = new(-8, 0), Size = new(BarLength + 16, 52), Content = [_counter] };
        Add(_bar);
    }

    private float Fill => FillAt(_point.currentWinCount);

    /// <summary>Shows the stage as it was reached, without a counter.</summary>
    public void Initialize(PlantStagesContainer plant, PlantPopUpProgressPoint point, int currentStage)
    {
        // A tween left from an earlier showing would go on writing its old fill over the new
        // values.
        _animation?.Kill();
        _point = point;
        _shade.Art = _stage.Art = plant.GetPlantStageSprite(point.stage);
        _stage.Active = point.stage <= currentStage;
        _stage.FillAmount = IsReached ? 1 : 0;
        _counter.Active = false;
        if (_bar == null)
            return;
        _target.Text = $"{point.targetWinCount}";
        _bar.Value = Fill;
    }

    /// <summary>Counts the days on the bar.</summary>
    public void ShowCounter()
    {
        _animation?.Kill();
        if (_bar == null)
            return;
        (_counter.Active, _counter.Text) = (true, $"{_point.currentWinCount}");
        MoveBar(Math.Max(Fill, LeastFill));
    }

    /// <summary>As <see cref="ShowCounter"/>, but the latest day is seen to arrive.</summary>
    public void Animate()
    {
        ShowCounter();
        if (_bar == null)
            return;
        // The end is read back from the bar because ShowCounter has just set it, least fill
        // included. With 3 days before, a target of 8 and 5 days won, the bar runs from 0.2 to
        // 0.4.
        var (from, to) = (FillAt(_point.currentWinCount - 1), _bar.Value);
        // Bar and picture go back to their start before the delay; otherwise the finished state
        // would show for that second and then jump back.
        MoveBar(from);
        _stage.FillAmount = 0;
        _animation = Tween.To(0f, 1f, ProgressAnimationDuration, t =>
        {
            MoveBar(from + (to - from) * t);
            _stage.FillAmount = IsReached ? t : 0;
        }).Delay(AnimationDelay).Unscaled().LinkTo(this);
    }

    /// <summary>
    /// This is an equality, so the count has to stop at the target for a stage that was passed to
    /// stay full.
    /// </summary>
    private bool IsReached => _point.currentWinCount == _point.targetWinCount;

    /// <summary>
    /// Equal counts would divide by zero, so they give 0. The clamp also covers Animate's day
    /// before, which can lie below the start of the bar.
    /// </summary>
    private float FillAt(int days) => _point.targetWinCount == _point.previousWinCount
        ? 0
        : Math.Clamp((float)(days - _point.previousWinCount) / (_point.targetWinCount - _point.previousWinCount), 0, 1);

    private void MoveBar(float fill)
    {
        _bar!.Value = fill;
        // The offset is measured from the bar's middle. On a bar 120 wide, a fill of 0.2 gives
        // -36, 0.5 gives 0 and 1 gives 60.
        _counter.Offset = _counter.Offset with { X = _bar.Size.X * (fill - 0.5f) };
    }
}
