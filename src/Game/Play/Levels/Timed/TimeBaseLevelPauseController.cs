using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Holds a timed level up behind the pause pop-up.</summary>
public interface ITimeBaseLevelPauseController
{
    void DeactivatePausePopUp();

    /// <param name="force">Also when something covers the level already.</param>
    void ActivatePausePopUp(bool force);
}

/// <summary>Opens the pop-up when the player leaves the window, and gives the time that playing on brings.</summary>
public sealed class TimeBaseLevelPauseController(
    ITimeBaseLevelActivationProvider activation,
    ITimeBaseLevelTimerController timer,
    ITimeBaseLevelViewProvider views,
    ILevelRaycastDetectorController cover) : ITimeBaseLevelPauseController, IListener
{
    private const float CountUpSeconds = 0.8f;

    private bool _inPauseMode;

    public void Listen(Subscriptions signals) => signals
        .On(SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>(), OnOutOfTimeRevive)
        .On(SignalBus.Get<OnApplicationPauseSignal>(), _ => OnPlayerAway())
        .On(SignalBus.Get<OnApplicationFocusSignal>(), OnApplicationFocus)
        .On<TimeBaseLevelContinueClickedSignal>(DeactivatePausePopUp)
        .On<SettingsPopupClosedSignal>(DeactivatePausePopUp)
        .On<AreYouSureV2FlowStartedSignal>(DeactivatePausePopUp)
        .On<AreYouSureV2PopupClosedSignal>(DeactivatePausePopUp)
        .On(add => views.OnPausePopUpRegisterEvent += add, remove => views.OnPausePopUpRegisterEvent -= remove, OnTimerRegistered);

    public void AddTime(float totalSeconds) => timer.AddTime(totalSeconds, duration: 0);

    public void ActivatePausePopUp(bool force)
    {
        if (force || !cover.IsBlocked())
            views.GetPausePopUpView()?.Activate();
    }

    public void DeactivatePausePopUp()
    {
        _inPauseMode = false;
        views.GetPausePopUpView()?.Deactivate();
    }

    private void OnOutOfTimeRevive(int seconds)
    {
        // Almost a second more, as at the start, so that the full time is seen for as long as every other number.
        if (activation.IsTimeBaseLevelActive && seconds > 0)
            timer.AddTime(seconds + 1 - TimeBaseLevelConst.TimeBaseLevelTimerTolerance, CountUpSeconds);
    }

    private void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus)
            OnPlayerAway();
    }

    // The first level has no settings to open.
    private void OnPlayerAway()
    {
        if (!activation.IsTimeBaseLevelActive || PlayerData.Progress == 0 || cover.IsBlocked())
            return;

        _inPauseMode = true;
        ActivatePausePopUp(force: false);
    }

    private void OnTimerRegistered()
    {
        if (_inPauseMode)
            ActivatePausePopUp(force: false);
    }
}
