using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Store;
using Oravine.Game.LiveOps.GenericPopup;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.Boosters.Inventory;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The clock of a normal level: it runs while the player can act.</summary>
public interface ILevelUpdateRunner
{
    /// <summary>In seconds.</summary>
    float TimeSinceLevelStart { get; }

    /// <summary>Runs after each frame that was counted.</summary>
    Action? TickOneEveryUpdate { get; set; }
}

/// <summary>The clock's share of a snapshot.</summary>
public sealed record LevelUpdateRecoveryData(float TimeSinceLevelStart);

/// <summary>Counts what covers the level, and lets the clock run when nothing does and the window has the focus.</summary>
public sealed class LevelUpdateRunner(IGameStateManager gameState, ILevelRecoveryModeStateProvider recovery)
    : ILevelUpdateRunner, IService, ITickable, ILevelRecoveryStateCustomData
{
    public const string LevelDurationDomain = "LevelUpdate";

    private readonly Subscriptions _subscriptions = new();
    private readonly LevelLockLogic _levelLockLogic = new();
    private bool _hasFocus = true;

    public float TimeSinceLevelStart { get; private set; }

    public Action? TickOneEveryUpdate { get; set; }

    public string LevelRecoveryDomain => LevelDurationDomain;

    private bool IsInNormalLevel => gameState.GameState == GameState.NORMALSEQUENCE;

    public Task InitializeAsync()
    {
        _levelLockLogic.Lock();
        _subscriptions.On<LevelStartSignal>(OnLevelStart).On(SignalBus.Get<OnApplicationFocusSignal>(), OnFocusChanged);
        RestBetween<LevelPauseSignal, LevelContinueSignal>();
        RestBetween<GenericPopupTriggeredSignal, GenericPopupClosedSignal>();
        RestBetween<PromotionTriggeredSignal, PromotionPopupClosedSignal>();
        RestBetween<SettingsPopupOpenedSignal, SettingsPopupClosedSignal>();
        RestBetween<OpenStoreSignal, CloseStoreSignal>();
        RestBetween<IAPCompletedPopupOpenedSignal, IAPCompletedPopupClosedSignal>();
        RestBetween<BoosterTutorialPopupOpenedSignal, BoosterTutorialButtonClickedSignal>();
        RestBetween<ConnectionLostPopupOpenedSignal, ConnectionLostPopupClosedSignal>();
        RestBetween<AreYouSureV1PopupOpenedSignal, AreYouSureV1PopupClosedSignal>();
        RestBetween<AreYouSureV2FlowStartedSignal, AreYouSureV2PopupClosedSignal>();
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        TickOneEveryUpdate = null;
        return Task.CompletedTask;
    }

    public void Tick()
    {
        if (!IsInNormalLevel || _levelLockLogic.IsLocked() || !_hasFocus)
            return;
        TimeSinceLevelStart += Stage.Clock.Delta;
        TickOneEveryUpdate?.Invoke();
    }

    public JToken? Serialize() => JObject.FromObject(new LevelUpdateRecoveryData(TimeSinceLevelStart));

    private void RestBetween<TOpened, TClosed>() where TOpened : class, ISignal, new() where TClosed : class, ISignal, new() =>
        _subscriptions.On<TOpened>(Pause).On<TClosed>(Continue);

    private void OnLevelStart()
    {
        if (!IsInNormalLevel)
            return;
        TimeSinceLevelStart = recovery.TryLoadGameStateData<LevelUpdateRecoveryData>(LevelRecoveryDomain, out var saved) ? saved.TimeSinceLevelStart : 0;
        _levelLockLogic.Reset();
        _levelLockLogic.Lock();
    }

    private void Pause()
    {
        if (!IsInNormalLevel)
            return;
        _levelLockLogic.Lock();
        SignalBus.Get<OnLevelPauseSignal>().Invoke();
    }

    private void Continue()
    {
        if (IsInNormalLevel)
            _levelLockLogic.Unlock(_hasFocus);
    }

    private void OnFocusChanged(bool hasFocus)
    {
        _hasFocus = hasFocus;
        if (_levelLockLogic.IsLocked() || !hasFocus)
            SignalBus.Get<OnLevelPauseSignal>().Invoke();
        else
            SignalBus.Get<ZeroLockCounterReachedSignal>().Invoke();
    }
}

/// <summary>A lock that opens when it was unlocked exactly as often as it was locked.</summary>
public sealed class LevelLockLogic
{
    private const int UnlockState = 0;

    private int _lockCounter;

    public void Reset() => _lockCounter = UnlockState;

    public bool IsLocked() => _lockCounter != UnlockState;

    public void Lock() => _lockCounter++;

    public void Unlock(bool hasFocus)
    {
        if (--_lockCounter == UnlockState && hasFocus)
            SignalBus.Get<ZeroLockCounterReachedSignal>().Invoke();
    }
}
