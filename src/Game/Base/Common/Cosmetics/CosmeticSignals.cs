namespace Oravine.Game.Base.Common.Cosmetics;

/// <summary>What the player owns or wears, the name's style or the picture changed.</summary>
public sealed class PlayerCosmeticsChangedSignal : Signal;

public sealed class CosmeticItemGrantedSignal : Signal<ICosmeticItemConfig>;

/// <summary>A reward brought an item that the player owned already: item, reward, source.</summary>
public sealed class CosmeticDuplicateRewardSignal : Signal<string, string, string>;
