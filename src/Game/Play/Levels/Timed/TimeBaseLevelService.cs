using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Play.Levels.Timed;

/// <summary>Begins and ends the countdown of a level, and opens the settings when the player has to leave the window.</summary>
public sealed class TimeBaseLevelService(TimeBaseLevelTimerController timer, ILevelRaycastDetectorController cover, IGameStateManager gameState)
    : ITimeBaseLevelService, IService
{
    private static readonly AreYouSureOutOfTimeData UsualOffer = new() { timeInSeconds = 30 };

    private readonly Subscriptions _subscriptions = new();
    private bool _isPrepared;
    private bool _isFlowStarted;
    private bool _isPausePopUpOpen;

    public bool IsTimeBaseLevelActive => _isPrepared && gameState.GameState == GameState.NORMALSEQUENCE;

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<VedevIvuveBoardClickedSignal>(), StartTimerFlow);
        _subscriptions.On(SignalBus.Get<TimeBaseLevelOutOfTimeReviveSignal>(), timer.AddTime);
        _subscriptions.On(SignalBus.Get<LevelAttemptOverSignal>(), OnAttemptOver);
        _subscriptions.On(SignalBus.Get<PlayScreenDeactivatedSignal>(), Clear);
        _subscriptions.On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
        _subscriptions.On(SignalBus.Get<OnApplicationFocusSignal>(), OnApplicationFocus);
        _subscriptions.On(SignalBus.Get<SettingsPopupClosedSignal>(), OnSettingsClosed);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public void PrepareLevel(TimeBaseLevelConfigData? config)
    {
        Clear();
        if (config == null || gameState.GameState == GameState.DAILYQUEST)
            return;
        timer.Initialize(config);
        _isPrepared = true;
    }

    public AreYouSureOutOfTimeData GetOutOfTimeData(int reviveCount) => gameState.GameState == GameState.DAILYQUEST
        ? new() { timeInSeconds = QuestData.GetOnLevelFailAddXSeconds() }
        : LevelBasedEconomyData.Instance.model.PlayOnOutOfTime is { Count: > 0 } offers ? offers[Math.Clamp(reviveCount, 0, offers.Count - 1)] : UsualOffer;

    private void StartTimerFlow(System.Numerics.Vector3 place)
    {
        if (!_isPrepared || _isFlowStarted)
            return;
        _isFlowStarted = true;
        SignalBus.Get<TimeBaseLevelTimeStartedSignal>().Invoke("player_clicked");
        timer.StartLevel();
    }

    /// <summary>What the clock shows stays to be seen with the board.</summary>
    private void OnAttemptOver()
    {
        _isPrepared = false;
        timer.Freeze();
    }

    private void Clear()
    {
        (_isPrepared, _isFlowStarted) = (false, false);
        timer.Deinitialize();
    }

    /// <summary>Pauses the timer when the window loses focus.</summary>
    private void OnApplicationFocus(bool hasFocus)
    {
        if (!hasFocus)
            ActivatePausePopUp();
    }

    private void OnApplicationPause(bool isPaused) => ActivatePausePopUp();

    /// <summary>Opens the pause pop-up, except in the first level, which has none.</summary>
    private void ActivatePausePopUp()
    {
        if (_isPausePopUpOpen || !IsTimeBaseLevelActive || PlayerData.Progress == 0 || cover.IsBlocked())
            return;
        _isPausePopUpOpen = true;
        SettingsScreenOpenButton.OpenSettings(SettingsLocation.NormalInGame);
        SignalBus.Get<TimeBaseLevelPausePopUpOpenedSignal>().Invoke();
    }

    private void OnSettingsClosed()
    {
        if (!_isPausePopUpOpen)
            return;
        _isPausePopUpOpen = false;
        SignalBus.Get<TimeBaseLevelPausePopUpClosedSignal>().Invoke();
    }
}
