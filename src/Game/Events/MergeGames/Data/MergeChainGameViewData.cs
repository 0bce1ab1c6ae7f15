using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.MergeGames.Areas;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Events.MergeGames.Orders;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Data;

/// <summary>What the pop-up and the badge of a merge chain or board-reveal event work with.</summary>
public sealed record MergeChainGameViewData : MiniGameBaseViewData
{
    /// <summary>Set when the game guides the player on its board: to be called with the pop-up, and with null when that goes.</summary>
    public Action<IMergeChainMainPopupView?>? OnGuidanceViewChanged { get; set; }

    public required string EventId { get; init; }

    /// <summary>To be called when a tap finds too little energy.</summary>
    public required Action OnOutOfEnergy { get; init; }

    public required MergeChainGameConfigData Config { get; init; }

    public required IMergeGameEngineController MergeGameEngineController { get; init; }

    public required IMergeChainOrdersController OrdersController { get; init; }

    public required IPool Pool { get; init; }

    public required IItemDataProvider ItemDataProvider { get; init; }

    public required MergeChainPreloadedAssetsProvider PreloadedAssetsProvider { get; init; }

    public required IMiniGameCurrencyController CurrencyController { get; init; }

    public required IMiniGameLiveOpAssetController AssetController { get; init; }

    public required IStateDataProvider StateDataProvider { get; init; }

    public required IMergeGameMultiplierProvider MultiplierProvider { get; init; }

    public required IMergeChainMultiplierTutorialController MultiplierTutorialController { get; init; }

    public required IMergeGameQueueController QueueController { get; init; }

    // The secondary producer when this was made; its signals tell what follows.
    public bool SecondaryProducerIsActive { get; init; }

    public int SecondaryProducerChargeRemaining { get; init; }

    public bool SecondaryProducerIsFirstTapPending { get; init; }

    /// <summary>Null on a board without hidden areas.</summary>
    public IAreaRevealState? LockedAreaController { get; init; }
}

/// <summary>What the last pop-up of an event shows.</summary>
/// <param name="ItemAssetKey">The item that has earned the prize.</param>
public sealed record GrandPrizePopupViewData(
    string EventId, GenericRewardsData? GrandPrizeRewards, string ImpressionSource, string? ItemAssetKey, MergeChainPreloadedAssetsProvider PreloadedAssetsProvider)
    : MiniGameBaseViewData;
