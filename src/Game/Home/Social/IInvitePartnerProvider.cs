namespace Oravine.Game.Home.Social;

/// <summary>An event in which players are rewarded for the partners that they bring.</summary>
public sealed record InvitePartnerEventData(string EventId, string? EventType, string? EventSubType, bool Ftue, int Priority);

/// <summary>Knows whether such an event runs.</summary>
public interface IInvitePartnerProvider
{
    /// <summary>None while no event is registered.</summary>
    InvitePartnerEventData? Data { get; }

    bool IsPopupOpen { get; }

    bool IsActiveEvent();

    /// <summary>An event runs, and the configuration offers it in the menu.</summary>
    bool IsButtonActive();
}

/// <summary>Holds what the running event tells it.</summary>
public sealed class InvitePartnerProvider : IInvitePartnerProvider
{
    public InvitePartnerEventData? Data { get; set; }

    public bool IsPopupOpen { get; set; }

    public bool IsButtonEnabled { get; set; }

    public bool IsActiveEvent() => Data != null;

    public bool IsButtonActive() => IsActiveEvent() && IsButtonEnabled;
}
