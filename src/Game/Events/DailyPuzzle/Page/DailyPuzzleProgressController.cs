using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A milestone of the month: a chest, and how many won days open it.</summary>
public sealed class MilestoneProgressPoint : Button
{
    private readonly Picture _chest = new("icons/chest", "Chest") { Size = new(112), Shadow = 6 };
    private readonly Badge _target = new(default, Palette.Violet) { Anchor = Side.Bottom, Offset = new(0, -6) };
    private readonly Badge _checkmark = Badge.WithIcon("icons/check", Palette.Green);

    private Mission? _mission;

    public MilestoneProgressPoint() : base("Milestone")
    {
        Clicked += ShowGifts;
        (Size, _checkmark.Anchor, _checkmark.Offset) = (new(112), Side.Bottom, new(0, -6));
        Content = [_chest, _target, _checkmark];
    }

    /// <summary>The won days that open it.</summary>
    public int TargetProgress => _mission?.TargetPoint ?? 0;

    public bool IsReached => _checkmark.Active;

    public void Initialize(Mission mission)
    {
        _mission = mission;
        Name = $"Chest of day {mission.TargetPoint}";
        _target.Text = $"{mission.TargetPoint}";
    }

    public void UpdateProgress(int currentProgress)
    {
        _checkmark.Active = currentProgress >= TargetProgress;
        _target.Active = !IsReached;
        _chest.Art = IsReached ? "icons/chest-wood-open" : "icons/chest";
    }

    private void ShowGifts()
    {
        var chest = DailyPuzzleViewClickType.Chest_1 + _mission!.MissionIndex;
        DailyPuzzleClicks.Report(chest);
        SignalBus.Get<DisplayBubbleChestSignal>().Invoke(
            new([.. _mission.Gifts], new(0, 60), this, new(0, 1), BubbleChestDisplayKind.ChestToolTip), new("DailyPuzzle", null, _mission.MissionIndex, $"{chest}"));
    }
}

/// <summary>How far the player has come through the month's milestones. Each of them has an equal part of the bar.</summary>
public sealed class DailyPuzzleProgressController : Element
{
    private const float Length = 860;
    private const float FillSeconds = 0.7f;

    private readonly ProgressBar _fill = new() { Size = new(Length, 60) };
    private readonly List<MilestoneProgressPoint> _points = [];
    private Tween? _filling;

    public DailyPuzzleProgressController() : base("Milestones")
    {
        Size = new(Length, 130);
        Content = [_fill, FlyingAiTarget];
    }

    /// <summary>The end of the filled part, where the ticks of won days arrive.</summary>
    public Element FlyingAiTarget { get; } = new Slot("Tip");

    /// <param name="animate">Whether the latest day is seen to arrive.</param>
    public void UpdateData(IReadOnlyList<Mission> milestones, int wonDays, bool animate = false)
    {
        while (_points.Count < milestones.Count)
        {
            _points.Add(new());
            Add(_points[^1]);
        }

        for (var i = 0; i < _points.Count; i++)
        {
            _points[i].Active = i < milestones.Count;
            if (!_points[i].Active)
                continue;
            _points[i].Offset = new(((i + 1f) / milestones.Count - 0.5f) * Length - 30, 4);
            _points[i].Initialize(milestones[i]);
            _points[i].UpdateProgress(animate ? wonDays - 1 : wonDays);
        }

        _filling?.Kill();
        MoveBar(GetFill(milestones, animate ? wonDays - 1 : wonDays));
        if (animate)
            _filling = Tween.To(_fill.Value, GetFill(milestones, wonDays), FillSeconds, MoveBar).Ease(Ease.OutQuad).Unscaled().Of(_fill).OnComplete(() => Reach(wonDays));
    }

    /// <summary>The filled part of the bar, from 0 to 1.</summary>
    public static float GetFill(IReadOnlyList<Mission> milestones, int wonDays)
    {
        for (var i = 0; i < milestones.Count; i++)
        {
            var (start, target) = (milestones[i].StartPoint, milestones[i].TargetPoint);
            if (wonDays < target)
                return (i + (float)Math.Max(wonDays - start, 0) / (target - start)) / milestones.Count;
        }

        return milestones.Count > 0 ? 1 : 0;
    }

    private void MoveBar(float fill)
    {
        _fill.Value = fill;
        FlyingAiTarget.Offset = new((fill - 0.5f) * Length, 0);
    }

    private void Reach(int wonDays)
    {
        foreach (var point in _points.Where(point => point.TargetProgress == wonDays))
        {
            point.UpdateProgress(wonDays);
            point.PunchScale(new(0.3f), 0.8f, swings: 4).Unscaled();
        }
    }
}
