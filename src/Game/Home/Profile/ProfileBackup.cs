using System.Net;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile;

/// <summary>Keeps a copy of the player's profile at the backend, and brings it to new devices.</summary>
public sealed class ProfileBackup(IBackendConfiguration backend, HttpProxyFactory proxies, IUserInfo userInfo, ILogger logger) : IService
{
    private const string LogTag = "ProfileBackup";

    // Whose profile the one on this device is.
    private const string OwnerKey = "ProfileOwner";

    // The profile as it was sent last. What differs from it was changed here since then.
    private const string SentKey = "ProfileSent";

    // Several changes that belong together go in one request.
    private const float SecondsToSettle = 1;

    private readonly HttpProxy _proxy = proxies.Create();
    private readonly CancellationTokenSource _end = new();
    private bool _isReady;
    private bool _isSending;

    private static LiveEventCredentialsData Profile => LiveEventCredentialsData.Instance;

    private static string Text => Profile.ConvertModelToString(RemoteDataContractResolver.Settings);

    private Uri Address => backend.Address($"api/v1/users/{userInfo.UserId}/profile");

    public Task InitializeAsync()
    {
        SignalBus.Get<OnAuthenticationFinishedSignal>().Subscribe(OnAuthenticationFinished);
        SignalBus.Get<LegacyDataModelSavedSignal>().Subscribe(OnSaved);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<OnAuthenticationFinishedSignal>().Unsubscribe(OnAuthenticationFinished);
        SignalBus.Get<LegacyDataModelSavedSignal>().Unsubscribe(OnSaved);
        _end.Cancel();
        return Task.CompletedTask;
    }

    private void OnAuthenticationFinished() => Attempt(Synchronise).Forget(LogTag);

    private void OnSaved(Type model)
    {
        if (model == typeof(LiveEventCredentialsDataModel) && _isReady && !_isSending)
            Attempt(SendSoon).Forget(LogTag);
    }

    // The player's last word counts: the one on this device if it was not sent yet, otherwise that of any other device. What
    // another player said here does not.
    private async Task Synchronise()
    {
        var user = userInfo.UserId!;
        var isOwn = Preferences.Current.GetText(OwnerKey, user) == user;
        _isReady = isOwn && Profile.model.entered;
        if (!_isReady || Text == Preferences.Current.GetText(SentKey))
            await Fetch();
        // Somebody else may have signed in meanwhile, for whom the game starts anew.
        if (_end.IsCancellationRequested || userInfo.UserId != user)
            return;
        Preferences.Current.Set(OwnerKey, user);
        _isReady = true;
        if (Profile.model.entered)
            await Send();
    }

    private async Task Fetch()
    {
        try
        {
            var before = Text;
            var stored = await _proxy.Get<JObject>(Address);
            // Who was quick may have a new name by now.
            var isSame = Text == before || !Profile.model.entered;
            if (stored != null && isSame && !_end.IsCancellationRequested)
                Profile.SaveRemoteData($"{stored}", RemoteDataContractResolver.Settings);
        }
        catch (BackendCommunicationException e) when (e.StatusCode == HttpStatusCode.NotFound)
        {
            // A new player.
        }
    }

    private async Task SendSoon()
    {
        _isSending = true;
        try
        {
            await Wait.UnscaledSeconds(SecondsToSettle, _end.Token);
        }
        finally
        {
            _isSending = false;
        }

        await Send();
    }

    private async Task Send()
    {
        if (Preferences.Current.GetText(OwnerKey) != userInfo.UserId)
            return;
        var text = Text;
        await _proxy.Put(Address, Json.Tree(text));
        Preferences.Current.Set(SentKey, text);
        Preferences.Current.Flush();
    }

    // The next login tries again.
    private async Task Attempt(Func<Task> work)
    {
        try
        {
            await work();
        }
        catch (OperationCanceledException)
        {
            // The game ends; the next start sends what is left.
        }
        catch (BackendCommunicationException e)
        {
            logger.Warning($"The profile could not be exchanged with the backend: {e.StatusCode}", LogTag);
        }
    }
}
