namespace Oravine.Game.Base.PlayerData.Currencies;

/// <summary>The stored balances by the currencies' names. Members bear the names under which they are stored.</summary>
public sealed class DynamicCurrencyDataModel
{
    public Dictionary<string, DynamicCurrencyModel>? DynamicCurrencies;
}

public sealed class DynamicCurrencyModel
{
    /// <summary>When the currency ends, in milliseconds of the server's clock.</summary>
    public long Ttl;

    public int amount;
}
