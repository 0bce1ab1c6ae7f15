using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Measures how sign-ins and sign-outs end, and reports the sign-ins.</summary>
public sealed class AuthReporter(
    IMetricsReporter metrics,
    IAnalyticsWrapperSender sender,
    IAnalyticsEventDecorator eventDecorator) : AnalyticsServiceBase(sender, eventDecorator), IListener
{
    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<AuthLoginActionSignal>(), OnLogin).On(SignalBus.Get<AuthLogoutActionSignal>(), Measure);

    private void OnLogin(AuthReportArgs done)
    {
        Measure(done);
        CreateEvent("social_login_result")
            .AddParam("social_provider", done.Provider)
            .AddParam("result", done.IsSuccess ? 1 : 0)
            .AddParamIfNotNull("source", done.Location.Length > 0 ? done.Location : null)
            .AddParamIfNotNull("action", done.Action.Length > 0 ? done.Action : null)
            .AddParamIfNotNull("duration", done.DurationMs >= 0 ? done.DurationMs : null)
            .Send();
    }

    private void Measure(AuthReportArgs done) => metrics.Send("client_auth_actions",
    [
        new("action", done.Action),
        new("type", done.Provider),
        new("status", done.IsSuccess ? "OK" : "ERROR"),
        new("location", done.Location),
    ]);
}
