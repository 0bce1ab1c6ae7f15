using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Home.Social;

/// <param name="RestartRequired">The account has another player or a state of its own, and the game must start over to take it on.</param>
public readonly record struct SocialLoginResult(bool IsLoggedIn, bool RestartRequired, string ErrorMessage);

/// <summary>Links a social account to the player, or finds the player that it belongs to.</summary>
public sealed class SocialLogin(
    ILoginService loginService, IUserInfo userInfo, VLMAnalytics analytics, SocialIdReport report, IStateReplicator stateReplicator, IOfflineService offline)
{
    private const string RestartReason = "Social Login";

    // The player whom this device last knew with an account.
    private const string AccountPlayerKey = "account_player";

    /// <summary>Remembers that an account keeps what the player has.</summary>
    public static void RememberAccountOf(string? playerId) => Preferences.Current.Set(AccountPlayerKey, playerId ?? "");

    /// <summary>With the player's id at the provider, and the token that proves it.</summary>
    public void SocialLogIn(string providerName, string playerId, string token, Action? successCallback = null, Action<string>? failCallback = null) =>
        LogIn(providerName, playerId, token, successCallback, failCallback).Forget(ErrorTags.Network);

    /// <summary>With the token that the provider gave. Says whether the game starts over; fails when nobody was logged in.</summary>
    public async Task<bool> TokenBasedSocialLogin(string providerName, string token, string? source)
    {
        var result = await TrySocialLogin(providerName, token, source);
        if (result.RestartRequired)
            new RestartGameCommand(RestartReason).Execute();
        if (result.ErrorMessage.Length > 0)
            throw new InvalidOperationException(result.ErrorMessage);
        return result.RestartRequired;
    }

    private async Task LogIn(string providerName, string playerId, string token, Action? successCallback, Action<string>? failCallback)
    {
        var result = await TrySocialLogin(providerName, token, source: null);
        if (!result.IsLoggedIn)
        {
            failCallback?.Invoke(result.ErrorMessage);
            return;
        }

        SocialLoginData.Set(providerName, playerId);
        report.SendSocialAnalytics(tokenBased: false);
        if (result.RestartRequired)
            new RestartGameCommand(RestartReason).Execute();
        else
            successCallback?.Invoke();
    }

    private async Task<SocialLoginResult> TrySocialLogin(string providerName, string token, string? source)
    {
        var formerId = userInfo.UserId;
        var details = new BackendSocialLoginDetailsData(providerName, token, analytics.GetSessionIdText(), analytics.UserData.AmountSession, source);
        var hadAccount = Preferences.Current.GetText(AccountPlayerKey, "") == formerId;
        // Before the call: its answer may be lost, and the next start then finds the account's player here.
        stateReplicator.RememberGuest(hadAccount ? null : formerId);
        // Offline the login answers from its last copy, and the backend hears nothing of the account. And what an account keeps doesn't go over to
        // another, so the backend must have all of it first.
        var login = offline.IsOffline || hadAccount && !await stateReplicator.SendUnsent() ? null : await loginService.LoginWithSocialToken(false, details);
        if (login == null)
            return new(IsLoggedIn: false, RestartRequired: false, "login_failed");

        RememberAccountOf(login.UserId);
        if (login.UserId != formerId)
        {
            SignalBus.Get<OnPostLoginUserIdChanged>().Invoke();
            return new(IsLoggedIn: true, RestartRequired: true, "");
        }

        stateReplicator.HandleSocialLogin(login.ProgressInfo, PlayerData.Progress, out var restartRequired);
        return new(IsLoggedIn: true, restartRequired, "");
    }
}
