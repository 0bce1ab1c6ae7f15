namespace Oravine.Game.Base.Foundation;

/// <summary>
/// The running application: builds the root container, starts everything in it in order, and ends it again.
/// Code that nobody injects reaches its services here.
/// </summary>
public static class QiroApplication
{
    private const double MostSecondsToWait = 3;

    private static Task _servicesStarting = Task.CompletedTask;
    private static Task? _ending;
    private static Installer[] _ofHost = [];

    static QiroApplication() => Stage.Closed += static () => (_ending, _ofHost) = (null, []);

    /// <summary>The root container; null before the start and after the end.</summary>
    public static Container? RootContext => Container.Root;

    /// <summary>The root container; fails while the application does not run.</summary>
    public static Container RootContainer =>
        RootContext ?? throw new InvalidOperationException("The application has not been started");

    /// <summary>
    /// Starts everything and hands over to the scenes. Only a failure to build the container reaches the caller;
    /// what fails later is logged and shown, and leaves the ticks paused, so that no service runs half started.
    /// </summary>
    /// <param name="more">What the host adds to the game's own bindings.</param>
    public static async Task Startup(params Installer[] more)
    {
        _ofHost = more;

        // Skip the rest of the start when the window is closing.
        if (Platform.IsQuitting)
            return;

        var assets = Stage.Find<AssetInstallerProvider>()
            ?? throw new InvalidOperationException($"No {nameof(AssetInstallerProvider)} in the loaded scenes");
        var container = CreateRootContext([.. assets.Installers, .. more]);
        container.Ticks.Paused = true;
        _ending = null;
        var servicesInitialized = false;
        try
        {
            _servicesStarting = StartServices(container);
            await _servicesStarting;
            // The window may have been closed, and the game shut down, meanwhile.
            if (_ending != null || RootContext != container)
                return;
            servicesInitialized = true;
            container.Ticks.Paused = false;
            await container.Resolve<IEngineInitializer>().Initialize();
        }
        catch (OperationCanceledException) when (servicesInitialized)
        {
            // The game has ended or started over on its way to the scenes.
        }
        catch (Exception e) when (servicesInitialized)
        {
            container.Resolve<ILogger>().Exception(e);
            FailedStart.Show();
        }
        catch (Exception e)
        {
            Log.Exception(e, ErrorTags.Global);
            FailedStart.Show();
        }
    }

    /// <summary>The next start within the same program, with all that its host has added to the first.</summary>
    public static Task StartOver() => Startup(_ofHost);

    /// <summary>Ends all services, also those that are only just starting, waits until what they saved is on the disk, and ends the container with all that it built.</summary>
    /// <remarks>The window may close during a restart; the second caller waits for the same end.</remarks>
    public static Task Shutdown() => _ending is { IsCompleted: false } ? _ending : _ending = End(RootContainer);

    /// <summary>Binds everything that the program's installers know, and starts nothing but what is eager.</summary>
    public static Container CreateRootContext(params IEnumerable<Installer> assets)
    {
        var container = new Container();
        InjectionExtension.RebuildSharedRoots();
        foreach (var installer in assets)
            container.Install(installer);
        foreach (var installer in ReflectionUtility.GetTypesWithAttribute<RootInstallerAttribute>())
            container.Install(installer);

        container.Start();
        return container;
    }

    private static async Task End(Container container)
    {
        await Task.WhenAny(_servicesStarting, Wait.RealSeconds(MostSecondsToWait));

        // Some services take frames to end; those that have ended must not run on meanwhile.
        container.Ticks.Paused = true;
        await Task.WhenAll(container.ResolveAll<IService>().Select(Deinitialize));
        await container.Resolve<IDataModelDirtyObserver>().WhenWritten();
        container.Dispose();
    }

    private static async Task StartServices(Container container)
    {
        await RunStartupCommands(container);
        await LoadDataModels(container);
        await InitializeServices(container);
    }

    private static async Task RunStartupCommands(Container container)
    {
        var commands = container.Resolve<IStartUpCommandSequence>();
        commands.Create();
        await commands.RunAsync();
    }

    private static Task LoadDataModels(Container container) =>
        Wait.AllOrFirstFailure(StartEach<IDataModel>(container, model => model.Load()));

    private static Task InitializeServices(Container container) =>
        Task.WhenAll(StartEach<IService>(container, service => service.InitializeAsync()));

    // A service that fails in its farewell keeps neither the others from theirs nor the game from ending.
    private static async Task Deinitialize(IService service)
    {
        try
        {
            await service.DeinitializeAsync();
        }
        catch (Exception e)
        {
            Log.Exception(e, ErrorTags.Global);
        }
    }

    // All run side by side on the main thread; a call that throws keeps the later ones from being started.
    private static List<Task> StartEach<T>(Container container, Func<T, Task> start) where T : class =>
        container.ResolveAll<T>().Select(start).ToList();
}
