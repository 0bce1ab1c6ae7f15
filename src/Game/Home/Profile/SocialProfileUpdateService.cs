/*
 * Keeps the latest name and picture from the social network and writes them to the player's
 * credentials once authentication has finished. The two signals may come in either order: social
 * data is stored at once, and whichever comes second leads to the first write. Later social data
 * is written as it arrives. Login and logout do not touch the stored name and picture.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Cosmetics;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Network.SocialLogin;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile;

/// <summary>Takes name and picture over from the social network with which the player is signed in.</summary>
public interface ISocialProfileUpdateService;

/// <inheritdoc cref="ISocialProfileUpdateService"/>
public sealed class SocialProfileUpdateService(IPlayerCredentialsService credentials) : ISocialProfileUpdateService, IListener
{
    private string? _socialUserName;
    private string? _socialAvatarUrl;
    private bool _isAuthenticated;

    public void Listen(Subscriptions signals)
    {
        signals.On(SignalBus.Get<OnAuthenticationFinishedSignal>(), OnAuthenticationFinished);
        signals.On(SignalBus.Get<OnSocialDataUpdatedSignal>(), OnSocialDataUpdated);
        signals.On(SignalBus.Get<AuthLoginActionSignal>(), OnLogin);
        signals.On(SignalBus.Get<AuthLogoutActionSignal>(), OnLogout);
    }

    private void OnAuthenticationFinished()
    {
        _isAuthenticated = true;
        CreateOrUpdate();
    }

    // The first answer comes before the start has ended, and waits for that.
    private void OnSocialDataUpdated(string? socialUserName, string? socialAvatarUrl)
    {
        (_socialUserName, _socialAvatarUrl) = (socialUserName, socialAvatarUrl);
        if (_isAuthenticated)
            CreateOrUpdate();
    }

    private void CreateOrUpdate()
    {
        // Without a name nothing is written, so a picture that comes alone has no effect. This
        // also covers an authentication that ends before there is any social data.
        if (string.IsNullOrEmpty(_socialUserName) || !credentials.SocialProfileEnabled)
            return;
        if (credentials.IsEntered())
        {
            credentials.UpdateSocialProfile(_socialUserName, _socialAvatarUrl);
            return;
        }

        // Only a new profile asks for replication here, since the update above returns before the
        // signal.
        credentials.CreateSocialProfile(_socialUserName, _socialAvatarUrl);
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }

    private void OnLogin(AuthReportArgs report)
    {
        if (report.IsSuccess && report.Provider == $"{AuthProviders.Facebook}" && credentials.SocialProfileEnabled)
            SignalBus.Get<PlayerCosmeticsChangedSignal>().Invoke();
    }

    private void OnLogout(AuthReportArgs report) => credentials.ResetSocialAvatar();
}
