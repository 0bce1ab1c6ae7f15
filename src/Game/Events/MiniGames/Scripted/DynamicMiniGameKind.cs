/*
 * Builds the strategy, rewards and currency of a scripted event and registers the services they
 * share. The strategy and its rewards controller need each other, so the strategy is made first
 * and is handed the controller afterwards.
 */
using Oravine.Game.Events.MiniGames.Currencies;
using Oravine.Game.Events.MiniGames.Rewards;
using Oravine.Game.Events.MiniGames.Scripted.Rewards;

namespace Oravine.Game.Events.MiniGames.Scripted;

/// <summary>Events whose game is a script that comes with them.</summary>
public sealed class DynamicMiniGameKind : IMiniGameKind
{
    public string SubType => MiniGameConst.DynamicMiniGameSubtype;

    public IMiniGameStrategy CreateStrategy(Container container, MiniGameParts parts) => new DynamicMiniGameStrategy(
        parts.LiveOpData, parts.ProgressionController, parts.CurrencyController, parts.AssetController, container.Create<DynamicMiniGameNeighbours>());

    public IMiniGameRewardsController CreateRewardsController(Container container, MiniGameLiveOpData data, IMiniGameStrategy strategy)
    {
        // The strategy must get this before its first TryInitializeData, which creates its reward
        // services only when a controller is set. The cast holds for strategies that come from
        // CreateStrategy.
        var rewards = container.Create<MiniGameCollectibleRewardsController>(data, strategy, false);
        ((DynamicMiniGameStrategy)strategy).SetRewardsController(rewards);
        return rewards;
    }

    public IMiniGameCurrencyController CreateCurrencyController(Container container) => container.Create<MiniGameDynamicCurrencyController>();
}

[RootInstaller]
public sealed class DynamicMiniGameInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<DynamicMiniGameKind>().AsInterfaces();
        bind.Single<DynamicMiniGamePurchaseService>().AsInterfacesAndSelf();
    }
}
