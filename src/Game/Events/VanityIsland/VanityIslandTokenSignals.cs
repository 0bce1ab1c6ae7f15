using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.VanityIsland;

/// <summary>A gift of so many tokens, and whether they wait to be shown.</summary>
public sealed class VanityIslandGiftTokensSignal : Signal<int, bool>;

/// <summary>The lobby's badge is to collect so many tokens.</summary>
public sealed class VanityIslandStartTokensCollectionSignal : Signal<int>;
