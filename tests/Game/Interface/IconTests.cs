/*
 * Drives the icon service through a real container, with this class standing in as the offline
 * service so that a test can cut the connection by a field. The constructor registers templates,
 * installs and starts the container, and only then resolves and initialises the service; Dispose
 * undoes this in reverse. Tests ask for icons with Show, give them a place with Open, and read the
 * Shown string, in which each visible icon is its id. Tasks are completed by _host.Finish.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Tests.Interface;

public sealed class IconTests : IDisposable, IOfflineService
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = new();
    /// <summary>
    /// Registered as the logger so that refused requests can be counted by their lines.
    /// </summary>
    private readonly RecordingLogger _log = new();
    private readonly Slot _place = new("Place");
    private readonly IIconService _icons;
    /// <summary>
    /// Read by the offline properties at each call, so a change takes effect on the next tap.
    /// </summary>
    private bool _isOnline = true;

    public IconTests()
    {
        Templates.Register("Test/Icon", () => new Button("Icon") { Size = new(100), Content = [new TestIcon()] });
        Templates.Register("Test/LockedIcon", () => new Button("Icon") { Content = [new TestIcon(isLocked: true)] });
        // Lacks an IconView, so a request for it alone must fail.
        Templates.Register("Test/NoIcon", () => new Slot("NoIcon"));
        _container.Instance<ILogger>(_log);
        _container.Instance<IOfflineService>(this);
        _container.Single<ConfigDefaultsService>().AsInterfaces();
        _container.Install<BackendEnvironmentLoaderInstaller>();
        _container.Instance(Silent.Of<IAppCycleAnalyticsService>());
        _container.Install<AssetManagerInstaller>();
        _container.Install<IconServiceInstaller>();
        _container.Start();
        // Games of other tests that were never ended would answer the taps too.
        SignalBus.Get<IconClickedSignal>().UnsubscribeAll();
        _icons = _container.Resolve<IIconService>();
        ((IService)_icons).InitializeAsync();
    }

    bool IOfflineService.IsEnable => true;

    GameplayMode IOfflineService.CurrentMode => GameplayMode.Online;

    bool IOfflineService.IsOffline => !_isOnline;

    bool IOfflineService.IsOnline => _isOnline;

    bool IOfflineService.OfflineModeIsReadyToUse => false;

    /// <summary>The seen icons by their ids, and the seen older buttons as stars.</summary>
    private string Shown => string.Concat(_place.Children
        .Where(child => child is Element { IsActive: true, Alpha: > 0 })
        .Select(child => child.Get<IconView>()?.IconData.Id ?? "*"));

    /// <summary>
    /// The service is shut down while its container and the host still exist.
    /// </summary>
    public void Dispose()
    {
        ((IService)_icons).DeinitializeAsync();
        _container.Dispose();
        _host.Dispose();
    }

    void IOfflineService.OnLoginFailure() { }

    /// <summary>
    /// Lower numbers come first, and the limit counts what is visible. Three unlocked icons fill it
    /// and push out the older button, shown as a star. Once 3 is hidden, the star takes the free
    /// place although the locked icon has priority 0.
    /// </summary>
    [Fact]
    public void The_first_by_priority_are_seen_and_locked_ones_give_way()
    {
        SetLimit(3);
        _place.Add(new Slot("Old") { new LegacyIconView() });
        Open(IconContainerType.LobbyRight);
        foreach (var priority in new[] { 5, 1, 3 })
            _host.Finish(Show(priority));
        Assert.Equal("135", Shown);
        _host.Finish(Show(0, "Test/LockedIcon"));
        Assert.Equal("135", Shown);
        Assert.True(_host.Finish(_icons.HideIcon("3", IconContainerType.LobbyRight)));
        Assert.Equal("15*", Shown);
        // The hidden icon is gone from the children, while the locked one is still there in
        // priority order, merely unseen.
        Assert.Equal(["0", "1", "5", "*"], _place.Children.Select(child => child.Get<IconView>()?.IconData.Id ?? "*"));
    }

    [Fact]
    public void Icons_asked_for_early_wait_for_their_place()
    {
        // No place is open yet, so these requests wait. Both ask for "a", but this one names a
        // template without an icon.
        var first = _icons.ShowIcon(new AddressableAsset("Test/NoIcon"), new Data("a", 1), IconContainerType.LobbyRight);
        var second = Show("a");
        var hidden = Show("b");
        Assert.True(_host.Finish(_icons.HideIcon("b", IconContainerType.LobbyRight)));
        // Hiding a waiting icon ends its request with null instead of leaving it pending.
        Assert.Null(_host.Finish(hidden));
        Assert.False(first.IsCompleted);
        Open(IconContainerType.LobbyRight);
        Assert.NotNull(_host.Finish(first));
        // Both requests get the same icon. As the first template has no IconView, the asset of the
        // later request must have been used.
        Assert.Same(_host.Finish(first), _host.Finish(second));
        Assert.Equal("a", Shown);

        Assert.Null(_host.Finish(_icons.ShowIcon(new AddressableAsset("Test/NoIcon"), new Data("c", 1), IconContainerType.LobbyRight)));
        Assert.Null(_host.Finish(_icons.ShowIcon(new AddressableAsset("Test/Icon"), new Data(" ", 1), IconContainerType.LobbyRight)));
        // One line for the template without an icon and one for the blank id.
        Assert.Equal(2, _log.Lines.Count);
        Assert.Equal("a", Shown);
    }

    [Fact]
    public void An_icon_can_be_taken_back_while_it_comes_and_asked_for_while_it_goes()
    {
        Open(IconContainerType.LobbyRight);
        var coming = Show("slow");
        // The icon needs 0.2 s to appear, so this arrives in the middle of its Show. The pending
        // request must then yield null.
        Assert.True(_host.Finish(_icons.HideIcon("slow", IconContainerType.LobbyRight)));
        Assert.Null(_host.Finish(coming));
        Assert.Equal("", Shown);

        _host.Finish(Show("slow"));
        // Deliberately not finished here, so that the next request meets an icon that is still
        // leaving. Both tasks must succeed, and the icon must survive the hiding.
        var going = _icons.HideIcon("slow", IconContainerType.LobbyRight);
        var back = _host.Finish(Show("slow"));
        Assert.True(_host.Finish(going));
        Assert.True(back.Exists());
        _host.Step();
        Assert.Equal("slow", Shown);
    }

    [Fact]
    public void A_persistent_place_brings_back_what_was_not_hidden()
    {
        Open(IconContainerType.MetaRight, isPersistent: true);
        foreach (var id in new[] { "slow", "b", "c" })
            _host.Finish(_icons.ShowIcon(new AddressableAsset("Test/Icon"), new Data(id, 1), IconContainerType.MetaRight));
        // Destroys the whole screen, with the place in it. The step lets that take effect before
        // the next request.
        _place.Parent!.Destroy();
        _host.Step();
        // Hidden while no place exists, so the service has to forget it without a view.
        _icons.HideIcon("b", IconContainerType.MetaRight);

        var screen = Stage.Add(new Slot { new PersistentIconContainerView(IconContainerType.MetaRight) });
        // Its turn has not come yet.
        _icons.HideIcon("c", IconContainerType.MetaRight);
        // One second is ample for the 0.2 s that "slow" takes before the others get their turn.
        _host.Run(1);
        Assert.Equal(["slow"], screen.GetAllBelow<IconView>().Select(icon => icon.IconData.Id));
    }

    [Fact]
    public void A_tap_does_what_the_connection_allows()
    {
        Open(IconContainerType.LobbyRight);
        var icon = (TestIcon)_host.Finish(Show("a"))!;
        FloatingMessageType? message = null;
        // A named function, so that subscribing and unsubscribing pass equal delegates.
        void Remember(FloatingMessageType type) => message = type;
        SignalBus.Get<ShowOfflineFloatingMessageSignal>().Subscribe(Remember);
        _host.Press("Icon");
        Assert.Equal((1, null), (icon.Taps, message));
        _isOnline = false;
        _host.Press("Icon");
        // The bus is shared between tests, so the handler must not stay behind.
        SignalBus.Get<ShowOfflineFloatingMessageSignal>().Unsubscribe(Remember);
        // Offline, the tap count stays at 1 and the general message is sent instead.
        Assert.Equal((1, FloatingMessageType.General), (icon.Taps, message));
    }

    /// <summary>
    /// The configuration holds text, so the number is passed as a string.
    /// </summary>
    private void SetLimit(int icons) => _container.Resolve<IConfigDefaultsService>()
        .Init(null, new Dictionary<string, string> { ["max_visible_icon_count_right"] = $"{icons}" });

    /// <summary>
    /// Puts the container view into the place first and the place on the stage second, so the view
    /// starts with whatever a test has already added there.
    /// </summary>
    private void Open(IconContainerType type, bool isPersistent = false)
    {
        _place.Add(isPersistent ? new PersistentIconContainerView(type) : new IconContainerView(type));
        Stage.Add(new Slot("Screen") { _place });
    }

    /// <summary>
    /// The priority doubles as the id, so Shown reads directly as the order of priorities.
    /// </summary>
    private Task<IconView?> Show(int priority, string template = "Test/Icon") =>
        _icons.ShowIcon(new AddressableAsset(template), new Data($"{priority}", priority), IconContainerType.LobbyRight);

    private Task<IconView?> Show(string id) => _icons.ShowIcon(new AddressableAsset("Test/Icon"), new Data(id, 1), IconContainerType.LobbyRight);

    /// <summary>
    /// Settable properties replace the init-only ones a positional record would generate.
    /// </summary>
    private sealed record Data(string Id, int Priority) : IIconData
    {
        public string Id { get; set; } = Id;

        public int Priority { get; set; } = Priority;
    }

    private sealed class TestIcon : IconView
    {
        public TestIcon(bool isLocked = false) => IsLocked = isLocked;

        public int Taps { get; private set; }

        /// <summary>
        /// Only the id "slow" takes time; other icons complete at once.
        /// </summary>
        public override async Task Show()
        {
            if (IconData.Id == "slow")
                await Wait.Seconds(0.2);
        }

        /// <summary>
        /// Leaving takes as long as coming, which lets a test step in during either.
        /// </summary>
        public override Task Hide() => Show();

        public override void OnClickOnline() => Taps++;
    }
}
