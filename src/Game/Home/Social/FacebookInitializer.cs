using Oravine.Game.Base.Analytics.Sinks.Outside;

namespace Oravine.Game.Home.Social;

[RootInstaller]
public sealed class FacebookInitializerInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<FacebookInitializer>();
}

/// <summary>Starts the social network's service, once.</summary>
public sealed class FacebookInitializer(ISocialAnalyticsSdk sdk)
{
    private Task? _start;

    public async Task<bool> InitAsync(CancellationToken token)
    {
        await (_start ??= sdk.Start()).WaitAsync(token);
        return true;
    }
}
