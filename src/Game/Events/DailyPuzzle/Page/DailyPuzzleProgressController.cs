using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Events.DailyPuzzle.Months;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A milestone on the bar: so many won days, and a tick once there are as many.</summary>
public sealed class MilestoneProgressPoint : Element
{
    private readonly Badge _targetWinCountText = new(default, Palette.Violet) { Scale = new(1.1f) };
    private readonly Badge _checkmark = Badge.WithIcon("icons/check", Palette.Green);
    private int _targetProgress;

    public MilestoneProgressPoint() : base("Milestone")
    {
        (Size, _checkmark.Scale) = (new(DailyPuzzleProgressController.MilestoneWidth), new(1.25f));
        Content = [_targetWinCountText, _checkmark];
    }

    public bool IsReached => _checkmark.Active;

    public void SetTargetProgress(int targetProgress)
    {
        (_targetProgress, Name) = (targetProgress, $"Milestone of day {targetProgress}");
        _targetWinCountText.Text = $"{targetProgress}";
    }

    public void UpdateProgress(int currentProgress)
    {
        var wasReached = IsReached;
        (_checkmark.Active, _targetWinCountText.Active) = (currentProgress >= _targetProgress, currentProgress < _targetProgress);
        if (IsReached && !wasReached)
            this.Jump(0.3f, 0.8f).Unscaled();
    }
}

/// <summary>How far the player has come through the month's milestones. Each of them has an equal part of the bar.</summary>
public sealed class DailyPuzzleProgressController : Component, IDailyPuzzleProgressView
{
    public const float BarSize = 820;
    public const float MilestoneWidth = 60;

    // The round beginning of the bar, which is filled from the start.
    private const float StartWidth = 56;
    private const int MostMilestones = 5;

    private readonly ProgressBar _fill = new() { Size = new(BarSize, 64) };
    private readonly List<MilestoneProgressPoint> _milestoneProgressPoints = [];
    private IDailyPuzzleController _controller = null!;
    private IDailyPuzzleFtueDataProvider _ftue = null!;
    private ILogger _logger = null!;
    private IReadOnlyList<Mission> _missions = [];
    private DailyPuzzleVisualConfig _visualConfig = new();
    private int _currentProgress;
    private Tween? _filling;

    public DailyPuzzleProgressController()
    {
        for (var i = 0; i < MostMilestones; i++)
            _milestoneProgressPoints.Add(new() { Active = false });
        View = new("Milestones") { Size = new(BarSize, 84), Content = [_fill, .. _milestoneProgressPoints, FlyingAiTarget, this] };
    }

    public Slot View { get; }

    /// <summary>The end of the filled part, where the ticks of won days arrive.</summary>
    public Element FlyingAiTarget { get; } = new Slot("Tip");

    /// <summary>Where a milestone stands, from the middle of the bar.</summary>
    public static float PlaceOf(int milestone, int count) => BarSize * ((milestone + 1f) / count - 0.5f) - MilestoneWidth / 2;

    /// <summary>The filled part of a bar, from 0 to 1. It runs between the milestones' icons, and past one that is reached.</summary>
    public static float GetFill(IReadOnlyList<Mission> missions, int missionIndex, int amount, float barSize = BarSize)
    {
        var (share, icon) = (1f / missions.Count, MilestoneWidth / 2 / barSize);
        var (start, lead) = missionIndex > 0 ? (missions[missionIndex - 1].TargetPoint, icon) : (0, StartWidth / barSize);
        var span = share - lead - icon;
        var length = missions[missionIndex].TargetPoint - start;
        var done = length > 0 ? Math.Clamp((float)(amount - start) / length, 0, 1) : 1;
        if (done == 0 && missionIndex > 0)
            lead = 0;
        else if (done == 1)
            lead += icon;
        return lead + share * missionIndex + done * span;
    }

    [Inject]
    public void Inject(IDailyPuzzleController controller, IDailyPuzzleFtueDataProvider ftue, ILogger logger) => (_controller, _ftue, _logger) = (controller, ftue, logger);

    public void Initialize() => _controller.RegisterProgressBarView(this);

    public async Task InitData(IReadOnlyList<Mission> milestones, DailyPuzzleProgressStateData data, DailyPuzzleVisualConfig dailyPuzzleVisualConfig)
    {
        (_missions, _visualConfig, _currentProgress) = (milestones, dailyPuzzleVisualConfig, data.DynamicDataPerEvent.Count);
        foreach (var (i, point) in _milestoneProgressPoints.Index())
        {
            point.Active = i < milestones.Count;
            if (!point.Active)
                continue;
            point.Offset = new(PlaceOf(i, milestones.Count), 0);
            point.SetTargetProgress(milestones[i].TargetPoint);
            point.UpdateProgress(_currentProgress);
        }

        // The player is to see what a month brings that was carried over.
        if (data.IsMigrated && !_ftue.HasFtueBeenShown)
            await UpdateData(data with { MissionIndex = 0, CurrentAmount = 0, DynamicDataPerEvent = [], Extension = null }, animate: false, migrated: true);
        else
            await MoveBar(data, animate: false, migrated: false);
    }

    public async Task UpdateData(DailyPuzzleProgressStateData data, bool animate, bool migrated)
    {
        var wonDays = data.DynamicDataPerEvent.Count;
        if (_currentProgress >= wonDays && !migrated)
            return;
        await MoveBar(data, animate, migrated);
        ShowProgress(migrated ? Math.Min(data.CurrentAmount, wonDays) : wonDays, animate);
        await MoveBar(data, animate, migrated: false);
        ShowProgress(wonDays, animate);
    }

    private void ShowProgress(int progress, bool animate)
    {
        var reached = _milestoneProgressPoints.Count(point => point is { Active: true, IsReached: true });
        foreach (var point in _milestoneProgressPoints.Where(point => point.Active))
            point.UpdateProgress(progress);
        if (animate && _milestoneProgressPoints.Count(point => point is { Active: true, IsReached: true }) > reached)
            SoundManager.Instance?.PlaySoundFx(SoundFxType.TimeBaseBonusMilestoneReached);
        _currentProgress = progress;
    }

    private Task MoveBar(DailyPuzzleProgressStateData data, bool animate, bool migrated)
    {
        _filling?.Kill();
        if (_missions.Count == 0)
            _logger.Error($"No milestones configured for DailyPuzzle event: {data.EventId}", "daily-puzzle");
        var fill = _missions.Count == 0 ? 0 : GetFill(_missions, Math.Clamp(data.MissionIndex, 0, _missions.Count - 1), data.CurrentAmount);
        if (!animate || MathF.Abs(fill - FillAmount) < 0.001f)
        {
            FillAmount = fill;
            return Task.CompletedTask;
        }

        _filling = Tween.To(() => FillAmount, fill, (migrated ? 30 : 15) / _visualConfig.ProgressBarFillTime, now => FillAmount = now).Ease(Ease.OutQuad).Unscaled().LinkTo(this);
        return _filling.Finished();
    }

    private float FillAmount
    {
        get;
        set
        {
            // The bar's own value begins behind its first drop.
            field = value;
            _fill.Value = (value * BarSize - StartWidth) / (BarSize - StartWidth);
            FlyingAiTarget.Offset = new((value - 0.5f) * BarSize, 0);
        }
    }
}
