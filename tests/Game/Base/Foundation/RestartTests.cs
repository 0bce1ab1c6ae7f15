/*
 * Starts, restarts and closes the complete game within one process, then checks what is left in
 * memory, in the scene and on the disk. The helpers at the end step frames until the game's own
 * start, restart or end has finished. Services come from the root container, which a restart
 * replaces, so a test has to resolve them again afterwards. The leak test in addition must hold no
 * strong reference to a service, or it would keep alive what it wants to see gone.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Startup;

namespace Oravine.Game.Tests.Base.Foundation;

/// <summary>The whole program from its start to its end, without a window.</summary>
public sealed class RestartTests : IDisposable
{
    private readonly TestGame _game = new();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Ten_restarts_leave_nothing_of_the_former_games_behind()
    {
        Start();
        Restart();
        LetLastMetricsGo();
        // Counted after a first restart, so that things which a restart makes only once don't pass
        // for a leak.
        var (files, objects) = (OpenFiles(), CountByName());

        var former = new List<WeakReference>();
        for (var i = 0; i < 10; i++)
        {
            Remember(former);
            Restart();
        }

        LetLastMetricsGo();
        // One collection may not be enough: what a finalizer or a later frame lets go is freed by
        // the next.
        for (var i = 0; i < 3; i++)
        {
            _game.Step();
            GC.Collect();
            GC.WaitForPendingFinalizers();
        }

        Assert.Empty(Living(former));
        // Compares pairs of name and count, so a known name that is now there four times instead
        // of three shows up as well as a new name.
        Assert.Empty(CountByName().Except(objects));
        // A leak would show ten times; a save may be under way.
        Assert.InRange(OpenFiles(), 0, files + 5);
    }

    [Fact]
    public void Closing_in_the_middle_of_a_save_loses_nothing()
    {
        Start();
        var purse = Purse();
        purse.Data.Coins = 1;
        purse.Save();
        // Gets the first save under way, so that the second change comes in the middle of it.
        _game.Step();
        purse.Data.Coins = 2;
        purse.Save();

        _game.Close();
        Start();
        purse = Purse();
        Assert.Equal(2, purse.Data.Coins);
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
        // Not awaited, since the window has to close while the start is still going on.
        var start = _game.BeginStart();
        _game.Run(frames * HeadlessHost.FrameSeconds);
        Platform.Quit();
        _game.Step();
        End();

        // What it still reads on other threads needs real time, which the frames here don't take.
        _game.Finish(start, limit: 10);
        Assert.Null(QiroApplication.RootContext);
    }

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    [InlineData(4)]
    [InlineData(5)]
    [InlineData(6)]
    public void The_window_may_close_at_any_moment_of_the_login(int requests)
    {
        _game.BeginStart().Forget();
        // Counts requests instead of frames, so that each case stops the login at a step of its
        // own.
        _game.Finish(Wait.Until(() => _game.Network.Requests.Count >= requests));
        Platform.Quit();
        _game.Step();
        End();

        // Gives leftovers of the login time to show themselves, should they bring a context back.
        _game.Run(1);
        Assert.Null(QiroApplication.RootContext);
    }

    [Fact]
    public void The_player_keeps_the_ids_of_the_first_start()
    {
        Start();
        var first = QiroApplication.RootContainer.Resolve<IUserInfo>();
        Assert.True(first.IsFirstSessionAfterInstall);
        Assert.Equal(("US", PlatformApplication.DeviceUniqueIdentifier), (first.CountryCode, first.QiroId));

        Restart();
        // Comes from a new container, so equal ids must have been stored.
        var second = QiroApplication.RootContainer.Resolve<IUserInfo>();
        Assert.False(second.IsFirstSessionAfterInstall);
        Assert.Equal((first.QiroId, first.ClientDeviceId), (second.QiroId, second.ClientDeviceId));
    }

    [Fact]
    public void What_the_host_has_bound_is_there_after_a_restart()
    {
        _game.Bind = bind => bind.Instance(this);
        Start();
        Restart();
        Assert.Same(this, _game.Get<RestartTests>());
    }

    [Fact]
    public void An_account_that_is_being_deleted_leaves_nothing_on_the_device_and_starts_over_once()
    {
        Start();
        PlayerData.Progress = 9;
        Restart();

        // Proves that the 9 was stored, without which the 0 at the end would mean nothing.
        Assert.Equal(9, PlayerData.Progress);
        _game.Close();
        var restarts = 0;
        // Subscribed after the restart above, which therefore doesn't count.
        SignalBus.Get<GameRestartSignal>().Subscribe(Count);
        _game.Internet.Answer("/users/login", """{"userId":"u1","deletionInProgress":true}""");
        _game.ExpectError("Login result unavailable");
        _game.BeginStart().Forget();
        // Between two games there is no root context, hence the question mark and the comparison
        // with true.
        _game.Finish(Wait.Until(() => restarts > 0 && QiroApplication.RootContext?.Resolve<IUserInfo>().IsFirstSessionAfterInstall == true));
        _game.Finish(Wait.Until(() => _game.Internet.Requests.Count(request => request.Address.AbsolutePath.EndsWith("/login")) == 2));
        // A second restart would come within this time and be counted.
        _game.Run(1);

        // The signal outlives this test, and the counter must not stay with it.
        SignalBus.Get<GameRestartSignal>().Unsubscribe(Count);
        Assert.Equal((0, 1), (PlayerData.Progress, restarts));

        void Count() => restarts++;
    }

    /// <summary>
    /// The end is begun first, as an argument, and frames are then stepped until its task is done.
    /// </summary>
    private void End() => Writes.Finish(() => _game.Step(), until: StartUp.EndApplication());

    private void Start() => _game.Start();

    private void Restart() => _game.Finish(new RestartGameCommand("test").Restart());

    // The senders of a former game stay until their next batch has gone.
    private void LetLastMetricsGo() => _game.Run(35);

    private Purse Purse()
    {
        var purse = QiroApplication.RootContainer.Create<Purse>();
        _game.Finish(purse.Load());
        return purse;
    }

    // Only weak references may stay in the test's own frame.
    private static void Remember(List<WeakReference> services) =>
        services.AddRange(Services().Select(service => new WeakReference(service)));

    /// <summary>
    /// Collected services have a null target, which OfType drops. Those that the present game still
    /// uses are taken out too, since they are alive with good reason.
    /// </summary>
    private static string[] Living(List<WeakReference> services) =>
        [.. services.Select(service => service.Target).OfType<object>().Except(Services()).Select(service => service.GetType().Name).Distinct()];

    private static IEnumerable<object> Services()
    {
        var container = QiroApplication.RootContainer;
        return [container, .. container.ResolveAll<IService>(), .. container.ResolveAll<ITickable>(), .. Stage.FindAll<Component>()];
    }

    private static List<KeyValuePair<string, int>> CountByName() => [.. Names(Stage.Scenes.Persistent).CountBy(name => name)];

    /// <summary>
    /// Walks the whole tree below the root, the children's names before the object's own.
    /// </summary>
    private static IEnumerable<string> Names(SceneObject root) => root.Children.SelectMany(Names).Append(root.Name);

    // Only the game's own: the runtime opens libraries when it needs them, and the pool of connections grows to the busiest moment.
    private static int OpenFiles()
    {
        // The parent folder, so that files in folders next to the persistent one count as well.
        // With a separator at the end, GetDirectoryName would only strip that and return the same
        // folder.
        var folder = Path.GetDirectoryName(Path.TrimEndingDirectorySeparator(Folders.Current.Persistent))!;
        // A handle may be closed between listing and looking; its target is then null and it
        // doesn't count. Other systems have no such list, so there the check passes with 0.
        return OperatingSystem.IsLinux()
            ? Directory.GetFiles("/proc/self/fd").Count(handle => new FileInfo(handle).LinkTarget?.StartsWith(folder, StringComparison.Ordinal) == true)
            : 0;
    }
}
