namespace Oravine.Game.Events.Expedition.LiveOp;

/// <summary>The expedition as the lobby and its own interface show it.</summary>
public interface IExpeditionViewController
{
    /// <summary>The event's icon calls for attention.</summary>
    bool BadgeNotificationEnabled { get; }

    /// <summary>The event's icon is in the lobby.</summary>
    bool IsBadgeShown { get; }

    Task Initialize(ExpeditionViewData viewData);

    Task ShowBadge();

    /// <summary>Forgets what belongs to one visit.</summary>
    void DeinitializeSession();

    void Deinitialize();

    void UpdateStage();

    /// <summary>Raises <see cref="ExpeditionBeginCloseSignal"/> the first time.</summary>
    void OnAbortCalled();

    void UpdateCurrencyVisualizer();
}

/// <summary>An event as its icon shows it.</summary>
public sealed record ExpeditionViewData(string EventId, int EventPriority, List<string> BonusCurrencies, string ExpeditionCurrencyName, long Ttl);
