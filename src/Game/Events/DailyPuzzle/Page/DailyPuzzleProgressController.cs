using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A milestone of the month: a chest, and how many won days open it.</summary>
public sealed class MilestoneProgressPoint : Element
{
    private readonly Picture _chest = new("icons/chest", "Chest") { Size = new(112), Shadow = 6 };
    private readonly Badge _target = new(default, Palette.Violet) { Anchor = Side.Bottom, Offset = new(0, -6) };
    private readonly Badge _checkmark = Badge.WithIcon("icons/check", Palette.Green);
    private int _targetProgress;

    public MilestoneProgressPoint() : base("Milestone")
    {
        (Size, _checkmark.Anchor, _checkmark.Offset) = (new(112), Side.Bottom, new(0, -6));
        Content = [_chest, _target, _checkmark];
    }

    public void SetTargetProgress(int targetProgress)
    {
        _targetProgress = targetProgress;
        _target.Text = $"{targetProgress}";
    }

    public void UpdateProgress(int currentProgress)
    {
        var isReached = currentProgress >= _targetProgress;
        (_checkmark.Active, _target.Active) = (isReached, !isReached);
        _chest.Art = isReached ? "icons/chest-open" : "icons/chest";
    }
}

/// <summary>How far the player has come through the month's milestones. Each of them has an equal part of the bar.</summary>
public sealed class DailyPuzzleProgressController : Element
{
    private const float Length = 860;
    private const float FillSeconds = 0.7f;

    private readonly ProgressBar _fill = new() { Size = new(Length, 60) };
    private readonly List<MilestoneProgressPoint> _points = [];

    public DailyPuzzleProgressController() : base("Milestones")
    {
        Size = new(Length, 130);
        Add(_fill);
    }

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
            _points[i].SetTargetProgress(milestones[i].TargetPoint);
            _points[i].UpdateProgress(wonDays);
        }

        if (!animate)
        {
            _fill.Value = GetFill(milestones, wonDays);
            return;
        }

        _fill.Value = GetFill(milestones, wonDays - 1);
        _fill.ProgressTo(GetFill(milestones, wonDays), FillSeconds).Unscaled();
        if (milestones.ToList().FindIndex(milestone => milestone.TargetPoint == wonDays) is >= 0 and var reached)
            _points[reached].PunchScale(new(0.3f), 0.8f, swings: 4).Delay(FillSeconds).Unscaled();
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
}
