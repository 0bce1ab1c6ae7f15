using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>Shows how long the feature still runs. Its object is switched off when there is no end.</summary>
public sealed class IconTimerView(TimerView timerView) : Component, IIconViewComponent
{
    public void Initialize(IIconData data)
    {
        if (data is not ITimeData { TimeLeft: var timeLeft })
            return;
        Owner.Active = timeLeft.Value != TimeSpan.MaxValue;
        if (Owner.Active)
            timerView.BindTimer(timeLeft);
    }

    protected override void OnDestroy() => timerView.UnBindTimer();
}

/// <summary>Shows how many things wait behind the icon, if any do.</summary>
public sealed class GenericBadgeCounterView(Label? counterText, SceneObject? badgeIndicator) : Component, IIconViewComponent
{
    private BindableProperty<int>? _counterProperty;

    public bool IsCounterShown => _counterProperty is { Value: > 0 };

    public void Initialize(IIconData data)
    {
        Unbind();
        _counterProperty = (data as IGenericBadgeCounterData)?.BadgeCounter;
        if (_counterProperty != null)
            _counterProperty.OnValueChanged += UpdateView;
        UpdateView(0);
    }

    protected override void OnDestroy() => Unbind();

    private void UpdateView(int _)
    {
        if (IsCounterShown && counterText.Exists())
            counterText.Text = $"{_counterProperty!.Value}";
        if (badgeIndicator.Exists())
            badgeIndicator.Active = IsCounterShown;
    }

    private void Unbind()
    {
        if (_counterProperty != null)
            _counterProperty.OnValueChanged -= UpdateView;
        _counterProperty = null;
    }
}

/// <summary>Shows an exclamation mark while the feature calls for attention.</summary>
public class GenericBadgeIndicatorView(SceneObject? exclamationMark) : Component, IIconViewComponent
{
    private BindableProperty<bool>? _exclamationMarkEnabledProperty;
    private string _eventId = "";

    public virtual void Initialize(IIconData data)
    {
        if (!exclamationMark.Exists())
            return;
        Unbind();
        if (data is not IGenericBadgeIndicatorData { BadgeIndicatorEnabled: { } isEnabled })
        {
            exclamationMark.Active = false;
            return;
        }

        _eventId = data.Id;
        _exclamationMarkEnabledProperty = isEnabled;
        isEnabled.ValueChanged += UpdateExclamationMark;
        UpdateExclamationMark(isEnabled.Value);
    }

    protected override void OnDestroy() => Unbind();

    protected virtual void UpdateExclamationMark(bool value)
    {
        SignalBus.Get<IconUpdateExclamationMarkSignal>().Invoke(_eventId, value);
        if (exclamationMark.Exists())
            exclamationMark.Active = value;
    }

    private void Unbind()
    {
        if (_exclamationMarkEnabledProperty != null)
            _exclamationMarkEnabledProperty.ValueChanged -= UpdateExclamationMark;
        _exclamationMarkEnabledProperty = null;
    }
}

/// <summary>Shows how far the player is on the way to the feature's goal.</summary>
public sealed class GenericProgressView(ProgressBarComponent? progressBarComponents, ScenarioBase? preProgressScenario = null)
    : Component, IIconViewComponent
{
    private BindableProperty<int>? _progress;
    private BindableProperty<int>? _targetProgress;
    private bool _isInitialized;

    public void Initialize(IIconData data)
    {
        if (!progressBarComponents.Exists())
            return;
        Unbind();
        if (data is not IGenericProgressData progressData)
            return;
        (_progress, _targetProgress) = (progressData.Progress, progressData.TargetProgress);
        _progress.OnValueChanged += UpdateProgress;
        _targetProgress.OnValueChanged += UpdateProgress;
        if (_isInitialized)
            return;
        _isInitialized = true;
        ShowProgress();
    }

    protected override void OnDestroy() => Unbind();

    private void UpdateProgress(int _) => Refresh().Forget();

    private async Task Refresh()
    {
        await preProgressScenario.ExecuteCommandsSafe();
        ShowProgress();
    }

    private void ShowProgress()
    {
        if (progressBarComponents.Exists() && _progress != null)
            progressBarComponents.SetProgress(_progress.Value, 0, _targetProgress!.Value);
    }

    private void Unbind()
    {
        if (_progress == null || _targetProgress == null)
            return;
        _progress.OnValueChanged -= UpdateProgress;
        _targetProgress.OnValueChanged -= UpdateProgress;
        (_progress, _targetProgress) = (null, null);
    }
}
