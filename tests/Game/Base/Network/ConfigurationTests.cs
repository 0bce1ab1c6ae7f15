/*
 * Follows the game's configuration from the backend to the disk and back. LogIn starts the server
 * and a game and logs the device in, after which ConfigurationService can ask for its version and
 * fetch the document. The tests count the requests to tell a download from a cached answer, and
 * start a second game on the same data to see what is left without a server. Others cover merging
 * with built-in defaults, what a request tells about the player, and level ids.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.Network.Login;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Base.Network;

public sealed class ConfigurationTests : IDisposable
{
    private readonly LocalBackend _backend = new();

    public void Dispose() => _backend.Dispose();

    [Fact]
    public void What_the_backend_sends_adds_to_the_defaults_and_reads_the_same_from_the_disk()
    {
        // The backend sends only "GB" and 6. The expected lists begin with the built-in "US" and
        // 3, so reading JSON appends to the default lists.
        var config = Json.Read<ClientConfigData>("""
            {"age_verification_configuration":{"age_assurance_countries":["GB"],"blocked_statuses_config":{"status_codes":{"status_codes_to_block":[6]}}}}
            """, Json.CamelCase)!;
        Check(config);

        var storage = _backend.StartGame().Resolve<IOfflineStorageService>();
        // Because reading appends, a saved list could grow with each start, to US, US, GB after
        // one round. Three rounds show that data from the disk replaces the defaults.
        for (var start = 0; start < 3; start++)
        {
            Assert.True(_backend.Host.Finish(storage.SaveDataAsync(OfflineStorageType.ClientConfig, config)));
            config = _backend.Host.Finish(storage.GetDataAsync<ClientConfigData>(OfflineStorageType.ClientConfig))!;
        }

        Check(config);
        // The section's defaults apply only when the section is sent at all; an empty document
        // leaves it null.
        Assert.Null(Json.Read<ClientConfigData>("{}")!.AgeVerificationClientConfig);

        static void Check(ClientConfigData config)
        {
            var ages = config.AgeVerificationClientConfig!;
            Assert.Equal(["US", "GB"], ages.AgeAssuranceCountries);
            Assert.Equal([3L, 6L], ages.AppBlockedConfiguration.StatusCodes.UnVerifiedStatusCodes);
            Assert.Equal((16, 100, 3f), (ages.MinAgeAllowed, config.TeamsChatInitialHistoryCount, config.GpgsAuthTimeoutSeconds));
        }
    }

    [Fact]
    public void The_document_is_fetched_once_for_each_version()
    {
        var game = LogIn();
        var service = game.Resolve<ConfigurationService>();
        Assert.NotNull(_backend.Host.Finish(service.DownloadAndGetClientConfig()));

        var document = _backend.Host.Finish(service.GetConfiguration());
        Assert.NotNull(JObject.Parse(document!)["gameConfig"]?["featureToggles"]);
        Assert.False(service.LoadedFromCache);
        // The version is stored some time after the document has been returned. Without this wait
        // the next call could come too early to find the cache.
        _backend.Host.Finish(Wait.Until(() => Preferences.Current.GetText("remote_config_version") == service.CurrentConfigVersion));

        _backend.Requests.Clear();
        Assert.Equal(document, _backend.Host.Finish(service.GetConfiguration()));
        Assert.True(service.LoadedFromCache);
        // The version is still asked for each time. Only the document itself is spared while that
        // version stays the same.
        Assert.EndsWith("/client-config/assign-config-version", Assert.Single(_backend.Requests).Address.AbsolutePath);

        // Without the cache the same version is downloaded again, so the stored version alone is
        // not enough to skip the fetch.
        service.DeleteConfigurationCache();
        Assert.Equal(document, _backend.Host.Finish(service.GetConfiguration()));
        Assert.False(service.LoadedFromCache);

        // Only the named sections come back, and a name the backend does not have is left out of
        // the answer.
        var sections = _backend.Host.Finish(service.GetConfigSections(service.CurrentConfigVersion!, "gameplayDefaults", "unknown"));
        Assert.Equal(["gameplayDefaults"], ((JObject)JObject.Parse(sections!)["gameConfig"]!).Properties().Select(section => section.Name));
    }

    [Fact]
    public void Offline_the_last_configuration_counts()
    {
        var service = LogIn().Resolve<ConfigurationService>();
        _backend.Host.Finish(QiroApplication.RootContainer.Resolve<ConfigurationResolver>().DownloadAndGetClientConfig());
        var document = _backend.Host.Finish(service.GetConfiguration());
        // The second run depends on what this one has written, so the server may stop only after
        // the version is stored.
        _backend.Host.Finish(Wait.Until(() => Preferences.Current.Has("remote_config_version")));
        _backend.StopServer();

        var game = _backend.StartGame();
        Preferences.Current.Set("offline_mode_toggle", 1);
        // Offline mode is forced before the login, which then has to succeed although the server
        // is gone.
        game.Resolve<OfflineService>().ForceEnterOfflineMode();
        Assert.NotNull(_backend.Host.Finish(game.Resolve<ILoginService>().LoginWithDevice(false, "1", 1)));
        service = game.Resolve<ConfigurationService>();

        Assert.NotNull(_backend.Host.Finish(service.DownloadAndGetClientConfig()));
        Assert.Equal(document, _backend.Host.Finish(service.GetConfiguration()));
        // StartGame emptied the list, so this covers the whole second run: login, client
        // configuration and document all came without a request.
        Assert.Empty(_backend.Requests);
    }

    [Fact]
    public void Requests_tell_the_version_of_the_profile_and_what_is_known_of_the_player()
    {
        var game = LogIn();
        // The new version travels by signal alone. It must show up both in the header of the next
        // request and in the login service's profile.
        SignalBus.Get<OnProfileVersionUpdatedSignal>().Invoke(43);
        _backend.Host.Finish(game.Resolve<ConfigurationService>().GetConfigurationInfo());

        var request = _backend.Requests[^1];
        var payload = (JObject)JObject.Parse(request.BodyText)["segmentationPayload"]!;
        Assert.Equal("43", request.Headers["X-Profile-Version"]);
        Assert.Equal(43, game.Resolve<ILoginService>().ProfileInformation?.Version);
        // Two ways to say "not known": journeyId is sent as an explicit null, while fbId is
        // missing altogether. JTokenType.Null tells the first from a missing key, which would give
        // a plain null here.
        Assert.Equal(JTokenType.Null, payload["journeyId"]?.Type);
        Assert.False(payload.ContainsKey("fbId"));
    }

    /// <summary>
    /// Digits after the first group are ignored: "b3x45" gives 3, not 345 or 45.
    /// </summary>
    [Theory]
    [InlineData("level_12", 12)]
    [InlineData("b3x45", 3)]
    public void The_first_number_in_a_levels_id_counts(string id, int number) => Assert.Equal(number, LevelIdParser.Parse(id));

    private Container LogIn()
    {
        _backend.StartServer();
        var game = _backend.StartGame();
        // StartGame initializes the login service but not this one, so it is done here, before the
        // login.
        _backend.Host.Finish(((IService)game.Resolve<ProfileInformationService>()).InitializeAsync());
        var login = game.Resolve<ILoginService>();
        _backend.Host.Finish(login.RegisterDevice(LocalBackend.Device));
        Assert.NotNull(_backend.Host.Finish(login.LoginWithDevice(true, "1", 1)));
        return game;
    }
}
