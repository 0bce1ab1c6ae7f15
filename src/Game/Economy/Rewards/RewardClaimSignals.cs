using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards;

/// <summary>The player sees that a reward could not be claimed; the values describe which.</summary>
public sealed class RewardClaimFailedPopupViewSignal : Signal<Dictionary<string, object?>>;

public sealed class RewardClaimFailedPopupClosedSignal : Signal<Dictionary<string, object?>>;
