using System.Globalization;

namespace Oravine.Game.Base.Analytics.Front;

/// <summary>One value of an event's record, as text.</summary>
public sealed record EventParameter(string Key, string Value)
{
    public EventParameter() : this("", "")
    {
    }

    public EventParameter(string key, double value) : this(key, value.ToString(CultureInfo.InvariantCulture))
    {
    }

    public EventParameter(string key, float value) : this(key, value.ToString(CultureInfo.InvariantCulture))
    {
    }

    public EventParameter(string key, long value) : this(key, value.ToString(CultureInfo.InvariantCulture))
    {
    }

    public EventParameter(string key, int value) : this(key, (long)value)
    {
    }
}

/// <summary>The record of an event.</summary>
public abstract class EventBase(string eventType)
{
    private readonly Dictionary<string, string> _eventData = [];

    public string EventType => eventType;

    public IReadOnlyDictionary<string, string> EventData => _eventData;

    /// <exception cref="ArgumentException">The record has that key already.</exception>
    public void AppendData(EventParameter parameter) => _eventData.Add(parameter.Key, parameter.Value);
}

/// <summary>One purchase, as the store hands it to analytics.</summary>
public sealed class InAppPurchaseEvent : EventBase
{
    public InAppPurchaseEvent(
        string productName, string currency, double price, int validated, double dollarEquivalent, string transactionId, string? signature,
        string? purchaseData, bool isFirstPurchase) : base("iap")
    {
        (ProductId, Currency, Price, Validated, DollarEquivalent) = (productName, currency, price, validated, dollarEquivalent);
        (TransactionId, Signature, PurchaseData, IsFirstPurchase) = (transactionId, signature, purchaseData, isFirstPurchase);
        AppendData(new("product", productName));
        AppendData(new("currency", currency));
        AppendData(new("price", price));
        AppendData(new("valid", validated));
        AppendData(new("dollarEquivalent", dollarEquivalent));
    }

    public string ProductId { get; }

    public string TransactionId { get; }

    /// <summary>In <see cref="Currency"/>.</summary>
    public double Price { get; }

    public string Currency { get; }

    public string? Signature { get; }

    public string? PurchaseData { get; }

    public int Validated { get; }

    public double DollarEquivalent { get; }

    public bool IsFirstPurchase { get; }
}
