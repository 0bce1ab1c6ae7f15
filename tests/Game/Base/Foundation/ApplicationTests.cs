using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Tests.Base.Foundation;

public sealed class ApplicationTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly List<string> _steps = [];

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Start_runs_commands_models_and_services_in_order_and_ticks_only_afterwards()
    {
        Start(bind => bind.Instance(new Service(_steps)).AsInterfaces());
        Assert.Equal(["commands", "model", "service", "scenes", "tick"], _steps.Distinct());

        _host.Finish(QiroApplication.Shutdown());
        Assert.Equal("service ended", _steps[^1]);
        Assert.Null(QiroApplication.RootContext);
        Assert.Throws<InvalidOperationException>(() => QiroApplication.RootContainer);
    }

    [Fact]
    public void A_failing_service_ends_the_start_with_the_ticks_paused()
    {
        Start(bind =>
        {
            bind.Instance(new Service(_steps) { Start = () => throw new IOException("no disk") }).AsInterfaces();
            bind.Instance(new Service(_steps)).AsInterfaces();
        });

        Assert.Equal(["commands", "model"], _steps);
        Assert.Contains(_host.Logged, line => line.Cause?.Message == "no disk");
        Assert.True(QiroApplication.RootContainer.Ticks.Paused);
    }

    [Fact]
    public void A_failing_farewell_keeps_nobody_from_ending()
    {
        Start(bind =>
        {
            bind.Instance(new Service(_steps) { End = () => throw new IOException("no net") }).AsInterfaces();
            bind.Instance(new Service(_steps)).AsInterfaces();
        });
        _host.Finish(QiroApplication.Shutdown());
        Assert.Contains("service ended", _steps);
        Assert.Contains(_host.Logged, line => line.Cause?.Message == "no net");
        Assert.Null(QiroApplication.RootContext);
    }

    [Fact]
    public void Without_asset_installers_the_start_fails() =>
        Assert.Throws<InvalidOperationException>(() => _host.Finish(QiroApplication.Startup()));

    [Fact]
    public void The_locator_prefers_what_was_registered_first_and_falls_back_to_the_container()
    {
        Assert.Null(ServiceLocator.Get<Service>());
        var (bound, first) = (new Service(_steps), new Service(_steps));
        var container = new Container();
        container.Instance(bound);
        container.Start();
        Assert.Same(bound, ServiceLocator.Get<Service>());

        ServiceLocator.Add(first);
        ServiceLocator.Add(new Service(_steps));
        Assert.Same(first, ServiceLocator.Get<Service>());
        ServiceLocator.Clear();
        Assert.Same(bound, ServiceLocator.Get<Service>());
    }

    private void Start(Action<Container> bind)
    {
        Stage.Add(new SceneObject("Installers")
        {
            new AssetInstallerProvider(new TestInstaller(container =>
            {
                container.Instance(new Sequence(_steps)).AsInterfaces();
                bind(container);
            })),
        });
        _host.Finish(QiroApplication.Startup());
        _host.Step();
    }

    private sealed class TestInstaller(Action<Container> install) : Installer
    {
        protected override void Install(Container bind) => install(bind);
    }

    private sealed class Sequence(List<string> steps) : IStartUpCommandSequence, IDataModel, IEngineInitializer
    {
        public object DataRaw => this;

        public void Create()
        {
        }

        public Task RunAsync() => Step("commands");

        public void Save()
        {
        }

        public Task Load() => Step("model");

        public Task Initialize() => Step("scenes");

        private Task Step(string name)
        {
            steps.Add(name);
            return Task.CompletedTask;
        }
    }

    private sealed class Service(List<string> steps) : IService, ITickable
    {
        public Action? Start { get; init; }

        public Action? End { get; init; }

        public Task InitializeAsync()
        {
            Start?.Invoke();
            steps.Add("service");
            return Task.CompletedTask;
        }

        public Task DeinitializeAsync()
        {
            End?.Invoke();
            steps.Add("service ended");
            return Task.CompletedTask;
        }

        public void Tick() => steps.Add("tick");
    }
}
