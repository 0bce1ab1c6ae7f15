namespace Oravine.Game.Economy.Rewards.Claiming;

/// <summary>Opens one chest or pack before the player's eyes, and then all that is nested in it. One flow runs at a time.</summary>
public interface IChestClaimStrategy
{
    event Action? OnCompleteFlow;

    /// <param name="indexLayer">How deep the chest lies in others; 0 for one that stands alone.</param>
    void InitializeClaimChestFlow(IGenericRewardData? chest, int indexLayer, bool claimChestSilently);
}

/// <summary>Makes a new strategy for each call.</summary>
public interface IChestClaimStrategyFactory
{
    /// <param name="strategyName">"accumulated", "pack", or anything else for a chest that carries its own items.</param>
    IChestClaimStrategy Create(string strategyName);
}

public sealed class ChestClaimStrategyFactory(Container container) : IChestClaimStrategyFactory
{
    public const string Accumulated = "accumulated";
    public const string Chest = "chest";
    public const string Pack = "pack";

    public IChestClaimStrategy Create(string strategyName) => strategyName.ToLowerInvariant() switch
    {
        Accumulated => container.Create<AccumulatedChestClaimStrategy>(),
        Pack => container.Create<BaseChestClaimStrategy<GenericRewardPackData>>(),
        _ => container.Create<ConfigChestClaimStrategy>(),
    };
}
