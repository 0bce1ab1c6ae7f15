using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames;

public sealed class MiniGameCurrencyAddedSignal : IdentitySignal<string, MiniGameCurrencyAddedPayload>;

/// <summary>A gift of a mini-game's own currency.</summary>
public sealed class MiniGameCurrencyGiftSignal : Signal<MiniGameCurrencyGiftPayload>;

public sealed class MiniGameSpentSignal : Signal<MiniGameSpentPayload>;

/// <summary>As the other one, in games whose currency is one of the events'.</summary>
public sealed class MiniGameDynamicCurrencySpentSignal : Signal<MiniGameSpentPayload>;

public sealed class MiniGameUpdateCurrencyOnViewSignal : IdentitySignal<string, MiniGameUpdateCurrencyOnViewPayload>;

/// <summary>The icon is to show how so much arrives.</summary>
public sealed class MiniGameCurrencyCollectionSignal : IdentitySignal<string, MiniGameCurrencyCollectionPayload>;

/// <summary>So much has arrived.</summary>
public sealed class MiniGameCurrencyCollectedSignal : IdentitySignal<string, MiniGameCurrencyCollectedPayload>;

/// <param name="UseQueue">The lobby has something to show arriving.</param>
/// <param name="IsLevelReward">A won level has paid it.</param>
public sealed record MiniGameCurrencyAddedPayload(bool UseQueue, bool IsLevelReward);

/// <param name="Type">Which currency, such as "hammer".</param>
public sealed record MiniGameCurrencyGiftPayload(string Type, int Amount, bool UseQueue);

/// <param name="AdditionalParams">For analytics.</param>
public sealed record MiniGameSpentPayload(int Amount, string? Currency, Dictionary<string, object?> AdditionalParams);

/// <param name="CurrencyQueue">The part of the amount that has still to be shown arriving.</param>
public sealed record MiniGameUpdateCurrencyOnViewPayload(int CurrencyAmount, int CurrencyQueue);

public sealed record MiniGameCurrencyCollectionPayload(int Amount);

public sealed record MiniGameCurrencyCollectedPayload(int Amount);
