using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MiniGames.Currencies;
using Oravine.Game.Events.MiniGames.Reports;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>Events in which buried things are dug out with hammers.</summary>
public sealed class PickingGameKind : IMiniGameKind
{
    public string SubType => MiniGameConst.PickingGameSubtype;

    public IMiniGameStrategy CreateStrategy(Container container, MiniGameParts parts) => container.Create<PickingGameStrategy>(parts);

    public IMiniGameRewardsController CreateRewardsController(Container container, MiniGameLiveOpData data, IMiniGameStrategy strategy) => new PickingGameRewardsController();

    public IMiniGameCurrencyController CreateCurrencyController(Container container) => container.Create<MiniGameCurrencyController>();
}

/// <summary>The stages pay all there is.</summary>
public sealed class PickingGameRewardsController : IMiniGameRewardsController
{
    public Task ClaimRewards() => Task.CompletedTask;

    public Task ClaimUnclaimedRewards() => Task.CompletedTask;

    public void ClaimImmediateRewards(GenericRewardsData? rewards, string id) { }

    public void Deinitialize() { }
}

public sealed class PickingGameMetrics(IMetricsReporter metricsReporter, ILogger logger) : MiniGameMetrics(metricsReporter, logger)
{
    protected override void Listen()
    {
        Count<PickingGameTileClickedSignal, PickingGameTileClickedPayload>("OnPickingGameTileClicked", tile => new("picking_game_tile_clicked") { Value = tile.StageIndex });
        Count<PickingGameTileRevealedSignal, PickingGameTileRevealedPayload>("OnPickingGameTileRevealed", tile => tile.RevealedItemId == null ? null : new("item_revealed"));
    }
}

[RootInstaller]
public sealed class PickingGameInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<PickingGameKind>().AsInterfaces();
        bind.Single<PickingGameService>().AsInterfaces();
        bind.Single<PickingGameMetrics>().AsInterfaces();
    }
}
