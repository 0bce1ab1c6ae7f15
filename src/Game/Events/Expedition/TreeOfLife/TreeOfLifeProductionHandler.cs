using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies.Refill;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Lets one tree fill with the expedition's currency, also while the game is closed, until it can hold no more.</summary>
public sealed class TreeOfLifeProductionHandler(ITimeProvider timeProvider, ICurrencyRefillStrategyFactory strategies) : IDisposable
{
    private readonly ICurrencyRefillStrategy _capStrategy = strategies.Create(RefillTimerStrategy.MaxCapacity);
    private TreeOfLifeDataModel? _dataModel;
    private TreeOfLifeStageConfig? _currentStage;
    private CancellationToken _liveOpToken;
    private CancellationTokenSource? _tickCts;
    private bool _isInitialized;

    public event Action? StateChanged;

    public event Action? CapReached;

    /// <summary>Zero while nothing is to come.</summary>
    public BindableProperty<TimeSpan> TimeToNextTick { get; } = new();

    public int Accumulated => _dataModel?.AccumulatedCurrency ?? 0;

    public long NextTickServerMs => _dataModel?.NextTickServerMs ?? 0;

    public int Cap => _currentStage?.ProductionCap ?? 0;

    public int ProductionAmount => _currentStage?.Reward?.Amount ?? 0;

    public bool IsAtCap => Cap >= 1 && Accumulated >= Cap;

    private bool CanTick => _isInitialized && !IsAtCap && _currentStage is { ProductionTimeMinutes: > 0, Reward.Amount: > 0 };

    private long IntervalMs => (_currentStage?.ProductionTimeMinutes ?? 0) * TimeSpan.MillisecondsPerMinute;

    private long Now => timeProvider.ServerTimeInMilliseconds;

    /// <summary>Does nothing while it runs. After <see cref="Dispose"/> it begins anew: an event can come back.</summary>
    public void Initialize(
        TreeOfLifeDataModel dataModel, IReadOnlyList<TreeOfLifeStageConfig>? allStages, TreeOfLifeStageConfig? currentStage, CancellationToken liveOpToken)
    {
        if (_isInitialized)
            return;
        (_dataModel, _currentStage, _liveOpToken, _isInitialized) = (dataModel, currentStage, liveOpToken, true);
        EnsureTickRunning();
    }

    public void Dispose()
    {
        _isInitialized = false;
        StopTicking();
    }

    public void UpdateCountdown()
    {
        if (_isInitialized)
            TimeToNextTick.ShowSeconds(IsAtCap || NextTickServerMs <= 0 ? TimeSpan.Zero : TimeSpan.FromMilliseconds(Math.Max(0, NextTickServerMs - Now)));
    }

    /// <summary>The tree goes on in another stage. What that can't hold is lost.</summary>
    public void SetStage(TreeOfLifeStageConfig? newStage)
    {
        if (ReferenceEquals(newStage, _currentStage))
            return;
        _currentStage = newStage;
        if (Accumulated > Math.Max(0, Cap))
            _dataModel?.SetAccumulatedCurrency(Math.Max(0, Cap));
        if (_tickCts == null || !CanTick)
            EnsureTickRunning();
        StateChanged?.Invoke();
    }

    /// <summary>Puts something into the tree beside what it brings by itself.</summary>
    public void GrantCurrency(int amount)
    {
        if (!_isInitialized || _currentStage == null || amount <= 0 || !Add(amount))
            return;
        if (IsAtCap)
        {
            StopTicking();
            ClearNextTick();
            CapReached?.Invoke();
        }

        StateChanged?.Invoke();
    }

    /// <summary>Empties the tree, and says what was in it.</summary>
    public int Consume()
    {
        var amount = Accumulated;
        if (!_isInitialized || amount <= 0)
            return 0;
        var wasAtCap = IsAtCap;
        _dataModel!.SetAccumulatedCurrency(0);
        if (wasAtCap)
            _dataModel.SetNextTickServerMs(0);
        EnsureTickRunning();
        StateChanged?.Invoke();
        return amount;
    }

    public void RestartTickFromNow()
    {
        if (CanTick)
            _dataModel!.SetNextTickServerMs(Now + IntervalMs);
    }

    private void EnsureTickRunning()
    {
        StopTicking();
        if (IsAtCap)
            ClearNextTick();
        if (!CanTick)
            return;

        var (now, next) = (Now, NextTickServerMs);
        if (next < 1 || now + IntervalMs < next)
            _dataModel!.SetNextTickServerMs(now + IntervalMs);
        else if (now > next)
            CatchUpOfflineTicks(now - next);
        if (IsAtCap)
            return;

        _tickCts = CancellationTokenSource.CreateLinkedTokenSource(_liveOpToken);
        TickWhenDue(_tickCts.Token).Forget(TreeOfLifeConst.ErrorTag);
    }

    /// <summary>Credits what has fallen due while nobody was there.</summary>
    private void CatchUpOfflineTicks(long elapsed)
    {
        var ticks = elapsed / IntervalMs + 1;
        // After years the product leaves the range of an amount; the tree is full long before.
        Add((int)Math.Min(Math.Min(ticks, int.MaxValue) * ProductionAmount, int.MaxValue));
        if (IsAtCap)
            _dataModel!.SetNextTickServerMs(0);
        else
            _dataModel!.SetNextTickServerMs(NextTickServerMs + IntervalMs * ticks);
        StateChanged?.Invoke();
        if (IsAtCap)
            CapReached?.Invoke();
    }

    private async Task TickWhenDue(CancellationToken token)
    {
        while (!token.IsCancellationRequested)
        {
            await Wait.Until(() => Now >= NextTickServerMs, token);
            if (token.IsCancellationRequested)
                return;
            // The backend's copy of the tree has taken the place of the record.
            if (NextTickServerMs < 1 && CanTick)
            {
                RestartTickFromNow();
                continue;
            }

            ApplyTick();
            if (!IsAtCap)
                continue;
            StopTicking();
            CapReached?.Invoke();
        }
    }

    private void ApplyTick()
    {
        Add(ProductionAmount);
        _dataModel!.SetNextTickServerMs(IsAtCap ? 0 : NextTickServerMs + IntervalMs);
        StateChanged?.Invoke();
    }

    /// <summary>Adds what there is room for; false when that is nothing.</summary>
    private bool Add(int amount)
    {
        var added = _capStrategy.CalculateRefillAmount(Accumulated, Cap, amount);
        if (added < 1)
            return false;
        _dataModel!.SetAccumulatedCurrency(Accumulated + added);
        return true;
    }

    private void ClearNextTick()
    {
        if (NextTickServerMs != 0)
            _dataModel!.SetNextTickServerMs(0);
    }

    private void StopTicking() => _tickCts = _tickCts.CancelAndDispose();
}
