/*
 * Follows a device and its player through registration, login and later starts, against a real
 * backend. The constructor starts the server, and each StartGame is a new run on the same data
 * with an empty list of requests. RegisterAndLogIn takes the steps in the order the game needs,
 * while Paths and Body show what was sent. Variations drop the token, change the device, take the
 * server away or bring it back later.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Network;

public sealed class LoginTests : IDisposable
{
    private readonly LocalBackend _backend = new();

    public LoginTests() => _backend.StartServer();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void The_device_registers_once_and_is_known_at_the_next_start()
    {
        var game = _backend.StartGame();
        var first = RegisterAndLogIn(game);

        Assert.NotNull(first);
        Assert.True(game.Resolve<ILoginService>().IsLoggedIn);
        Assert.Equal(["/api/v1/devices", "/api/v1/users/login"], Paths());
        // The first request has no token to show yet. Registering yields the device token, with
        // which the login then identifies itself.
        Assert.False(_backend.Requests[0].Headers.ContainsKey("Authorization"));
        Assert.Equal("Bearer " + Preferences.Current.GetText("ov_login_device_token"), _backend.Requests[1].Headers["Authorization"]);
        Assert.Equal(game.Resolve<IUserInfo>().QiroId, (string?)Body(1)["qiroId"]);
        Assert.False((bool)Body(0)["hasTelephone"]!);
        Assert.Equal(0, (int)Body(0)["deviceMemory"]!);

        game = _backend.StartGame();
        var second = RegisterAndLogIn(game);
        _backend.Host.Finish(game.Resolve<ILoginService>().UpdateDevice(LocalBackend.Device));

        // Same player, but no second registration: the stored device token is enough, although
        // RegisterDevice was called again.
        Assert.Equal(first.UserId, second?.UserId);
        Assert.Equal(["/api/v1/users/login", $"/api/v1/users/{first.UserId}/devices"], Paths());
        // A later login sends only these three values, without the qiroId that went along with the
        // first.
        Assert.Equal(["progress", "sessionId", "sessionNumber"], Body(0).Properties().Select(property => property.Name));
        // Once logged in, requests carry the user's token in place of the device's.
        Assert.Equal("Bearer " + game.Resolve<AuthenticationHeaderProvider>().UserToken, _backend.Requests[1].Headers["Authorization"]);
    }

    [Fact]
    public void A_device_that_dropped_its_token_registers_again()
    {
        RegisterAndLogIn(_backend.StartGame());
        // Registration hangs on this stored token. With it gone, the next run behaves like the
        // very first and sends both requests.
        SettingsFile.Load<ProfileSettingsModel>("profile").DeleteCachedDeviceTokens();

        Assert.NotNull(RegisterAndLogIn(_backend.StartGame()));
        Assert.Equal(["/api/v1/devices", "/api/v1/users/login"], Paths());
    }

    [Fact]
    public void A_social_account_finds_its_player_from_another_device()
    {
        var mine = RegisterAndLogIn(_backend.StartGame());
        var login = _backend.StartGame().Resolve<ILoginService>();
        // On the same device the social login leads to the player that the device already had.
        Assert.Equal(mine?.UserId, _backend.Host.Finish(login.LoginWithSocialToken(false, Details("me.1")))?.UserId);

        // Emptied preferences and another id make the next run look like a new device. The id is
        // set after StartGame, which initializes the user info, and before the login, which sends
        // it.
        Preferences.Current.DeleteAll();
        var game = _backend.StartGame();
        login = game.Resolve<ILoginService>();
        game.Resolve<IWritableUserInfo>().QiroId = "another installation";
        Assert.NotEqual(mine?.UserId, RegisterAndLogIn(game)?.UserId);
        // The token differs from "me.1", and yet the first player comes back, so an account is
        // recognized by something other than its whole token.
        Assert.Equal(mine?.UserId, _backend.Host.Finish(login.LoginWithSocialToken(true, Details("me.2")))?.UserId);
        // The details may end up in a log line as text, so their text form must not show the
        // token.
        Assert.DoesNotContain("me.2", Details("me.2").ToString());

        static BackendSocialLoginDetailsData Details(string token) => new("facebook", token, "1", 1, "settings");
    }

    [Fact]
    public void Offline_the_last_login_counts()
    {
        var game = _backend.StartGame();
        var online = RegisterAndLogIn(game);
        // The login returns before its answer is on the disk. Stopping too early could leave the
        // next run with nothing to read.
        _backend.Host.Finish(Wait.Until(() => File.Exists(Path.Combine(Folders.Current.Persistent, "OfflineData", "LoginResponse.json"))));
        _backend.StopServer();

        game = _backend.StartGame();
        Preferences.Current.Set("offline_mode_toggle", 1);
        game.Resolve<OfflineService>().ForceEnterOfflineMode();
        var offline = RegisterAndLogIn(game);

        Assert.Equal(online?.UserId, offline?.UserId);
        Assert.True(game.Resolve<ILoginService>().IsLoggedIn);
        // The offline login came from the stored answer alone; not even a failed request was
        // tried.
        Assert.Empty(_backend.Requests);
        Assert.All(Directory.GetFiles(Folders.Current.Persistent, "LoginResponse.json", SearchOption.AllDirectories), file =>
            Assert.Equal(UnixFileMode.UserRead | UnixFileMode.UserWrite, OperatingSystem.IsWindows() ? default : File.GetUnixFileMode(file)));
    }

    [Fact]
    public void Without_a_backend_the_game_goes_on_and_logs_in_as_soon_as_there_is_one()
    {
        // The constructor has started a server, which this test must first do without. Registering
        // and logging in then end with null and no exception.
        _backend.StopServer();
        var game = _backend.StartGame();
        LoginResult? late = null;
        Assert.Null(RegisterAndLogIn(game));

        _backend.StartServer();
        // Requests are recorded before they are sent, so the failed ones would otherwise count
        // below.
        _backend.Requests.Clear();
        game.Resolve<ILoginService>().StartAttemptingLoginInBackground(result => late = result, "1", 1);
        // While one attempt runs, another call is ignored and its callback stays silent. The first
        // attempt also makes up for the missing registration, as the two paths show.
        game.Resolve<ILoginService>().StartAttemptingLoginInBackground(_ => Assert.Fail("A second attempt runs"), "1", 1);
        _backend.Host.Finish(Wait.Until(() => late != null));

        Assert.Equal(["/api/v1/devices", "/api/v1/users/login"], Paths());
    }

    [Fact]
    public void No_token_gets_into_the_log()
    {
        var game = _backend.StartGame();
        RegisterAndLogIn(game);

        string[] tokens = [game.Resolve<AuthenticationHeaderProvider>().UserToken!, game.Resolve<AuthenticationHeaderProvider>().DeviceToken!];
        Assert.DoesNotContain(_backend.Host.Logged, line => tokens.Any(line.Text.Contains));
        // Shows that requests were logged at all; with an empty log the check above would pass
        // without proving anything.
        Assert.Contains(_backend.Host.Logged, line => line.Text.Contains("Sending POST request at "));
    }

    /// <summary>
    /// Registers if needed and logs in, giving null when the login fails. IsDeviceRegistered is
    /// read first because registering changes it, and the login is told whether the device was new.
    /// </summary>
    private LoginResult? RegisterAndLogIn(Container game)
    {
        var login = game.Resolve<ILoginService>();
        var wasRegistered = login.IsDeviceRegistered;
        _backend.Host.Finish(login.RegisterDevice(LocalBackend.Device));
        return _backend.Host.Finish(login.LoginWithDevice(!wasRegistered, "1", 1));
    }

    private IEnumerable<string> Paths() => _backend.Requests.Select(request => request.Address.AbsolutePath);

    private JObject Body(int request) => JObject.Parse(_backend.Requests[request].BodyText);
}
