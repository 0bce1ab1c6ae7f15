using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames.Picking;

/// <summary>A tile that is not broken was tapped.</summary>
public sealed class PickingGameTileClickedSignal : IdentitySignal<string, PickingGameTileClickedPayload>;

/// <summary>A tile has broken, and that is saved.</summary>
public sealed class PickingGameTileRevealedSignal : IdentitySignal<string, PickingGameTileRevealedPayload>;

public sealed class PickingGameUpdateIndicatorsSignal : IdentitySignal<string, PickingGameUpdateIndicatorsPayload>;

/// <param name="StageIndex">The stage of the board that the tile is on.</param>
public sealed record PickingGameTileClickedPayload(int X, int Y, int StageIndex);

/// <param name="RevealedItemId">What now lies wholly open; null when nothing more does.</param>
public sealed record PickingGameTileRevealedPayload(int X, int Y, string? RevealedItemId);

/// <param name="ShowInfoIndicator">The stage can be finished.</param>
/// <param name="IsImmediate">Without an animation.</param>
public sealed record PickingGameUpdateIndicatorsPayload(bool ShowInfoIndicator, int UnclaimedRewards, bool IsImmediate);
