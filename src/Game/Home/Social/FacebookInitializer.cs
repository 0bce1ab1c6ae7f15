using Oravine.Game.Base.Analytics.Sinks.Outside;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Home.Social;

[RootInstaller]
public sealed class FacebookInitializerInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<FacebookInitializer>();
}

/// <summary>Starts the social network's service with what the player has agreed to, and wakes it when the player comes back.</summary>
public sealed class FacebookInitializer(ISocialAnalyticsSdk sdk, ICcpaConsentProvider consent) : IDisposable
{
    private const int TimeoutMs = 1500;
    private const string LimitedDataUse = "LDU";

    private readonly Subscriptions _subscriptions = new();
    private bool _didInit;

    /// <summary>False when the service is not ready in time; it is still set up when it gets there.</summary>
    public async Task<bool> InitAsync(CancellationToken token)
    {
        var (isComplete, isSuccessful) = (false, false);
        sdk.LimitAppEventUsage = false;
        sdk.Init(() =>
        {
            InitCallback();
            (isComplete, isSuccessful) = (true, sdk.IsInitialized);
        });

        if (!isComplete && !await Wait.UntilAtMost(TimeoutMs / 1000.0, () => isComplete, token))
            CoreLogger.LogWarning($"Facebook SDK initialization timed out after {TimeoutMs}ms");
        return isSuccessful;
    }

    public void Dispose() => _subscriptions.Clear();

    private void InitCallback()
    {
        if (!sdk.IsInitialized)
            return;
        ProcessConsent();
        if (!_didInit)
            _subscriptions.On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationPause);
        _didInit = true;
        sdk.ActivateApp();

        // This clears what a broken sign-in has left behind.
        if (!sdk.IsLoggedIn)
            sdk.LogOut();
    }

    private void ProcessConsent()
    {
        if (consent.CcpaOptedIn())
        {
            sdk.SetDataProcessingOptions([]);
            sdk.SetAdDataProcessingOptions([]);
            return;
        }

        sdk.SetDataProcessingOptions([LimitedDataUse], country: 0, state: 0);
        sdk.SetAdDataProcessingOptions([LimitedDataUse], country: 0, state: 0);
    }

    private void OnApplicationPause(bool isPaused)
    {
        if (isPaused)
            return;
        if (sdk.IsInitialized)
            sdk.ActivateApp();
        else
            sdk.Init(InitCallback);
    }
}
