using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Shows on a label how much time is left, as long as it is seen.</summary>
public class TimerView(ITextHolder text, TimeFormatterKind timeFormatter = TimeFormatterKind.CountdownFormatter) : Component
{
    private const string DefaultTimeFormat = "{0}";

    private IFormatter<double>? _formatter;
    private string? _timerKey;
    private BindableProperty<TimeSpan>? _secondsLeftProperty;

    /// <summary>Raised with every update from zero on.</summary>
    public event Action? OnTimerFinished;

    protected ITextHolder Label => text;

    public void BindTimer(BindableProperty<TimeSpan>? secondsLeft)
    {
        UnBindTimer();
        _secondsLeftProperty = secondsLeft;
        if (secondsLeft == null || !IsLive)
            return;
        secondsLeft.ValueChanged += UpdateText;
        UpdateText(secondsLeft.Value);
    }

    /// <summary>Stops following the time. The view takes it up again when it is next switched on.</summary>
    public void UnBindTimer()
    {
        if (_secondsLeftProperty != null)
            _secondsLeftProperty.ValueChanged -= UpdateText;
    }

    public void UpdateTimerText(float secondsLeft) => UpdateText(TimeSpan.FromSeconds(secondsLeft));

    public virtual void UpdateText(TimeSpan value)
    {
        if (value <= TimeSpan.Zero)
            OnTimerFinished?.Invoke();
        KeepKey();
        _formatter ??= QiroApplication.RootContainer.Resolve<TimeFormatterFactory>().Create(timeFormatter);
        text.Text = Text.Of(_timerKey!, DefaultTimeFormat, _formatter.Format(value.TotalSeconds));
    }

    /// <summary>Remembers the label's own key, which may put words around the time, before anything else is written there.</summary>
    protected void KeepKey() => _timerKey ??= text.Text.Key ?? "";

    protected override void OnEnable() => BindTimer(_secondsLeftProperty);

    protected override void OnDisable() => UnBindTimer();
}

/// <summary>Says at the end that it is over, and can play something then and when time is added.</summary>
public sealed class TimerViewWithEnd(ITextHolder text, TimeFormatterKind timeFormatter = TimeFormatterKind.CountdownFormatter)
    : TimerView(text, timeFormatter)
{
    private bool _playedEndScenario;

    public string TimeEndKey { get; init; } = "FINISHED";

    public string TimeEndDefaultValue { get; init; } = "Finish";

    public ScenarioBase? ScenarioToPlayOnEnd { get; init; }

    public ScenarioBase? ScenarioToPlayOnResume { get; init; }

    /// <summary>Whether the end is written as a word, not as a time.</summary>
    public bool DisplayFinishInTimer { get; init; } = true;

    /// <summary>Counts down on a pill how long an event still runs.</summary>
    public static TimerView On(Pill pill, ScenarioBase? onEnd = null)
    {
        var timer = new TimerViewWithEnd(pill.Label, TimeFormatterKind.LegacyDurationFormatter) { ScenarioToPlayOnEnd = onEnd };
        pill.Add(timer);
        return timer;
    }

    public override void UpdateText(TimeSpan value)
    {
        KeepKey();
        // The last second is the end: "0:01" would stay on the label when nothing is counted any more.
        var isOver = value.TotalSeconds <= 1;
        if (isOver && DisplayFinishInTimer)
            Label.Text = Text.Of(TimeEndKey, TimeEndDefaultValue);
        else
            base.UpdateText(value);

        if (isOver == _playedEndScenario || isOver && ScenarioToPlayOnEnd == null)
            return;
        _playedEndScenario = isOver;
        (isOver ? ScenarioToPlayOnEnd : ScenarioToPlayOnResume).ExecuteSafe();
    }
}
