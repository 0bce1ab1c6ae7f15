using Oravine.Game.Base.Localization;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Plants;

namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>A month on a sheet: its plant, its milestones and its days, with arrows to the months beside it.</summary>
public sealed class DailyQuestMonthModule : Element
{
    private const float TickFlight = 0.7f;
    private const float TickArc = 160;
    private const float HeaderHeight = 76;
    private const float Foot = 44;

    private static readonly Mould TickPlate = new(Tone.Green) { Radius = 60, Lip = 8, Rim = 8 };

    private readonly Panel _sheet = new(Text.Of("MONTH_1")) { Dock = Side.Top, Size = new(1010, 1380) };
    private readonly PlantPopUpProgressController _plant = new();
    private readonly DailyPuzzleProgressController _milestones = new();
    private readonly SmallButton _next;
    private readonly SmallButton _previous;
    private readonly Column _column;
    private IDailyPuzzleController _puzzles = null!;
    private MonthModuleLogicUnit _months = null!;
    private CancellationTokenSource _celebration = new();

    public DailyQuestMonthModule() : base("Month")
    {
        _next = SmallButton.WithIcon("icons/next", () => Turn(1), Tone.Violet);
        _previous = SmallButton.WithIcon("icons/back", () => Turn(-1), Tone.Violet);
        (_next.Anchor, _next.Offset) = (Side.Top, new(458, -4));
        (_previous.Anchor, _previous.Offset) = (Side.Top, new(-458, -4));
        _column = new Column(22)
        {
            Dock = Side.Top, Offset = new(0, -HeaderHeight), Content = [Caption("DAILY_PLANT_TRACK"), _plant, Caption("DAILY_CHEST_TRACK"), _milestones, Calendar],
        };
        _sheet.Content = [_column, _next, _previous];
        Content = [_sheet];
    }

    /// <summary>Another month shows, or the same one anew.</summary>
    public event Action? MonthShown;

    public KalenderController Calendar { get; } = new();

    /// <summary>What stands on the sheet's lower edge moves with it.</summary>
    public Element Sheet => _sheet;

    public DateTime Month => _months.CurrentDisplayingDate;

    public void Initialize(IDailyPuzzleController puzzles)
    {
        _puzzles = puzzles;
        _months = new(puzzles.FirstDay, puzzles.Today);
        Show(puzzles.CurrentSelectedDay, puzzles.CurrentSelectedDay);
    }

    /// <summary>
    /// Lets the player see what a day that was just won has changed: its tick flies to the milestones, and the plant grows.
    /// Until somebody can see it, everything stands as it was before.
    /// </summary>
    public async Task Celebrate(DateTime day, Func<bool> isSeen)
    {
        Show(day, null);
        if (Calendar.Find(day) is not { } button)
            return;
        var (token, won, wonDays) = (_celebration.Token, button.Data, _puzzles.GetCompletedDays(day));
        button.Initialize(won with { DayState = day.Date == _puzzles.Today ? DayState.Today : DayState.NotCompleted });
        button.Interactable = false;
        ShowProgress(wonDays - 1);
        await Wait.Until(isSeen, token);
        await Wait.UnscaledSeconds(0.4, token);

        button.Initialize(won);
        button.PunchScale(new(0.2f), 0.5f, swings: 3).Unscaled();
        await Wait.UnscaledSeconds(0.4, token);

        await FlyTick(button.WorldPosition, _milestones.FlyingAiTarget.WorldPosition, token);
        ShowProgress(wonDays, playAnimations: true);
    }

    // The wait for the curtain would outlive the page.
    protected override void OnDestroyed()
    {
        _celebration.Cancel();
        base.OnDestroyed();
    }

    private static Label Caption(string key) => new(Text.Of(key)) { Size = new(860, 50), Style = Lettering.Heavy(42), Color = Palette.Caption };

    private async Task FlyTick(Vector3 from, Vector3 to, CancellationToken token)
    {
        var tick = new Plate(TickPlate, "Flying tick") { Size = new(108), Content = [new Picture("icons/check") { Size = new(72), Offset = new(0, 4) }] };
        Add(tick);
        try
        {
            await Tween.To(0f, 1f, TickFlight, t =>
            {
                var place = Vector3.Lerp(from, to, t);
                tick.WorldPosition = place with { Y = place.Y + MathF.Sin(t * MathF.PI) * TickArc };
                tick.Scale = new(1 + 0.4f * MathF.Sin(t * MathF.PI) - 0.3f * t);
            }).Ease(Ease.InOutQuad).Unscaled().LinkTo(tick).Finished(token);
        }
        finally
        {
            tick.Destroy();
        }
    }

    private void Turn(int months)
    {
        var month = Month.AddMonths(months);
        if (!_months.TryShow(month))
            return;
        DailyPuzzleClicks.Report(months > 0 ? DailyPuzzleViewClickType.Next_month : DailyPuzzleViewClickType.Prev_month, Month);
        Show(month, null);
    }

    private void Show(DateTime month, DateTime? wish)
    {
        _celebration.Cancel();
        _celebration = new();
        _months.TryShow(month);
        _sheet.Headline!.Text = LocalizationUtil.Fill("MONTH_YEAR", ("MONTH", Text.Of($"MONTH_{Month.Month}")), ("YEAR", Month.Year));
        Calendar.Initialize(new(Month, _puzzles.GetDayState), wish);
        ShowProgress(_puzzles.GetCompletedDays(Month));
        (_next.Interactable, _previous.Interactable) = (_months.HasNext, _months.HasPrevious);
        _sheet.Size = _sheet.Size with { Y = HeaderHeight + _column.Measure(Axis.Vertical).Preferred + Foot };
        MonthShown?.Invoke();
    }

    private void ShowProgress(int wonDays, bool playAnimations = false)
    {
        _plant.Initialize(QuestData.GetTargetPlantId(Month), QuestData.GetPlantProgressData(Month, wonDays), playAnimations);
        _milestones.UpdateData(_puzzles.GetMissions(Month), wonDays, playAnimations);
    }
}
