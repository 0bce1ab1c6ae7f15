using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Tests.Base.Foundation;

/// <summary>The whole program from its start to its end, without a window.</summary>
public sealed class RestartTests : IDisposable
{
    private readonly string _data = Directory.CreateTempSubdirectory("oravine-").FullName;
    private HeadlessHost _host;

    public RestartTests() => _host = new HeadlessHost(_data);

    public void Dispose()
    {
        End();
        _host.Dispose();
        Directory.Delete(_data, recursive: true);
    }

    [Fact]
    public void Ten_restarts_leave_nothing_of_the_former_games_behind()
    {
        Start();
        Restart();
        var (files, objects) = (OpenFiles(), Count(Stage.Scenes.Persistent));

        var former = new List<WeakReference>();
        for (var i = 0; i < 10; i++)
        {
            Remember(former);
            Restart();
        }

        for (var i = 0; i < 3; i++)
        {
            _host.Step();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }

        Assert.Empty(Living(former));
        Assert.Equal(objects, Count(Stage.Scenes.Persistent));
        // A leak would show ten times; now and then the runtime opens one for itself.
        Assert.InRange(OpenFiles(), 0, files + 5);
        Assert.Empty(Errors());
    }

    [Fact]
    public void Closing_in_the_middle_of_a_save_loses_nothing()
    {
        Start();
        var purse = Purse();
        purse.Data.Coins = 1;
        purse.Save();
        _host.Step();
        purse.Data.Coins = 2;
        purse.Save();

        End();
        _host.Dispose();

        _host = new HeadlessHost(_data);
        Start();
        purse = Purse();
        Assert.Equal(2, purse.Data.Coins);
        Assert.Empty(Errors());
    }

    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(6)]
    [InlineData(9)]
    public void The_window_may_close_at_any_moment_of_the_start(int frames)
    {
        var start = StartUp.StartApplication();
        _host.Run(frames * HeadlessHost.FrameSeconds);
        Platform.Quit();
        _host.Step();
        End();

        // What it still reads on other threads needs real time, which the frames here don't take.
        _host.Finish(start, limit: 10);
        Assert.Null(QiroApplication.RootContext);
        Assert.Empty(Errors());
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    public void The_window_may_close_at_any_moment_of_the_login(int requests)
    {
        _host.Internet.Answer("/client/config", "{}");
        _host.Internet.Answer("/devices", """{"country":"US","deviceToken":"d1"}""");
        _host.Internet.Answer("/login", """{"userId":"u1","token":"t1","profileData":{},"userData":{}}""");
        _host.Internet.Answer("/assign-config-version", """{"configVersion":"1"}""");
        _host.Internet.Answer("/get-config", """{"gameConfig":{}}""");
        _host.Internet.Answer("/profanity", """{"Keywords":[]}""");
        BackendEnvironmentService.Address = new Uri("http://backend/");
        StartUp.StartApplication().Forget();
        _host.Finish(Wait.Until(() => _host.Internet.Requests.Count >= requests));
        Platform.Quit();
        _host.Step();
        End();

        _host.Run(1);
        Assert.Null(QiroApplication.RootContext);
        Assert.Empty(Errors());
    }

    [Fact]
    public void The_player_keeps_the_ids_of_the_first_start()
    {
        Start();
        var first = QiroApplication.RootContainer.Resolve<IUserInfo>();
        Assert.True(first.IsFirstSessionAfterInstall);
        Assert.Equal(("US", PlatformApplication.DeviceUniqueIdentifier), (first.CountryCode, first.QiroId));

        Restart();
        var second = QiroApplication.RootContainer.Resolve<IUserInfo>();
        Assert.False(second.IsFirstSessionAfterInstall);
        Assert.Equal((first.QiroId, first.ClientDeviceId), (second.QiroId, second.ClientDeviceId));
    }

    [Fact]
    public void The_interface_is_built_with_the_games_features_also_where_no_backend_ever_answered()
    {
        Start();
        Assert.True(QiroApplication.RootContainer.Resolve<IConfigDefaultsService>().GetToggle("vi_in_level_backgrounds", false));
    }

    [Fact]
    public void An_account_that_is_being_deleted_leaves_nothing_on_the_device_and_starts_over_once()
    {
        Start();
        PlayerData.Progress = 9;
        Restart();

        Assert.Equal(9, PlayerData.Progress);
        var restarts = 0;
        SignalBus.Get<GameRestartSignal>().Subscribe(Count);
        _host.Internet.Answer("/devices", """{"country":"US","deviceToken":"d1"}""");
        _host.Internet.Answer("/users/login", """{"userId":"u1","deletionInProgress":true}""");
        BackendEnvironmentService.Address = new Uri("http://backend/");
        _host.Finish(Wait.Until(() => restarts > 0 && QiroApplication.RootContext?.Resolve<IUserInfo>().IsFirstSessionAfterInstall == true));
        _host.Finish(Wait.Until(() => _host.Internet.Requests.Count(request => request.Address.AbsolutePath.EndsWith("/login")) == 2));
        _host.Run(1);

        SignalBus.Get<GameRestartSignal>().Unsubscribe(Count);
        Assert.Equal((0, 1), (PlayerData.Progress, restarts));

        void Count() => restarts++;
    }

    private void End() => Writes.Finish(() => _host.Step(), until: StartUp.EndApplication());

    private void Start() => _host.Finish(StartUp.StartApplication());

    private void Restart() => _host.Finish(new RestartGameCommand("test").Restart());

    private Purse Purse()
    {
        var purse = QiroApplication.RootContainer.Create<Purse>();
        _host.Finish(purse.Load());
        return purse;
    }

    // Only weak references may stay in the test's own frame.
    private static void Remember(List<WeakReference> services) =>
        services.AddRange(Services().Select(service => new WeakReference(service)));

    private static string[] Living(List<WeakReference> services) =>
        [.. services.Select(service => service.Target).OfType<object>().Except(Services()).Select(service => service.GetType().Name).Distinct()];

    private static IEnumerable<object> Services()
    {
        var container = QiroApplication.RootContainer;
        return [container, .. container.ResolveAll<IService>(), .. container.ResolveAll<ITickable>(), .. Stage.FindAll<Component>()];
    }

    private IEnumerable<string> Errors() =>
        _host.Logged.Where(line => line.Level >= LogLevel.Error).Select(line => line.Text);

    private static int Count(SceneObject root) => 1 + root.Children.Sum(Count);

    private static int OpenFiles() => OperatingSystem.IsLinux() ? Directory.GetFiles("/proc/self/fd").Length : 0;
}
