/*
 * Turns a refill handler's state into bindable values for views. Each OnStateUpdated ends the
 * running countdown, copies IsRefilling and, if a refill is due, starts a new loop that writes the
 * time left until its token is cancelled. Dispose must be called to leave the event and end the
 * loop.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

/// <summary>The refills of a currency as views follow them.</summary>
public interface IRefillTimerDataProvider : IDisposable
{
    BindableProperty<bool> IsRefilling { get; }

    /// <summary>Told once a second; keeps its last value when nothing refills any more.</summary>
    BindableProperty<TimeSpan> TimeUntilRefill { get; }

    int RefillAmount { get; }
}

public sealed class RefillTimerDataProvider : IRefillTimerDataProvider
{
    private readonly ICurrencyRefillHandler _refillHandler;
    private readonly ITimeProvider _timeProvider;
    private CancellationTokenSource? _counting;

    public RefillTimerDataProvider(ICurrencyRefillHandler refillHandler, ITimeProvider timeProvider)
    {
        (_refillHandler, _timeProvider) = (refillHandler, timeProvider);
        refillHandler.OnStateUpdated += OnRefillStateChanged;
        // The handler may be refilling already, and without this call views would see nothing
        // until its next event.
        OnRefillStateChanged();
    }

    public BindableProperty<bool> IsRefilling { get; } = new();

    public BindableProperty<TimeSpan> TimeUntilRefill { get; } = new();

    public int RefillAmount => _refillHandler.RefillAmount;

    public void Dispose()
    {
        // Unsubscribed before the countdown stops, so no later event can start another one.
        _refillHandler.OnStateUpdated -= OnRefillStateChanged;
        StopCounting();
    }

    private void OnRefillStateChanged()
    {
        // Ends the old loop first, or two loops would write TimeUntilRefill side by side.
        StopCounting();
        IsRefilling.Value = _refillHandler.IsRefilling;
        if (!IsRefilling.Value)
            return;
        _counting = new();
        CountDown(_counting.Token).Forget();
    }

    private async Task CountDown(CancellationToken cancellationToken)
    {
        while (!cancellationToken.IsCancellationRequested)
        {
            // Both times are read anew each round, so a moved refill or a corrected clock shows
            // within a round.
            var left = _refillHandler.NextRefillTime - _timeProvider.ServerTimeDate;
            // A refill overdue by 2 seconds gives -2 seconds, which is shown as zero.
            TimeUntilRefill.Value = left > TimeSpan.Zero ? left : TimeSpan.Zero;
            await Wait.Seconds(1, cancellationToken);
        }
    }

    private void StopCounting() => _counting = _counting.CancelAndDispose();
}
