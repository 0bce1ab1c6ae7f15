using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Cave;

// The key of every signal here is the id of the cave's event.

/// <summary>What a tile can hide.</summary>
public sealed record CaveRewardEntry(int StageIndex, string? PrizeType, int Weight, GenericRewardsData? RewardData);

public sealed record CaveScreenOpenedPayload(string? ImpressionSource, string? BoardDimensions, string? GrandPrize, bool IsCompletedView);

public sealed class CaveScreenOpenedSignal : IdentitySignal<string, CaveScreenOpenedPayload>;

/// <param name="BoardDimensions">The tiles along one side.</param>
public sealed record CaveTileRevealedPayload(
    int X, int Y, CaveRewardEntry? RewardEntry, int TileIndex, int TilesRemaining, bool IsLastTile, int BoardDimensions, int StageIndex);

public sealed class CaveTileRevealedSignal : IdentitySignal<string, CaveTileRevealedPayload>;

/// <param name="CompletedStageIndex">From 0.</param>
public sealed record CaveStageCompletedPayload(int CompletedStageIndex, int BoardDimensions, int TilesRevealed, bool IsLastStage);

public sealed class CaveStageCompletedSignal : IdentitySignal<string, CaveStageCompletedPayload>;

public sealed record CaveCompletedPayload(int TotStages, int TotBombsUsed);

public sealed class CaveCompletedSignal : IdentitySignal<string, CaveCompletedPayload>;

public sealed record CaveRewardsPopupPayload(string? RewardItemsJson);

public sealed class CaveRewardsPopupImpressionSignal : IdentitySignal<string, CaveRewardsPopupPayload>;

public sealed class CaveRewardsPopupClickedSignal : IdentitySignal<string, CaveRewardsPopupPayload>;

public sealed class CaveInfoClickedSignal : IdentitySignal<string>;

public sealed record CaveInfoScreenOpenedPayload(string? ImpressionSource);

public sealed class CaveInfoScreenOpenedSignal : IdentitySignal<string, CaveInfoScreenOpenedPayload>;

public sealed class OutOfCaveCurrencyAnalyticSignal : IdentitySignal<string>;

/// <summary>An animation of this kind was played.</summary>
public sealed class CaveAnimationShownSignal : IdentitySignal<string, string>;

public sealed record CaveOfflineMessageImpressionPayload(string? Source);

public sealed class CaveOfflineMessageImpressionSignal : IdentitySignal<string, CaveOfflineMessageImpressionPayload>;
