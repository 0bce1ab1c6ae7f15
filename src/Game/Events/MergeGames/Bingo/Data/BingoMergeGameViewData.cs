using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.MergeGames.Assets;
using Oravine.Game.Events.MergeGames.Bingo.Reports;
using Oravine.Game.Events.MergeGames.Bingo.Rules;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.PowerBoost;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo.Data;

/// <summary>What the pop-up and the badge of a bingo merge event work with.</summary>
public sealed record BingoMergeGameViewData : MiniGameBaseViewData
{
    public required IBingoAnalyticsController Analytics { get; init; }

    public required string EventId { get; init; }

    public required BingoMergeGameConfigData Config { get; init; }

    public required BingoMergeGameStateData State { get; init; }

    public required BingoBoardController BoardController { get; init; }

    public required IMergeGameEngineController MergeGameEngineController { get; init; }

    public required IMergeBoardPool Pool { get; init; }

    public required MergeChainPreloadedAssetsProvider PreloadedAssetsProvider { get; init; }

    public required IMiniGameCurrencyController CurrencyController { get; init; }

    public required IMiniGameLiveOpAssetController AssetController { get; init; }

    public required IStateDataProvider StateDataProvider { get; init; }

    public required IMergeGameMultiplierProvider MultiplierProvider { get; init; }
}
