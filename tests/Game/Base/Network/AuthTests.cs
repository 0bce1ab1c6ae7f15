/*
 * Signs in through social accounts against a backend on this machine and checks what is kept,
 * renewed and dropped. The constructor starts the server and subscribes Remember to the login and
 * logout signals, so _reports holds the sign-in reports in the order they came. LogIn then brings
 * a game to a finished device login, on which the tests build. Network and GameServices take the
 * place of the real SDKs and answer from state that a test changes between two calls.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Network.SocialLogin;

namespace Oravine.Game.Tests.Base.Network;

public sealed class AuthTests : IDisposable
{
    private readonly LocalBackend _backend = new();
    private readonly List<string> _reports = [];

    /// <summary>
    /// The server has to run before LogIn, which downloads the configuration and registers the
    /// device over the network.
    /// </summary>
    public AuthTests()
    {
        _backend.StartServer();
        SignalBus.Get<AuthLoginActionSignal>().Subscribe(Remember);
        SignalBus.Get<AuthLogoutActionSignal>().Subscribe(Remember);
    }

    /// <summary>
    /// The signals are reached through a static bus that outlives the test, so without
    /// unsubscribing a later test's reports would still reach this instance.
    /// </summary>
    public void Dispose()
    {
        SignalBus.Get<AuthLoginActionSignal>().Unsubscribe(Remember);
        SignalBus.Get<AuthLogoutActionSignal>().Unsubscribe(Remember);
        _backend.Dispose();
    }

    [Fact]
    public void A_sign_in_is_offered_kept_renewed_and_given_up()
    {
        var auth = LogIn().Resolve<IAuthService>();
        Assert.Equal((true, false), (auth.CanLogin(AuthProviders.Facebook), auth.CanLogout(AuthProviders.Facebook)));
        Assert.False(auth.CanLogin(AuthProviders.GooglePlay));
        Assert.Equal((true, false), _backend.Host.Finish(auth.Login(AuthProviders.Facebook, "settings")));
        Assert.Equal((false, true), (auth.CanLogin(AuthProviders.Facebook), auth.CanLogout(AuthProviders.Facebook)));

        // A new run on the same data: StartGame shuts the first game down and empties Requests.
        // The sign-in must therefore come from what was stored, and the single request below can
        // only stem from the refresh.
        var game = _backend.StartGame();
        auth = game.Resolve<IAuthService>();
        Assert.NotNull(_backend.Host.Finish(auth.Refresh(false, "app load")));
        Assert.EndsWith("/login/facebook", Assert.Single(_backend.Requests).Address.AbsolutePath);

        auth.Logout("settings");
        Assert.False(auth.HasState);
        // Reports are compared as whole lines and in order. The logout names its provider by a
        // full type name, where login and refresh give the short one, so unifying the two would
        // change what is reported.
        Assert.Equal(
            [
                "settings Facebook login True",
                "app load Facebook refresh True",
                "settings Velmora.Oravine.Login.FacebookAuthProvider logout True",
            ],
            _reports);
        // The first request of the second run is the refresh, whose body carries the provider's
        // token. Taking it from there checks the log for the very text that was sent.
        var token = (string?)JObject.Parse(_backend.Requests[0].BodyText)["token"];
        Assert.DoesNotContain(_backend.Host.Logged, line => line.Text.Contains(token!));
    }

    [Fact]
    public void A_refresh_that_fails_logs_in_by_device_and_keeps_only_what_the_provider_still_knows()
    {
        var network = new Network();
        var auth = LogIn(network).Resolve<IAuthService>();
        _backend.Host.Finish(auth.Login(AuthProviders.Facebook, "settings"));

        // With the server gone, the refresh yields nothing, but the stored sign-in survives for a
        // later try. HasState and CanLogout part ways here: there is state, yet no logout is
        // offered.
        _backend.StopServer();
        Assert.Null(_backend.Host.Finish(auth.Refresh(false, "app load")));
        Assert.Equal((true, false), (auth.HasState, auth.CanLogout(AuthProviders.Facebook)));

        _backend.StartServer();
        // Now the backend answers but the provider refuses. The refresh still returns a login,
        // through the fallback, and this time the state is given up.
        network.Error = "expired";
        Assert.NotNull(_backend.Host.Finish(auth.Refresh(false, "app load")));
        Assert.False(auth.HasState);
        // The range skips the report of the first sign-in. The two refreshes together leave just
        // these two lines.
        Assert.Equal(["app load fallback login False", "app load fallback logout True"], _reports[1..]);
    }

    [Fact]
    public void Permissions_that_were_taken_back_end_the_sign_in()
    {
        var network = new Network();
        var game = LogIn(network);
        var provider = game.Create<FacebookAuthProvider>(network);
        Assert.True(_backend.Host.Finish(provider.Login()).IsSuccess);

        // LogIn of the fake granted whatever was asked for, so the first login passed. Swapping
        // the list makes the next refresh see other permissions, and the error names those the
        // account has now.
        network.Account = network.Account! with { Permissions = ["public_profile", "friends"] };
        Assert.Equal("Permission mismatch, list: public_profile,friends", _backend.Host.Finish(provider.RefreshToken("t")).Error);

        // A cancelled answer carries an empty error text, so the flag alone has to turn it into a
        // failure.
        network.IsCancelled = true;
        Assert.Equal("User cancelled", _backend.Host.Finish(provider.Login()).Error);
        // Two logins and one refresh went through this provider, and the network was initialized
        // just once.
        Assert.Equal(1, network.Initializations);
    }

    [Fact]
    public void The_start_does_not_wait_for_slow_game_services()
    {
        var services = new GameServices();
        var provider = LogIn().Create<GooglePlayAuthProvider>(services);

        // Nothing has completed Answer yet, so the silent sign-in stays pending and only the time
        // limit can end this refresh.
        Assert.Equal("gpgs_authenticate_timeout", _backend.Host.Finish(provider.RefreshToken("former")).Error);

        // The services answer after the refresh has already failed. The short run lets the
        // continuation report the late callback, which adds a second line but does not count as a
        // success.
        services.Answer.SetResult(SignInStatus.Success);
        _backend.Host.Run(0.1);
        Assert.Equal(
            ["startup_refresh GooglePlay authenticate_timeout False", "startup_refresh GooglePlay authenticate_late_callback False"], _reports);

        // Signed in at last, a refresh gets no new code from the fake and keeps the one it was
        // given, while a login insists and gets "fresh".
        Assert.Equal("""{"AuthCode":"former"}""", _backend.Host.Finish(provider.RefreshToken("former")).Token);
        Assert.Equal("""{"AuthCode":"fresh"}""", _backend.Host.Finish(provider.Login()).Token);
    }

    /// <summary>
    /// Returns a game that has its configuration and is logged in by device. A given network must
    /// be registered before the services that use it are resolved, and the device must be
    /// registered before it logs in.
    /// </summary>
    private Container LogIn(Network? network = null)
    {
        var game = _backend.StartGame();
        if (network != null)
            game.Instance<ISocialNetwork>(network);
        var login = game.Resolve<ILoginService>();
        _backend.Host.Finish(game.Resolve<ConfigurationService>().DownloadAndGetClientConfig());
        _backend.Host.Finish(login.RegisterDevice(LocalBackend.Device));
        Assert.NotNull(_backend.Host.Finish(login.LoginWithDevice(true, "1", 1)));
        return game;
    }

    private void Remember(AuthReportArgs done) => _reports.Add($"{done.Location} {done.Provider} {done.Action} {done.IsSuccess}");

    private sealed class Network : ISocialNetwork
    {
        public SocialAccount? Account { get; set; }
        public string Error { get; set; } = "";
        public bool IsCancelled { get; set; }
        public int Initializations { get; private set; }

        public Task Initialize()
        {
            Initializations++;
            return Task.CompletedTask;
        }

        /// <summary>
        /// Grants exactly the permissions asked for and sets the account even when the answer
        /// reports an error or a cancellation.
        /// </summary>
        public Task<SocialNetworkAnswer> LogIn(IReadOnlyList<string> permissions)
        {
            Account = new SocialAccount("me", "me.1", permissions);
            return Task.FromResult(new SocialNetworkAnswer(Error, IsCancelled));
        }

        public Task<SocialNetworkAnswer> RefreshToken() => Task.FromResult(new SocialNetworkAnswer(Error));

        public void LogOut() => Account = null;
    }

    private sealed class GameServices : IGameServices
    {
        /// <summary>
        /// One answer serves both ways to sign in. It is pending until a test sets it, and from
        /// then on each call completes at once.
        /// </summary>
        public TaskCompletionSource<SignInStatus> Answer { get; } = new();

        public string UserId => "me";

        public Task<SignInStatus> SignInSilently() => Answer.Task;

        public Task<SignInStatus> SignIn() => Answer.Task;

        // As the services do, which give a code only to those who insist.
        public Task<string?> RequestServerSideAccess(bool forceRefreshToken) => Task.FromResult(forceRefreshToken ? "fresh" : null);
    }
}
