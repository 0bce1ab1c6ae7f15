using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.Network.SocialLogin;

/// <summary>Signs in with the platform's game services, which a start must not wait for too long.</summary>
public sealed class GooglePlayAuthProvider(
    IGameServices gameServices, IAuthHelpers helpers, ITimeProvider time, ILogger logger) : IAuthProvider
{
    /// <summary>1 in the preferences once the player has signed out: the services themselves know no sign-out.</summary>
    public const string LogoutKey = "logout_from_google";

    public AuthProviders Provider => AuthProviders.GooglePlay;

    public string Slug => "google";

    public async Task<AuthResponse> Login() => await Respond(await gameServices.SignIn(), previousToken: null);

    public async Task<AuthResponse> RefreshToken(string? previousToken)
    {
        var start = time.ServerTimeInMilliseconds;
        var signIn = SignInSilently(previousToken);
        if (await Task.WhenAny(signIn, Wait.Seconds(helpers.GpgsAuthTimeoutSeconds)) == signIn)
        {
            var response = await signIn;
            Report(response.IsSuccess ? "authenticate_success" : "authenticate_failed", response.IsSuccess, start);
            return response;
        }

        Report("authenticate_timeout", isSuccess: false, start);
        ReportLate(signIn, start).Forget(AuthService.LogTag);
        return AuthResponse.Failed("gpgs_authenticate_timeout");
    }

    public void Logout()
    {
        logger.Warning("Logout not supported by Google play", AuthService.LogTag);
        Preferences.Current.Set(LogoutKey, 1);
        Preferences.Current.Flush();
    }

    /// <summary>Reports know the provider by this name.</summary>
    public override string ToString() => "Velmora.Oravine.Login.GooglePlayAuthProvider";

    private async Task<AuthResponse> SignInSilently(string? previousToken) => await Respond(await gameServices.SignInSilently(), previousToken);

    private async Task<AuthResponse> Respond(SignInStatus status, string? previousToken)
    {
        logger.Info("Login callback response returned", AuthService.LogTag);
        if (status != SignInStatus.Success)
            return AuthResponse.Failed(status == SignInStatus.Canceled ? "User cancelled" : "Google play Authentication failed");

        var code = await gameServices.RequestServerSideAccess(forceRefreshToken: string.IsNullOrEmpty(previousToken));
        return new AuthResponse(gameServices.UserId, Json.Write(new AuthCodeObject(string.IsNullOrEmpty(code) ? previousToken : code)));
    }

    private async Task ReportLate(Task signIn, long start)
    {
        await signIn;
        Report("authenticate_late_callback", isSuccess: false, start);
    }

    private void Report(string action, bool isSuccess, long start) => SignalBus.Get<AuthLoginActionSignal>().Invoke(
        new("startup_refresh", "GooglePlay", action, isSuccess, time.ServerTimeInMilliseconds - start));

    private sealed record AuthCodeObject(string? AuthCode);
}
