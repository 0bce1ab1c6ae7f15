using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Home.Startup;

/// <summary>Starts the outside services at their points of the start. None of them can stop it.</summary>
public sealed class StaggeredSDKInitializer(
    FirebaseInitializer firebaseInitializer, IFirebaseInstanceProvider firebase, IOfflineService offline, ILogger logger)
{
    private const string LogTag = "sdk-init";

    /// <summary>Once the player's data are loaded: fetches the remote values and configures the data areas.</summary>
    public async Task InitializeCriticalAfterLoading(ConfigInitializer configInitializer, CancellationToken token)
    {
        try
        {
            await InitializeFirebase(configInitializer, token);
        }
        catch (Exception e) when (!token.IsCancellationRequested)
        {
            logger.Error($"Firebase initialization failed: {e}", LogTag);
        }
    }

    private async Task InitializeFirebase(ConfigInitializer configInitializer, CancellationToken token)
    {
        logger.Info("Initializing Firebase SDK", LogTag);
        configInitializer.InitializeLocalConfig();
        var isFetched = await firebaseInitializer.InitializeAsync().WaitAsync(token);
        if (!isFetched && offline.IsOffline)
        {
            logger.Info("Firebase fetch failed but in offline mode - will use cached configuration", LogTag);
            isFetched = true;
        }

        if (isFetched)
            configInitializer.UpdateConfigDictionaryUsingFetchedRemoteData(firebase.FirebaseRemoteConfig);

        // Without remote values the built-in ones are better only than none, or than those of an older build.
        if (!isFetched && !Preferences.Current.GetBool(ConfigInitializer.IsFirstOpenKey, true) && PlayerData.Version == PlatformApplication.Version)
        {
            logger.Warning("Firebase SDK initialization returned false (Remote Config fetch may have failed)", LogTag);
            return;
        }

        configInitializer.UpdateLocalConfigDatasUsingConfigDictionary();
        PlayerData.UpdateClientVersion();
        logger.Info("Firebase SDK initialized successfully", LogTag);
    }
}

[RootInstaller]
public sealed class StaggeredSDKInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<StaggeredSDKInitializer>();
}
