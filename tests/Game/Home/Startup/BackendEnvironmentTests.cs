using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Tests.Home.Startup;

/// <summary>Where the game looks for its backend, and how it follows one that has moved.</summary>
public sealed class BackendEnvironmentTests : IDisposable
{
    private const string Gone = "http://gone.example";

    private readonly TestGame _game = new() { Level = 12 };

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(BackendEnvironmentKind.Stage, "auto", "", "https://api-stage.ov.oravine.test/-rc")]
    [InlineData(BackendEnvironmentKind.Stage, "vq", "", "https://api-stage.vq.oravine.test/-rc")]
    [InlineData(BackendEnvironmentKind.Stage, "other", "ann", "https://api-ann.ov.oravine.test/-rc")]
    [InlineData(BackendEnvironmentKind.ReleaseCandidate, "vq", "ann", "https://api-stage.ov.oravine.test/-ann")]
    [InlineData(BackendEnvironmentKind.Prod, "vq", "ann", "https://api-stage.ov.oravine.test/-rc")]
    public void The_names_of_a_game_and_of_a_test_backend_change_the_addresses_by_kind(BackendEnvironmentKind kind, string game, string onDemand, string expected)
    {
        var model = Model(kind, "https://api-stage.ov.oravine.test/-rc") with { GameName = game, OnDemandEnvironmentName = onDemand };

        Assert.Equal(expected, model.Environment!.ApiGatewayUrl);
    }

    [Fact]
    public void A_production_build_finds_a_moved_backend_by_the_fallback_document_and_knows_it_at_the_next_start()
    {
        _game.AllowErrors("");
        _game.Internet.Answer("primary.example", "");
        BackendEnvironmentModel.Current = Model(BackendEnvironmentKind.Prod, Gone) with { PrimaryDocumentUrl = "http://primary.example/config_vi.json" };
        _game.Start().Close();
        var asked = _game.Network.Requests.Count;

        BackendEnvironmentModel.Current = Model(BackendEnvironmentKind.Prod, Gone);
        _game.Start();

        Assert.False(_game.Get<IOfflineService>().IsOffline);
        Assert.DoesNotContain(_game.Network.Requests.Skip(asked), request => request.Address.Host == "gone.example" || request.Address.AbsolutePath.EndsWith("config_vi.json"));
    }

    [Theory]
    [InlineData(BackendEnvironmentKind.Prod, """{ "remoteLoggerUrl": "http://moved.example" }""", true)]
    [InlineData(BackendEnvironmentKind.Prod, """{ "webSocketUrl": "" }""", false)]
    [InlineData(BackendEnvironmentKind.Stage, """{ "remoteLoggerUrl": "http://moved.example" }""", false)]
    public void Metrics_move_only_where_the_environment_has_and_what_was_gathered_reaches_the_former_address(
        BackendEnvironmentKind kind, string document, bool moves)
    {
        BackendEnvironmentModel.Current = Model(kind, "{backend}");
        _game.Start();
        _game.Internet.Answer("/config_vi.json", document);
        _game.Internet.Answer("moved.example", "", 202);
        var metrics = _game.Get<IMetricsReporter>();
        metrics.Send("before", []);

        _game.Finish(_game.Get<IBackendEnvironmentLoader>().InitializeRemoteAsync());
        _game.Run(0.5);
        metrics.Send("after", []);
        _game.SendReports();

        Assert.Single(_game.Metrics("before"));
        Assert.Equal(moves ? 0 : 1, _game.Metrics("after").Count);
        Assert.Equal(moves, _game.Internet.Requests.Any(request => request.Address.AbsoluteUri == "http://moved.example/api/v1/metric"));
    }

    [Theory]
    [InlineData("""{ "RemoteLoggerUrl": "http://gone.example", "WebSocketUrl": "", "ApiGatewayUrl": "http://gone.example" }""")]
    [InlineData("{ \"RemoteLog")]
    public void A_kept_document_that_is_incomplete_changes_nothing(string kept)
    {
        File.WriteAllText(Path.Combine(Folders.Current.Persistent, "OV_backend_environment_cache.json"), kept);
        BackendEnvironmentModel.Current = Model(BackendEnvironmentKind.Prod, "{backend}");
        _game.AllowErrors("Error loading cached backend environment");

        _game.Start();

        Assert.DoesNotContain(_game.Network.Requests, request => request.Address.Host == "gone.example");
    }

    private static BackendEnvironmentModel Model(BackendEnvironmentKind kind, string gateway)
    {
        var shipped = SettingsFile.Load<BackendEnvironmentModel>(nameof(BackendEnvironmentModel));
        var environment = shipped.BackendEnvironments[0] with { Type = kind };
        environment.UpdateApiGatewayUrl(gateway);
        return shipped with { BackendType = kind, BackendEnvironments = [environment] };
    }
}
