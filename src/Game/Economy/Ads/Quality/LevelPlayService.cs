using Oravine.Game.Base.Analytics.Front.Utilities;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;

namespace Oravine.Game.Economy.Ads.Quality;

[RootInstaller]
public sealed class AdQualityInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<StandInAdQuality>().AsInterfacesAndSelf();
        bind.Single<LevelPlayService>().AsInterfaces();
    }
}

/// <summary>Starts the service that watches the quality of adverts. Nothing depends on how that ends.</summary>
public interface ILevelPlayService
{
    Task InitializeAdQualityAsync(CancellationToken token);
}

/// <summary>Starts it once, and waits a moment for its answer.</summary>
public sealed class LevelPlayService(ILogger logger, IUserInfo userInfo, IAdQualitySdk sdk) : ILevelPlayService, IAdQualityInitCallback, IService
{
    private const string ErrorInitializationMessage = "LevelPlay initialization failed! Error: ";
    private const string Tag = "AdQuality";
    private const int TimeoutMs = 1500;

    private bool _isInitialized;
    private bool _adQualityInitializationComplete;

    public static string AppKeyAndroid => AccountKeys.AdQualityAndroid;

    public static string AppKeyIOS => AccountKeys.AdQualityIos;

    public static string AppKey => AppKeyAndroid;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync() => Task.CompletedTask;

    public async Task InitializeAdQualityAsync(CancellationToken token)
    {
        if (_isInitialized)
            return;
        try
        {
            (_isInitialized, _adQualityInitializationComplete) = (true, false);
            logger.Info("Initializing IronSource Ad Quality SDK", Tag);
            sdk.Initialize(AppKey, new(userInfo.ClientDeviceId, this, LogLevel.Error, IsTestMode: false));
            if (!_adQualityInitializationComplete && !await Wait.UntilAtMost(TimeoutMs / 1000.0, () => _adQualityInitializationComplete, token))
                logger.Warning($"IronSource Ad Quality SDK initialization timed out after {TimeoutMs}ms", Tag);
        }
        catch (Exception e)
        {
            _isInitialized = false;
            TrackErrorMessage(ErrorInitializationMessage + e.Message);
        }
    }

    public void adQualitySdkInitSuccess()
    {
        logger.Info("IronSource Ad Quality SDK initialized successfully", Tag);
        _adQualityInitializationComplete = true;
    }

    public void adQualitySdkInitFailed(AdQualityInitError error, string errorMessage)
    {
        logger.Warning($"Ad Quality Init Failed: {error} - {errorMessage}", Tag);
        _adQualityInitializationComplete = true;
    }

    public void TrackErrorMessage(string errorMessage) => logger.Error(errorMessage, "LevelPlay");
}
