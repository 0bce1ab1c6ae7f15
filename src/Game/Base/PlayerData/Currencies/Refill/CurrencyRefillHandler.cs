using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

/// <summary>So much of a currency came by itself.</summary>
public sealed class CurrencyRefilledSignal : Signal<string, int>;

public sealed class CurrencyRefillHandler(
    IDynamicCurrencyService currencyService, ITimeProvider timeProvider, ICurrenciesRefillDataModel dataModel, ICurrencyRefillStrategyFactory strategies)
    : ICurrencyRefillHandler
{
    private string _currencyName = "";
    private int _maxCapacity;
    private TimeSpan _timeInterval;
    private ICurrencyRefillStrategy _strategy = null!;
    private RefillTimerDataProvider? _refillTimerDataProvider;
    private CancellationTokenSource? _waiting;
    private DateTime? _nextRefillTimeUtc;
    private bool _isDisposed;

    public event Action? OnStateUpdated;

    public int RefillAmount { get; private set; }

    public bool IsRefilling { get; private set; }

    public DateTime NextRefillTime => _nextRefillTimeUtc ?? Now;

    public IRefillTimerDataProvider RefillTimerDataProvider => _refillTimerDataProvider ??= new(this, timeProvider);

    private DateTime Now => timeProvider.ServerTimeDate;

    private int Balance => currencyService.GetCurrencyAmount(_currencyName);

    public void Initialize(string currencyName, RefillTimerConfig config, long ttl, bool overrideTtl)
    {
        dataModel.TryInitializeDataForCurrency(currencyName, ttl, overrideTtl);
        (_currencyName, RefillAmount, _maxCapacity) = (currencyName, config.Amount, config.MaxCapacity);
        // Without an interval everything would come at once, over and over.
        _timeInterval = TimeSpan.FromSeconds(Math.Max(1, config.TimeInterval));
        _strategy = strategies.Create(config.Strategy);
        _nextRefillTimeUtc = dataModel.LoadNextRefillTimeUtc(currencyName);
        GrantMissedRefills();
        currencyService.CurrencyChanged += OnCurrencyChanged;
        OnCurrencyChanged(currencyName);
    }

    public void Dispose()
    {
        if (_isDisposed)
            return;
        _isDisposed = true;
        StopWaiting();
        _refillTimerDataProvider?.Dispose();
        currencyService.CurrencyChanged -= OnCurrencyChanged;
    }

    /// <summary>Pays for the time while the game was closed, but never beyond the capacity.</summary>
    private void GrantMissedRefills()
    {
        if (_nextRefillTimeUtc is not { } next)
            return;

        var (now, room) = (Now, _maxCapacity - Balance);
        if (room <= 0)
        {
            _nextRefillTimeUtc = null;
            return;
        }

        // The refills due before now, and after them the first one that is still to come.
        var late = now - next;
        var missed = (long)Math.Ceiling(late / _timeInterval);
        if (missed < 1)
            return;

        SetNextRefillTime(next + _timeInterval * (late.Ticks / _timeInterval.Ticks + 1));
        var amount = (int)Math.Min(missed * RefillAmount, room);
        if (amount < 1)
            return;
        Grant(amount);
        OnStateUpdated?.Invoke();
    }

    private void OnCurrencyChanged(string changedCurrencyName)
    {
        if (_isDisposed || changedCurrencyName != _currencyName)
            return;

        var hasRoom = Balance < _maxCapacity;
        if (hasRoom && !IsRefilling)
            StartRefills();
        else if (!hasRoom && IsRefilling)
            StopRefills();
    }

    private void StartRefills()
    {
        StopWaiting();
        _waiting = new();
        SetNextRefillTime(_nextRefillTimeUtc ?? Now + _timeInterval);
        IsRefilling = true;
        RefillWhenDue(_waiting.Token).Forget();
        OnStateUpdated?.Invoke();
    }

    private void StopRefills()
    {
        StopWaiting();
        IsRefilling = false;
        SetNextRefillTime(null);
        OnStateUpdated?.Invoke();
    }

    private async Task RefillWhenDue(CancellationToken cancellationToken)
    {
        // A refill that fills the currency up cancels the wait for the next one.
        while (!cancellationToken.IsCancellationRequested && _nextRefillTimeUtc is { } next)
        {
            // No wait is longer than the interval, unless the clock that began it ran ahead.
            await Wait.Until(() => next <= Now || next - Now > _timeInterval, cancellationToken);
            if (next > Now)
            {
                SetNextRefillTime(Now + _timeInterval);
                OnStateUpdated?.Invoke();
                continue;
            }

            var amount = _strategy.CalculateRefillAmount(Balance, _maxCapacity, RefillAmount);
            SetNextRefillTime(next + _timeInterval);
            Grant(amount);
        }
    }

    private void Grant(int amount)
    {
        currencyService.AddDynamicCurrency(_currencyName, amount, useQueue: false, InventoryUpdateReason.Refill, shouldReportAnalytics: true);
        SignalBus.Get<CurrencyRefilledSignal>().Invoke(_currencyName, amount);
    }

    private void SetNextRefillTime(DateTime? time)
    {
        _nextRefillTimeUtc = time;
        dataModel.SaveNextRefillTimeUtc(_currencyName, time);
    }

    private void StopWaiting() => _waiting = _waiting.CancelAndDispose();
}
