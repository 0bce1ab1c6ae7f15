using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Levels.ContentBlocks;

/// <summary>The player has played all levels there are and goes on in rounds.</summary>
public sealed class EnterEGTSignal : Signal;

/// <summary>The player has gone back from the rounds to levels that were added since.</summary>
public sealed class QuitEGTSignal : Signal;

/// <summary>Whether a reward for a pack of levels waits that the player does not know of.</summary>
public sealed class CollectionNotificationUpdateSignal : Signal<bool>;

/// <summary>The name of a pack whose reward was claimed.</summary>
public sealed class ContentPackRewardClaimedSignal : Signal<string>;

/// <summary>The packs have changed.</summary>
public sealed class EGTPackUpdateSignal : Signal;

/// <summary>The league's blocks have changed.</summary>
public sealed class QiroMasterBlockUpdatedSignal : Signal<bool>;
