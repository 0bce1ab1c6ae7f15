using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames.Cave;

// The key of every signal here is the id of the cave's event.

/// <summary>A covered tile was tapped.</summary>
public sealed class CaveTileClickedSignal : IdentitySignal<string, CaveTileClickedPayload>;

public sealed record CaveTileClickedPayload(int X, int Y);

public sealed class CaveGrandPrizeFoundSignal : IdentitySignal<string>;

/// <summary>With the bombs that the player has.</summary>
public sealed class CaveCurrencyUpdatedSignal : IdentitySignal<string, int>;

/// <summary>Opens the page that explains the cave.</summary>
public sealed class CaveShowInfoSignal : IdentitySignal<string>;

/// <summary>The player was shown that page for the first time.</summary>
public sealed class CaveInfoPopupFtueShownSignal : Signal;

/// <summary>The player wants more bombs.</summary>
public sealed class CavePlusButtonClickedSignal : Signal;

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
