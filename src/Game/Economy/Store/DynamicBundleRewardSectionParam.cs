using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store;

/// <summary>The gifts of a store bundle whose contents are set from outside.</summary>
public sealed record DynamicBundleRewardSectionParam(IReadOnlyList<GiftData> giftData);
