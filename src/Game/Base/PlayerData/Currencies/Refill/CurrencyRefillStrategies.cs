/*
 * Decides how much one refill adds to a currency. The factory turns the configured enum value into
 * one of two rules, which both give 0 once the amount has reached the capacity.
 */
namespace Oravine.Game.Base.PlayerData.Currencies.Refill;

public interface ICurrencyRefillStrategy
{
    int CalculateRefillAmount(int currentAmount, int maxCapacity, int refillAmount);
}

public interface ICurrencyRefillStrategyFactory
{
    ICurrencyRefillStrategy Create(RefillTimerStrategy strategy);
}

public sealed class MaxCapacityRefillStrategy : ICurrencyRefillStrategy
{
    /// <summary>
    /// Cuts the refill to the room left: with 3 of 5 and a refill of 4, Math.Min(4, 2) gives 2.
    /// </summary>
    public int CalculateRefillAmount(int currentAmount, int maxCapacity, int refillAmount) =>
        currentAmount < maxCapacity ? Math.Min(refillAmount, maxCapacity - currentAmount) : 0;
}

public sealed class FixedAmountRefillStrategy : ICurrencyRefillStrategy
{
    /// <summary>
    /// May pass the capacity: with 3 of 5 and a refill of 4 it gives 4, which makes 7.
    /// </summary>
    public int CalculateRefillAmount(int currentAmount, int maxCapacity, int refillAmount) => currentAmount < maxCapacity ? refillAmount : 0;
}

public sealed class CurrencyRefillStrategyFactory : ICurrencyRefillStrategyFactory
{
    private readonly MaxCapacityRefillStrategy _maxCapacity = new();
    private readonly FixedAmountRefillStrategy _fixedAmount = new();

    /// <summary>
    /// The strategies hold no state, so all callers share the two instances. A new enum value needs
    /// its own arm, or it throws.
    /// </summary>
    public ICurrencyRefillStrategy Create(RefillTimerStrategy strategy) => strategy switch
    {
        RefillTimerStrategy.MaxCapacity => _maxCapacity,
        RefillTimerStrategy.FixedAmount => _fixedAmount,
        _ => throw new ArgumentOutOfRangeException(nameof(strategy), strategy, "Unknown refill strategy"),
    };
}
