using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Base.Configuration.Changes;

public enum ApplicationPauseState
{
    None = 0,
    ToBackground = 1,
    FromBackground = 2,
}

/// <summary>
/// Follows changes of the configuration while the game runs. Features refresh after a push and after every return from
/// the background; a change during a long absence restarts the game, but never inside a level.
/// </summary>
public sealed class ConfigurationChangesService(
    IConfigDefaultsService configDefaults, ConfigurationService configuration, IGameStateManager gameState, InAppManager purchases) : IService
{
    private const float DefaultReloadSeconds = 3600;

    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _checks = new();
    private TimeSpan _reloadUserInterval = TimeSpan.FromSeconds(DefaultReloadSeconds);
    private ApplicationPauseState _applicationPauseState;
    private double _wentToBackgroundTime;
    private string? _currentConfigVersion;
    private bool _isPassedReloadThreshold;
    private bool _isLoaderVisible;
    private bool _isPendingSoftReload;
    private bool _hasEnded;

    public bool IsUserInLobby => gameState.GameState == GameState.LOBBY;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnProfileFetchedSignal>(InitReloadInterval).On<LoadingFinishedSignal>(OnLoadingFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _hasEnded = true;
        _subscriptions.Dispose();
        _checks.Dispose();
        return Task.CompletedTask;
    }

    public bool HasProfileVersionChanged(AssignConfigInfoResponse? configInfo) => configInfo?.ConfigVersion != _currentConfigVersion;

    private void InitReloadInterval()
    {
        if (configDefaults.GetClientDefault("ProfileReloadUserInterval", DefaultReloadSeconds) is var seconds and not 0)
            _reloadUserInterval = TimeSpan.FromSeconds(seconds);
    }

    private void OnLoadingFinished()
    {
        _currentConfigVersion = configuration.CurrentConfigVersion;
        _checks.Clear();
        _checks
            .On(SignalBus.Get<OnApplicationPauseSignal>(), OnApplicationChangePauseMode)
            .On(SignalBus.Get<PushedProfileUpdateSignal>(), OnPushedProfileUpdateSignal);
    }

    private void OnApplicationChangePauseMode(bool enteredBackground)
    {
        if (enteredBackground)
        {
            (_applicationPauseState, _wentToBackgroundTime) = (ApplicationPauseState.ToBackground, Stage.Clock.RealTime);
            return;
        }

        // A return whose leaving nobody saw says nothing of how long it took.
        _isPassedReloadThreshold = _applicationPauseState == ApplicationPauseState.ToBackground
            && _reloadUserInterval.TotalSeconds <= Stage.Clock.RealTime - _wentToBackgroundTime;
        _applicationPauseState = ApplicationPauseState.FromBackground;
        SignalBus.Get<ProfileCheckStartedSignal>().Invoke(
            _isPassedReloadThreshold ? "long_time_in_background" : "short_time_in_background", IsUserInLobby ? "in_lobby" : "in_level");

        if (IsUserInLobby && _isPendingSoftReload)
        {
            SignalBus.Get<ProfileCheckCompletedSignal>().Invoke("soft_reload_was_pending");
            _isPendingSoftReload = false;
            Restart();
            return;
        }

        if (IsUserInLobby && _isPassedReloadThreshold)
            ShowLoader();
        RequestProfileConfig(beganInLobby: IsUserInLobby).Forget(ErrorTags.Network);
    }

    private async Task RequestProfileConfig(bool beganInLobby)
    {
        var (info, failure) = await AskBackend();
        if (_hasEnded)
            return;

        HideLoader();
        if (info == null)
        {
            SignalBus.Get<ProfileCheckFailedSignal>().Invoke(failure);
            CompleteProfileCheck(isProfileUpdated: false, updateConfigurations: false);
            return;
        }

        if (!HasProfileVersionChanged(info))
        {
            CompleteProfileCheck(isProfileUpdated: false, updateConfigurations: true);
            return;
        }

        _currentConfigVersion = info.ConfigVersion;
        SignalBus.Get<OnProfileVersionUpdatedSignal>().Invoke(info.ProfileTimestamp);

        // The player may have entered a level while the answer was on its way.
        var restartsNow = _isPassedReloadThreshold && beganInLobby && IsUserInLobby;
        CompleteProfileCheck(isProfileUpdated: true, updateConfigurations: !restartsNow);
        if (restartsNow)
            Restart();
        else
            _isPendingSoftReload |= _isPassedReloadThreshold;
    }

    private async Task<(AssignConfigInfoResponse? Info, string Failure)> AskBackend()
    {
        try
        {
            return (await configuration.GetConfigurationInfo(), "the config info response null");
        }
        catch (Exception e)
        {
            return (null, e.Message);
        }
    }

    private void OnPushedProfileUpdateSignal(ProfileUpdateData configData)
    {
        SignalBus.Get<OnProfileVersionUpdatedSignal>().Invoke(configData.ProfileVersion);
        CompleteProfileCheck(isProfileUpdated: true, updateConfigurations: true);
    }

    private static void CompleteProfileCheck(bool isProfileUpdated, bool updateConfigurations)
    {
        SignalBus.Get<ProfileCheckCompletedSignal>().Invoke(isProfileUpdated ? "profile_updated" : "no_changes");
        if (updateConfigurations)
            SignalBus.Get<UpdateProfileConfigurationsSignal>().Invoke();
    }

    private static void Restart() => new RestartGameCommand("profile_update").Execute();

    // The loading bar counts who shows it, so this service must count only once.
    private void ShowLoader()
    {
        if (!_isLoaderVisible)
            purchases.ActivateLoadingBar();
        _isLoaderVisible = true;
    }

    private void HideLoader()
    {
        if (_isLoaderVisible)
            purchases.DeactivateLoadingBar();
        _isLoaderVisible = false;
    }
}
