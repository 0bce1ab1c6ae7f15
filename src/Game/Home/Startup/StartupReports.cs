using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Social;

namespace Oravine.Game.Home.Startup;

/// <summary>Tells analytics and the crash reports how far the start has come.</summary>
public sealed class StartupReports(
    IAppCycleAnalyticsService analytics,
    IUserInfo userInfo,
    ILoginService login,
    IAuthService accounts,
    ConfigurationService configuration,
    SocialIdReport socialIds,
    UserLoginEventHandler returningPlayers) : IService
{
    private const int DataLoadedStep = 1;
    private const int EventsStartedStep = 2;
    private const int GameStandsStep = 3;

    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions
            .On<LoadingStartedSignal>(OnLoadingStarted)
            .On<OnAuthenticationFinishedSignal>(OnAuthenticationFinished)
            .On<GameDataLoadedSignal>(OnGameDataLoaded)
            .On<LoadingFinishedSignal>(OnLoadingFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnLoadingStarted()
    {
        CrashlyticsCustomKeySetter.TrySetUserProperty();
        analytics.SendStartupFunnelStat(DataLoadedStep);
        if (userInfo.IsFirstSessionAfterInstall)
        {
            analytics.SendNewInstallStat();
            analytics.SendDeviceIdCreationStat();
        }

        analytics.SendLoadingStartedStat();
    }

    private void OnAuthenticationFinished()
    {
        // A game that starts offline has had no login.
        if (login.ProfileInformation is not { } profile)
            return;

        CrashlyticsCustomKeySetter.TrySetUserProperty();
        CrashlyticsCustomKeySetter.SetUserProfileGroup(profile.Group);
        socialIds.SendSocialAnalytics(tokenBased: configuration.ClientConfigData is { TokenBasedSocialLogin: true } && accounts.HasState);
        returningPlayers.ProcessAfterLogin(userInfo.UserId ?? "", PlayerData.Progress);
        analytics.SendUserIdConnectedStat();
    }

    private void OnGameDataLoaded()
    {
        CrashlyticsCustomKeySetter.SetUserPropertyThatDependsData();
        analytics.SendStartupFunnelStat(EventsStartedStep);
    }

    private void OnLoadingFinished()
    {
        analytics.SendLoadingFinishedStat();
        analytics.SendAppLoadedStat();
        analytics.SendStartupFunnelStat(GameStandsStep);
    }
}

[RootInstaller]
public sealed class StartupReportsInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<UserLoginEventHandler>();
        bind.Single<StartupReports>().AsInterfaces();
    }
}
