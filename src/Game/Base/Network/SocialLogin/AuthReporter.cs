using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Measures how sign-ins and sign-outs end.</summary>
public sealed class AuthReporter(IMetricsReporter? metrics = null) : IService
{
    public Task InitializeAsync()
    {
        SignalBus.Get<AuthLoginActionSignal>().Subscribe(Report);
        SignalBus.Get<AuthLogoutActionSignal>().Subscribe(Report);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<AuthLoginActionSignal>().Unsubscribe(Report);
        SignalBus.Get<AuthLogoutActionSignal>().Unsubscribe(Report);
        return Task.CompletedTask;
    }

    private void Report(AuthReportArgs done) => metrics?.Send("client_auth_actions",
    [
        new("action", done.Action),
        new("type", done.Provider),
        new("status", done.IsSuccess ? "OK" : "ERROR"),
        new("location", done.Location),
    ]);
}
