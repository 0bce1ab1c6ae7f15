/*
 * Turns each connection notice, and each press on one, into an analytics event that is sent at
 * once. Events that carry the place where the notice appeared are built by From, which adds that
 * parameter before the caller adds its own.
 */
using Oravine.Game.Base.Analytics;

namespace Oravine.Game.Base.Realtime;

/// <summary>Reports what the player was shown of the connection's troubles, and what was pressed there.</summary>
public sealed class ConnectionAnalyticsService(IAnalyticsWrapperSender sender, IAnalyticsEventDecorator decorator)
    : AnalyticsServiceBase(sender, decorator)
{
    public void SendWeakConnectionImpressionStat(string impressionSource) => From("weak_connection_impression", impressionSource).Send();

    public void SendConnectionLostImpressionStat(string impressionSource) => From("connection_lost_impression", impressionSource).Send();

    /// <summary>
    /// Carries no impression source, so it is created directly and not through From.
    /// </summary>
    public void SendConnectionLostRetryButtonClickedStat() => CreateEvent("connection_lost_click").Send();

    public void SendErrorPopupImpression(string impressionSource, string reason) =>
        From("error_popup_impression", impressionSource).AddParam("reason", reason).Send();

    public void SendErrorPopupClick(string impressionSource, string reason, string clickedButton) =>
        From("error_popup_click", impressionSource).AddParam("reason", reason).AddParam("clicked_button", clickedButton).Send();

    /// <summary>
    /// Only builds the event: nothing goes out until the caller ends the chain with Send.
    /// </summary>
    private IAnalyticsEvent From(string name, string impressionSource) => CreateEvent(name).AddParam("impression_source", impressionSource);
}
