using System.Diagnostics;
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Network.Environments;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Home.Consent;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Harness;

/// <summary>
/// The whole game without a window, started as the program starts it, against a real backend of its own:
/// <code>using var game = new TestGame { Level = 12, Toggles = { ["new_daily_puzzle"] = false } }.Start();</code>
/// No frame begins while the disk, the network or the backend still works, so a test runs the same on any machine.
/// At its end it fails on every logged error that the test has not announced.
/// </summary>
public sealed partial class TestGame : HeadlessHost
{
    private const string FirstPlayer = "first";

    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("oravine-");
    private readonly HashSet<string> _knownPlayers = [];
    private readonly (int Width, int Height) _display = (Display.PixelWidth, Display.PixelHeight);
    private string _player = FirstPlayer;
    private SynchronizationContext? _mainThread;
    private bool _isDisposed;
    private bool _hasFailed;

    public TestGame()
    {
        Backend = new(Path.Combine(_folder.FullName, "backend"), Clock.UtcNow);
        Network = new(Backend, elsewhere: Internet);
        Backend.Edit("calendar", KeepWantedEvents);
        Backend.Edit("calendar", KeepWantedPromotions);
        Backend.Edit("calendar", PayNoPacks);
        Backend.Edit("calendar", SkipEventLessons);
        Backend.Edit("sticky-config", RemoveStreakQuest);
        OpenWorld();
    }

    /// <summary>The level that the player stands before. The game opens level 1 at once, and else the lobby.</summary>
    public int Level { get; set; } = 1;

    /// <summary>Changes the data that a new player brings along, before the start: <c>() => PlayerData.Coin = 500</c>.</summary>
    public Action? Prepare { get; set; }

    /// <summary>Binds more before the game builds its services, at every start: what a feature of the test adds to the game.</summary>
    public Action<Container>? Bind { get; set; }

    /// <summary>Whether the boards and the lobby teach what is new. Off, no lesson stands in a test's way.</summary>
    public bool HasLessons { get; set; }

    /// <summary>Whether a board for offline play is fetched every second. Off, only those of the next few levels are.</summary>
    public bool FetchesAhead { get; set; }

    /// <summary>Whether the map's fifty pictures are fetched. Off, its slots show the default one.</summary>
    public bool HasPreviews { get; set; }

    /// <summary>Whether the daily reward greets a player who starts far enough for it; else it counts as taken.</summary>
    public bool HasDailyReward { get; set; }

    /// <summary>Whether the start asks for the player's agreement; else terms and privacy policy count as accepted.</summary>
    public bool AsksForTerms { get; set; }

    /// <summary>Whether the win screen shows the way to the next unlock and announces it. Off, the list of unlocks is empty.</summary>
    public bool HasUnlocks { get; set; }

    /// <summary>Whether the calendar's promotions run, and pop-ups sell the boosters of a level. Off, only the helpers are sold that way.</summary>
    public bool HasPromotions { get; set; }

    /// <summary>The link with which the game is started.</summary>
    public string Link { get; set; } = "";

    /// <summary>The feature toggles that differ from the shipped ones.</summary>
    public Dictionary<string, bool> Toggles => Backend.Toggles;

    /// <summary>The gameplay defaults that differ from the shipped ones.</summary>
    public Dictionary<string, string> Defaults => Backend.Defaults;

    /// <summary>
    /// The true time, in UTC. Setting it sets the backend's clock and the device's; <c>Clock.UtcNow</c> is the device's alone.
    /// A running game hears of a later time at once, and never of an earlier one.
    /// </summary>
    public DateTime Date
    {
        get => Backend.Clock.GetUtcNow().UtcDateTime;
        set
        {
            Clock.UtcNow = DateTime.SpecifyKind(value, DateTimeKind.Utc);
            Backend.Clock.Set(value);
            if (IsRunning)
                ServerClock.Current.OnServerTimeUpdated(new DateTimeOffset(Clock.UtcNow).ToUnixTimeSeconds());
        }
    }

    public TestBackend Backend { get; }

    public TestNetwork Network { get; }

    /// <summary>Where the present player's device keeps its files.</summary>
    public string DataFolder => Path.Combine(_folder.FullName, "players", _player);

    /// <summary>The running game's root container.</summary>
    public Container Services => QiroApplication.RootContainer;

    public bool IsRunning => QiroApplication.RootContext != null;

    /// <summary>How long the last frame took, without the wait for the backend before it. For benchmarks.</summary>
    public TimeSpan LastFrame { get; private set; }

    /// <summary>Called when the backend has had what the last frame sent.</summary>
    internal Action? Exchanged { get; set; }

    /// <summary>Called after each frame.</summary>
    internal Action? Stepped { get; set; }

    public T Get<T>() where T : class => Services.Resolve<T>();

    /// <summary>Starts the game, and returns when its first screen stands and it has nothing more to say to the backend.</summary>
    public TestGame Start()
    {
        try
        {
            // Counted in frames, of which a busy machine needs no more than a quiet one.
            var start = BeginStart();
            RunUntil(() => start.IsCompleted, limit: 300);
            Finish(start);
            RunUntilFirstScreen();
            if (!HasLessons)
                MarkLessonsSeen();
            Settle();
            return this;
        }
        catch (Exception e)
        {
            // Nobody holds this game yet who would end it.
            var errors = string.Join('\n', UnexpectedErrors());
            End();
            throw new InvalidOperationException($"The game has not started. {errors}", e);
        }
    }

    /// <summary>Runs what follows the boot chain: until the lobby stands, or the level that the game begins with has started.</summary>
    public void RunUntilFirstScreen() => RunUntil(() =>
        UIContainer.Instance is { Curtain.BlocksInput: false } root && root.ScreenManager.Peek() != null && Stage.Find<LoadingPanel>() == null);

    /// <summary>Only sets the start off, for tests of the start itself.</summary>
    public Task BeginStart()
    {
        if (IsRunning)
            throw new InvalidOperationException("The game runs already");
        if (_knownPlayers.Add(_player))
            PreparePlayer();
        if (!_isAsShipped)
            Simplify();
        if (!_isAsShipped && !_hasCalendar)
            Backend.EditFirst("calendar", TestCalendar.Apply);
        _hasCalendar = true;
        if (!HasPreviews)
            Toggles.TryAdd("vi_levels_map_lobby", false);
        if (!FetchesAhead)
            Defaults.TryAdd("delay_between_offline_levels_downloads_sec", $"{int.MaxValue}");
        Platform.Link = Link;
        Backend.StartOnce();
        BackendHost.Address = Backend.Address;
        var start = StartUp.StartApplication(new TestInstaller(Bind));
        if (!HasLessons)
            SignalBus.Get<PreBoosterPopUpOpenedSignal>().Subscribe(MarkPreLevelLessonsSeen);
        if (!HasLessons)
            SignalBus.Get<GameDataLoadedSignal>().Subscribe(MarkStreakQuestLessonSeen);
        if (!HasLessons && HasSuperBooster)
            SignalBus.Get<GameDataLoadedSignal>().Subscribe(MarkSuperBoosterPageSeen);
        if (!_isAsShipped)
            SignalBus.Get<LoadingFinishedSignal>().Subscribe(PassForPlayed);
        if (!AsksForTerms)
            SignalBus.Get<ClientConfigArrivedSignal>().Subscribe(MarkTermsAccepted);
        if (!HasDailyReward)
            SignalBus.Get<GameDataLoadedSignal>().Subscribe(MarkDailyRewardTaken);
        return start;
    }

    // The lobby teaches nothing before the first level of a visit, and few tests are about that.
    private static void PassForPlayed() => QiroApplication.RootContainer.Resolve<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Level);

    /// <summary>Closes the window, as a player does. The backend runs on, and <see cref="Start"/> opens the game again.</summary>
    public void Close()
    {
        Quit();
        OpenWorld();
    }

    /// <summary>Ends the game between two frames, as a power cut does: nothing more is written or sent.</summary>
    public void Kill()
    {
        Background.WaitUntilIdle();
        var disk = FolderCopy.Of(DataFolder);
        var wasConnected = Network.IsConnected;
        Network.IsConnected = false;

        // Only a proper end frees the game's static state for the next start. All that it leaves is taken back.
        IgnoringErrors(Close);
        disk.Restore();
        Network.IsConnected = wasConnected;
    }

    /// <summary>Closes the game and starts it again.</summary>
    public void Restart()
    {
        Close();
        Start();
    }

    /// <summary>
    /// Closes the game and starts that of another player, on another device and the same backend. The one who began is
    /// "first". A player who is new stands before <see cref="Level"/> and is prepared like the first.
    /// </summary>
    public void SwitchTo(string player)
    {
        Quit();
        _player = player;
        OpenWorld();
        Start();
    }

    /// <summary>Lets time pass on all clocks in one frame, as when the machine sleeps. The game may be closed meanwhile.</summary>
    public void Skip(TimeSpan time)
    {
        Step(time.TotalSeconds);
        Settle();
    }

    public void Minimise() => Pause(true);

    public void Restore() => Pause(false);

    /// <summary>Takes the machine's network away, with its open sockets.</summary>
    public void LoseConnection() => Connect(false);

    public void RegainConnection() => Connect(true);

    /// <summary>Plays a long story. If it fails, that is told, and not what the game has logged besides.</summary>
    public void Play(Action story)
    {
        try
        {
            story();
        }
        catch
        {
            _hasFailed = true;
            throw;
        }
    }

    /// <summary>Drops all that was written down of log and traffic, for a look at the game's own memory.</summary>
    public void ForgetRecords()
    {
        ForgetLog();
        Network.Forget();
    }

    /// <summary>Runs frames until the game and the backend have answered each other. What waits for a timer is not waited for.</summary>
    public void Settle()
    {
        const int quietFrames = 5;
        var (traffic, quiet) = (Network.Traffic, 0);
        RunUntil(() =>
        {
            (traffic, quiet) = (Network.Traffic, traffic == Network.Traffic ? quiet + 1 : 0);
            return quiet > quietFrames;
        });
    }

    public override void Step(double seconds = FrameSeconds)
    {
        Network.Exchange();
        Exchanged?.Invoke();
        Backend.Pass(TimeSpan.FromSeconds(seconds));
        var started = Stopwatch.GetTimestamp();
        base.Step(seconds);
        LastFrame = Stopwatch.GetElapsedTime(started);
        Background.WaitUntilIdle();
        Stepped?.Invoke();
    }

    public override void Dispose()
    {
        if (_isDisposed)
            return;
        End();
        if (!_hasFailed)
            CheckErrors();
    }

    private void End()
    {
        _isDisposed = true;
        // After a test's method the runner puts back the context that it found before it, which a restart has ended.
        SynchronizationContext.SetSynchronizationContext(_mainThread);
        try
        {
            Quit();
        }
        finally
        {
            Backend.Dispose();
            base.Dispose();

            // The next game of the process finds the display as this one did.
            Display.Resize(_display.Width, _display.Height);
            Background.WaitUntilIdle();
            _folder.Delete(recursive: true);
        }
    }

    private void Quit()
    {
        if (IsRunning)
        {
            Platform.Quit();
            Step();
            var end = StartUp.EndApplication();
            RunUntil(() => end.IsCompleted);
            Writes.Finish(() => Step());
        }

        Network.Reset();
        ServiceLocator.Clear();
    }

    private void OpenWorld()
    {
        Reopen(DataFolder);
        _mainThread = SynchronizationContext.Current;
        Engine.Web.Internet.Current = Network;
    }

    /// <summary>Leaves out what the test has not asked for, so that it stands in no other test's way.</summary>
    private void Simplify()
    {
        // Journeys lose through the older screens unless they switch the newer pop-up on.
        Toggles.TryAdd("are_you_sure_new_logic", false);
        if (!HasLessons)
        {
            Toggles.TryAdd("vi_game_ftue", false);
            Toggles.TryAdd("daily_puzzle_ftue", false);
            Toggles.TryAdd("albums_ftue", false);
        }

        // A lobby takes input once it has shown everything.
        Toggles.TryAdd("speed_up_lobby_animations", false);
        // Offers stand alone unless a test asks for the carousel.
        Toggles.TryAdd("single_promotion_banners", false);
        Toggles.TryAdd("vi_super_booster", HasSuperBooster);
        if (!HasPromotions)
            Toggles.TryAdd("vi_boosters_permanent_promotion", false);
        if (!HasInvitations)
            Toggles.TryAdd("invite_friends_general", false);
        // No banner holds a hard level's clock unless a test asks for it.
        Toggles.TryAdd("social_proof_enabled", false);
        if (!HasUnlocks && !Backend.IsRunning)
            Backend.Edit("game-config", EmptyUnlocks);
    }

    private static void MarkTermsAccepted() =>
        QiroApplication.RootContainer.Resolve<ITermsAndConditionsService>().ClaimedTermsAndConditions(LegalPermissionDisplayType.NewUser);

    private static void EmptyUnlocks(JsonObject configuration) =>
        configuration["levelCompleteFeatureUnlock"]?["FeatureUnlockElementsWrapper"]?["FeatureUnlockElements"] = new JsonObject();

    private static void MarkDailyRewardTaken() =>
        DailyRewardConfigData.Instance.model.isActive = false;

    private void PreparePlayer()
    {
        if (Level == 1 && Prepare == null)
            return;

        Finish(new LoadLegacyDataCommand().ExecuteAsync());
        PlayerData.Progress = Level - 1;
        Prepare?.Invoke();
    }

    private void Pause(bool isPaused)
    {
        Platform.Focus(!isPaused);
        Platform.Pause(isPaused);
        Settle();
    }

    private void Connect(bool isConnected)
    {
        Network.IsConnected = isConnected;
        Settle();
    }

    private sealed class TestInstaller(Action<Container>? install) : Installer
    {
        protected override void Install(Container bind) => install?.Invoke(bind);
    }
}
