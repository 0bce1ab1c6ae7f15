using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Store;

/// <summary>The pop-up that thanks for a purchase stands.</summary>
public sealed class IAPCompletedPopupOpenedSignal : Signal;

public sealed class IAPCompletedPopupClosedSignal : Signal;

/// <summary>The player has got what they bought in the store.</summary>
public sealed class StorePurchaseClaimedSignal : Signal;
