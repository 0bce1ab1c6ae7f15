using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Settings;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>The pause pop-up of timed levels, for which the settings serve.</summary>
public sealed class TimeBaseLevelPausePopUpView : Component
{
    private bool _isOpen;

    public static void OnContinueClicked() => SignalBus.Get<TimeBaseLevelContinueClickedSignal>().Invoke();

    public void Activate()
    {
        if (_isOpen)
            return;

        _isOpen = true;
        SettingsScreenOpenButton.OpenSettings(SettingsLocation.NormalInGame);
        SignalBus.Get<TimeBaseLevelPausePopUpOpenedSignal>().Invoke();
    }

    /// <summary>Tells that the pause is over. The settings close by themselves.</summary>
    public void Deactivate()
    {
        if (!_isOpen)
            return;

        _isOpen = false;
        SignalBus.Get<TimeBaseLevelPausePopUpClosedSignal>().Invoke();
    }
}
