namespace Oravine.Game.Events.Expedition.Models;

/// <summary>The event in which a run takes place.</summary>
/// <param name="EventId">Also the id of the run's inventory.</param>
/// <param name="GenericCurrencyId">The expedition's main currency.</param>
/// <param name="EventClientOptions">By the keys of <see cref="ExpeditionToggles.EventClientOptions"/>.</param>
public sealed record ExpeditionEventData(
    string EventName, string EventId, string EventSubtype, string GenericCurrencyId, List<string> SupportedBonusKeysIds,
    IReadOnlyDictionary<string, string>? EventClientOptions, long RemainingTimeSeconds)
{
    public bool IsEventEnded { get; set; }
}

/// <summary>What a run begins with. Each callback is called once at most.</summary>
public sealed class ExpeditionStartData(ExpeditionEventData eventData, string userId, IReadOnlyDictionary<string, string>? additionalGameAnalytics = null)
{
    public ExpeditionEventData EventData { get; } = eventData;

    public string UserId { get; } = userId;

    public IReadOnlyDictionary<string, string> AdditionalGameAnalytics { get; } = additionalGameAnalytics ?? new Dictionary<string, string>();

    /// <summary>Gets the rewards that features inside the expedition have granted.</summary>
    public Action<IReadOnlyList<string>>? OutOfExpedition { get; set; }

    public Action? EnteredExpedition { get; set; }

    public void OnEnteredExpedition()
    {
        var entered = EnteredExpedition;
        EnteredExpedition = null;
        entered?.Invoke();
    }

    public void ExpeditionClosed(IReadOnlyList<string> rewardIds)
    {
        var closed = OutOfExpedition;
        OutOfExpedition = null;
        closed?.Invoke(rewardIds);
    }
}

/// <summary>Is made new for every run.</summary>
public interface IUpdatableFromEnterProxy
{
    void UpdateWithEnterProxy(ExpeditionStartData expeditionStartData);
}

/// <summary>Hears that the player leaves for good.</summary>
public interface IUpdatableFromEndProxy
{
    void UpdateWithEndProxy();
}
