using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Promotions;

/// <summary>A promotion is about to show its pop-up.</summary>
public sealed class PromotionTriggeredSignal : Signal;

/// <summary>A promotion's pop-up has closed.</summary>
public sealed class PromotionPopupClosedSignal : Signal;
