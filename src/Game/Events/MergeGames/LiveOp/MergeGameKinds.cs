using Oravine.Game.Events.MergeGames.Strategy;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.LiveOp;

/// <summary>The merge games among the mini-games. They are paid and fed with energy in the same way.</summary>
public abstract class MergeGameKind<TStrategy> : IMiniGameKind where TStrategy : class, IMiniGameStrategy
{
    public abstract string SubType { get; }

    public IMiniGameStrategy CreateStrategy(Container container, MiniGameParts parts) => container.Create<TStrategy>(parts);

    public IMiniGameRewardsController CreateRewardsController(Container container, MiniGameLiveOpData data, IMiniGameStrategy strategy) =>
        container.Create<MergeChainGameRewardsController>(data, strategy);

    public IMiniGameCurrencyController CreateCurrencyController(Container container) => container.Create<MergeChainDynamicCurrencyController>();
}

public sealed class MergeChainKind : MergeGameKind<MergeChainGameStrategy>
{
    public override string SubType => MiniGameConst.MergeChainGameSubtype;
}

public sealed class BoardRevealKind : MergeGameKind<BoardRevealGameStrategy>
{
    public override string SubType => MiniGameConst.BoardRevealGameSubtype;
}
