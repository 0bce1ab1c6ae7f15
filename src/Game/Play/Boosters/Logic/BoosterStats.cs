namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>How often a booster was used in one attempt, and the coins that it took.</summary>
public interface IBoosterStat
{
    void IncreaseTotalCoinAmount(int amount);

    void IncreaseTotalUsageAmount(int amount);

    int GetTotalSpentCoinAmount();

    int GetTotalBoosterUsageAmount();
}

public abstract class BoosterStat : IBoosterStat
{
    protected int TotalSpentCoin { get; set; }

    protected int TotalUsage { get; set; }

    public void IncreaseTotalCoinAmount(int amount) => TotalSpentCoin += amount;

    public void IncreaseTotalUsageAmount(int amount) => TotalUsage += amount;

    public int GetTotalSpentCoinAmount() => TotalSpentCoin;

    public int GetTotalBoosterUsageAmount() => TotalUsage;
}

public sealed class UndoBoosterStat : BoosterStat;

public sealed class SuperUndoBoosterStat : BoosterStat;

public sealed class ShuffleBoosterStat : BoosterStat;

/// <summary>The only one that a restored attempt gets back.</summary>
public sealed class MagnetBoosterStat : BoosterStat
{
    public void SetUsageAmount(int spent, int usage) => (TotalSpentCoin, TotalUsage) = (spent, usage);
}

/// <summary>The boosters of one attempt together, without the extra slot.</summary>
public sealed record BoosterManagerStats(IBoosterStat undoBooster, IBoosterStat superUndoBooster, IBoosterStat shuffleBooster)
{
    private IBoosterStat[] All => [undoBooster, superUndoBooster, shuffleBooster];

    public int GetTotalSpentCoinAmount() => All.Sum(stat => stat.GetTotalSpentCoinAmount());

    public int GetTotalBoosterUsageAmount() => All.Sum(stat => stat.GetTotalBoosterUsageAmount());
}
