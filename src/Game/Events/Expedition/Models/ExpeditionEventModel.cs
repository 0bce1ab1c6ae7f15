using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Events.Expedition.Models;

/// <summary>The event of the run, and how long it still lasts.</summary>
public interface IExpeditionEventModel
{
    /// <summary>By the device's clock.</summary>
    DateTime EventEndTime { get; }

    string? EventId { get; }

    string? EventName { get; }

    string? InventoryId { get; }

    string? EventSubtype { get; }

    bool IsEventEnded { get; }

    /// <summary>Never negative.</summary>
    BindableProperty<TimeSpan> TimeLeft { get; }

    IReadOnlyDictionary<string, string> AdditionalGameAnalytics { get; }

    string GetValueFromEventOptions(string key, string defaultValue);

    /// <summary>0 for a value that is no number.</summary>
    int GetIntFromEventOptions(string key, int defaultValue);

    /// <summary>False for a value that is neither true nor false.</summary>
    bool GetToggleFromEventOptions(string key, bool defaultValue);

    void UpdateEndTime(long remainingSeconds);
}

public sealed class ExpeditionEventModel(ITimeProvider timeProvider) : IExpeditionEventModel, IUpdatableFromEnterProxy, IUpdatableFromEndProxy
{
    /// <summary>Stands for an answer that doesn't tell the time.</summary>
    public const long IGNORE_REMAINING_SECONDS = -100;

    private ExpeditionEventData? _eventData;

    public DateTime EventEndTime { get; private set; }

    public string? EventId => _eventData?.EventId;

    public string? EventName => _eventData?.EventName;

    public string? InventoryId => _eventData?.EventId;

    public string? EventSubtype => _eventData?.EventSubtype;

    public bool IsEventEnded => _eventData is { IsEventEnded: true } || TimeLeft.Value == TimeSpan.Zero;

    public BindableProperty<TimeSpan> TimeLeft { get; } = new();

    public IReadOnlyDictionary<string, string> AdditionalGameAnalytics { get; private set; } = new Dictionary<string, string>();

    public void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData)
    {
        _eventData = expeditionStartData.EventData;
        AdditionalGameAnalytics = expeditionStartData.AdditionalGameAnalytics;
        UpdateEndTime(_eventData.RemainingTimeSeconds);
    }

    public void UpdateWithEndProxy() => _eventData?.IsEventEnded = true;

    public string GetValueFromEventOptions(string key, string defaultValue) => Find(key) ?? defaultValue;

    public int GetIntFromEventOptions(string key, int defaultValue) => Find(key) is not { } text ? defaultValue
        : int.TryParse(text, NumberStyles.Integer, CultureInfo.InvariantCulture, out var number) ? number : 0;

    public bool GetToggleFromEventOptions(string key, bool defaultValue) =>
        Find(key) is { } text ? bool.TryParse(text, out var isOn) && isOn : defaultValue;

    public void UpdateEndTime(long remainingSeconds)
    {
        if (remainingSeconds == IGNORE_REMAINING_SECONDS)
            return;

        var remaining = TimeSpan.FromSeconds(remainingSeconds);
        EventEndTime = timeProvider.Now + remaining;
        TimeLeft.Value = remaining > TimeSpan.Zero ? remaining : TimeSpan.Zero;
    }

    private string? Find(string key) => _eventData?.EventClientOptions?.GetValueOrDefault(key);
}
