using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>A balance grew.</summary>
public sealed class DynamicCurrencyAddedSignal : Signal<DynamicCurrencyAddedPayload>;

/// <summary>Views show how so much arrives, and raise <see cref="DynamicCurrencyCollectedSignal"/> when it has.</summary>
public sealed class DynamicCurrencyCollectionSignal : Signal<DynamicCurrencyCollectionPayload>;

/// <summary>Something was bought with the currency.</summary>
public sealed class DynamicCurrencySpentSignal : Signal<DynamicCurrencySpentPayload>;

public sealed record DynamicCurrencyAddedPayload(string name, int Amount);

public sealed record DynamicCurrencyCollectionPayload(string CurrencyName, int Amount);

/// <param name="AdditionalParams">What analytics should know beside.</param>
public sealed record DynamicCurrencySpentPayload(int Amount, string Currency, IReadOnlyDictionary<string, object?> AdditionalParams);
