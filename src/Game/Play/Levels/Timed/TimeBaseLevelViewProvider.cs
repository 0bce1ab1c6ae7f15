namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Knows the clock and the pause pop-up of the play screen that is open. Unregistering another one changes nothing.</summary>
public interface ITimeBaseLevelViewProvider
{
    /// <summary>A clock has registered.</summary>
    event Action? OnPausePopUpRegisterEvent;

    Element? SettingsButton { get; }

    void RegisterSettingsButton(Element button);

    void UnregisterSettingsButton(Element button);

    void RegisterTimer(TimeBaseLevelTimerView view);

    void RegisterPausePopUp(TimeBaseLevelPausePopUpView view);

    void UnRegisterTimer(TimeBaseLevelTimerView view);

    void UnRegisterPausePopUp(TimeBaseLevelPausePopUpView view);

    TimeBaseLevelTimerView? GetTimerView();

    TimeBaseLevelPausePopUpView? GetPausePopUpView();
}

public sealed class TimeBaseLevelViewProvider : ITimeBaseLevelViewProvider
{
    private TimeBaseLevelTimerView? _timerView;
    private TimeBaseLevelPausePopUpView? _pausePopUpView;

    public event Action? OnPausePopUpRegisterEvent;

    public Element? SettingsButton { get; private set; }

    public void RegisterSettingsButton(Element button) => SettingsButton = button;

    public void UnregisterSettingsButton(Element button)
    {
        if (SettingsButton == button)
            SettingsButton = null;
    }

    public void RegisterTimer(TimeBaseLevelTimerView view)
    {
        _timerView = view;
        OnPausePopUpRegisterEvent?.Invoke();
    }

    public void RegisterPausePopUp(TimeBaseLevelPausePopUpView view) => _pausePopUpView = view;

    public void UnRegisterTimer(TimeBaseLevelTimerView view)
    {
        if (_timerView == view)
            _timerView = null;
    }

    public void UnRegisterPausePopUp(TimeBaseLevelPausePopUpView view)
    {
        if (_pausePopUpView == view)
            _pausePopUpView = null;
    }

    public TimeBaseLevelTimerView? GetTimerView() => _timerView is { IsDestroyed: false } ? _timerView : null;

    public TimeBaseLevelPausePopUpView? GetPausePopUpView() => _pausePopUpView is { IsDestroyed: false } ? _pausePopUpView : null;
}
