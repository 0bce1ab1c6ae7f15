namespace Oravine.Engine.Tests.Injection;

public sealed class ContainerTests : IDisposable
{
    private readonly HeadlessHost _host = new();
    private readonly Container _container = new();

    public void Dispose() => _host.Dispose();

    [Fact]
    public void Gives_all_answers_in_binding_order()
    {
        _container.Single<Pear>().AsInterfaces();
        _container.Instance(new Apple("given")).As<IFruit>();
        _container.From(c => new Apple("made")).As<IFruit>();

        var basket = _container.Create<Basket>();

        Assert.Equal(["pear", "given", "made"], basket.Fruits.Select(fruit => fruit.Name));
        Assert.Equal(basket.Fruits, _container.ResolveAll<IFruit>());
        Assert.Empty(_container.ResolveAll<IDisposable>());
    }

    [Fact]
    public void Keeps_objects_as_long_as_their_binding_says()
    {
        _container.Single<Pear>().As<IFruit, IPlant>();
        _container.Single<Pear>();
        Assert.Same(_container.Resolve<IFruit>(), _container.Resolve<IPlant>());
        Assert.Same(_container.Resolve<IFruit>(), _container.Resolve<Pear>());

        _container.Cached<Lamp>().As<ILight>();
        _container.Cached<Lamp>();
        Assert.Same(_container.Resolve<ILight>(), _container.Resolve<ILight>());
        Assert.NotSame(_container.Resolve<ILight>(), _container.Resolve<Lamp>());

        _container.Transient<Basket>();
        Assert.NotSame(_container.Resolve<Basket>(), _container.Resolve<Basket>());
    }

    [Fact]
    public void A_binding_may_be_meant_for_one_class_or_only_stand_in()
    {
        _container.Single<Apple>().As<IFruit>().With("substitute").UnlessBound();
        Assert.Equal("substitute", _container.Resolve<IFruit>().Name);

        _container.Single<Pear>().As<IFruit>();
        _container.Single<Apple>().As<IFruit>().With("for the eater").OnlyFor<Eater>();

        Assert.Equal("pear", _container.Resolve<IFruit>().Name);
        Assert.Equal("for the eater", _container.Create<Eater>(3).Fruit.Name);
        Assert.Equal("pear", _container.Create<Eater>(3, new Pear()).Fruit.Name);
    }

    [Fact]
    public void Optional_parameters_keep_their_default_until_something_answers()
    {
        Assert.Null(_container.Create<Gardener>().Fruit);
        Assert.Equal(7, _container.Create<Gardener>().Age);
        Assert.Null(_container.TryResolve<IFruit>());

        _container.Single<Pear>().As<IFruit>();
        Assert.NotNull(_container.Create<Gardener>().Fruit);
    }

    [Fact]
    public void Lazy_breaks_a_circle_and_a_plain_one_is_named()
    {
        _container.Single<Hen>();
        _container.Single<Egg>();
        Assert.Same(_container.Resolve<Hen>(), _container.Resolve<Hen>().Egg.Value.Hen);

        _container.Single<Snake>();
        var failure = Assert.Throws<InjectionException>(() => _container.Resolve<Snake>());
        Assert.Contains("Snake needs itself", failure.Message);
    }

    [Fact]
    public void A_missing_answer_names_who_asked()
    {
        _container.Transient<Barn>();
        _container.Transient<Farm>();

        var failure = Assert.Throws<InjectionException>(() => _container.Resolve<Farm>());

        Assert.Equal("Nothing answers ILight (asked by Barn, for Farm)", failure.Message);
    }

    [Fact]
    public void Injects_living_objects_base_class_first()
    {
        _container.Single<Pear>().As<IFruit>();
        var view = new DetailedView();

        _container.Inject(view);

        Assert.Equal(["base pear", "override", "detail pear"], view.Calls);
    }

    [Fact]
    public void Starts_ticks_and_disposes_in_order()
    {
        var calls = new List<string>();
        _container.Instance(calls);
        _container.Single<Second>().AsInterfaces();
        _container.Single<First>().AsInterfaces().Order(-100);
        _container.Single<Eager>().Eager();
        _container.Single<Lamp>();

        _container.Start();
        Assert.Equal(["new Second", "new First", "new Eager", "init First", "init Second"], calls);

        calls.Clear();
        _container.Ticks.Paused = true;
        _host.Step();
        Assert.Empty(calls);

        _container.Ticks.Paused = false;
        _container.Single<Late>().AsInterfaces();
        _host.Step();
        Assert.Equal(["tick First", "tick Second", "tick Late"], calls);

        calls.Clear();
        Assert.Same(_container, Container.Root);
        Stage.Close();
        Assert.Null(Container.Root);
        Assert.Equal(["dispose First", "dispose Second"], calls);
    }

    [Fact]
    public void A_scene_container_looks_in_its_parent()
    {
        _container.Single<Pear>().As<IFruit>();
        _container.Single<Lamp>().As<ILight>();
        using var scene = new Container(_container);
        scene.Single<Apple>().As<IFruit>().With("own");

        Assert.Equal("own", scene.Resolve<IFruit>().Name);
        Assert.Same(_container.Resolve<ILight>(), scene.Resolve<ILight>());
        Assert.Equal(["pear", "own"], scene.ResolveAll<IFruit>().Select(fruit => fruit.Name));
        Assert.Same(scene, scene.Resolve<Container>());
    }

    [Fact]
    public void A_failing_tick_stops_neither_the_others_nor_the_frame()
    {
        var calls = new List<string>();
        _container.Instance(calls);
        _container.Single<Broken>().AsInterfaces();
        _container.Single<Late>().AsInterfaces();
        _container.Start();

        _host.Step();

        Assert.Equal(["tick Late"], calls);
        Assert.Contains(_host.Logged, line => line.Cause is InvalidTimeZoneException);
    }

    [Fact]
    public void A_failing_constructor_fails_the_caller_with_its_own_error()
    {
        Assert.Throws<InvalidTimeZoneException>(() => _container.Create<Broken>("now"));
    }

    [Fact]
    public void Spawned_templates_and_bound_components_are_injected_before_they_come_alive()
    {
        _container.Single<Pear>().As<IFruit>();
        _container.Component<Plate>("Plate").Eager();
        Templates.Register("Test/Plates", () => new SceneObject("Plates") { new SceneObject("Inner") { new Plate() } });

        _container.Start();
        var spawned = _container.Spawn("Test/Plates");

        Assert.Equal("pear", spawned.GetBelow<Plate>()!.Created);
        Assert.Equal("pear", Stage.Find("Plate")!.Get<Plate>()!.Created);
        _container.Dispose();
        Assert.Null(Stage.Find("Plate"));
    }

    private interface IFruit
    {
        string Name { get; }
    }

    private interface IPlant;

    private interface ILight;

    private sealed class Pear : IFruit, IPlant
    {
        public string Name => "pear";
    }

    private sealed class Apple(string name) : IFruit
    {
        public string Name => name;
    }

    private sealed class Lamp : ILight;

    private sealed record Basket(IReadOnlyList<IFruit> Fruits);

    private sealed record Eater(IFruit Fruit, int Bites);

    private sealed record Gardener(IFruit? Fruit = null, int Age = 7);

    private sealed record Hen(Lazy<Egg> Egg);

    private sealed record Egg(Hen Hen);

    private sealed class Snake(Snake tail)
    {
        public Snake Tail => tail;
    }

    private sealed record Farm(Barn Barn);

    private sealed record Barn(ILight Light);

    private class View
    {
        public List<string> Calls { get; } = [];

        [Inject]
        private void Construct(IFruit fruit) => Calls.Add("base " + fruit.Name);

        [Inject]
        protected virtual void Prepare() => Calls.Add("overridden");
    }

    private sealed class DetailedView : View
    {
        [Inject]
        private void Construct(IFruit fruit) => Calls.Add("detail " + fruit.Name);

        [Inject]
        protected override void Prepare() => Calls.Add("override");
    }

    private abstract class Service(List<string> calls) : IInitializable, ITickable, IDisposable
    {
        public void Initialize() => calls.Add("init " + GetType().Name);

        public void Tick() => calls.Add("tick " + GetType().Name);

        public void Dispose() => calls.Add("dispose " + GetType().Name);
    }

    private sealed class First : Service
    {
        public First(List<string> calls) : base(calls) => calls.Add("new First");
    }

    private sealed class Second : Service
    {
        public Second(List<string> calls) : base(calls) => calls.Add("new Second");
    }

    private sealed class Eager
    {
        public Eager(List<string> calls) => calls.Add("new Eager");
    }

    private sealed class Late(List<string> calls) : ITickable
    {
        public void Tick() => calls.Add("tick Late");
    }

    private sealed class Broken : ITickable
    {
        public Broken(string? when = null)
        {
            if (when != null)
                throw new InvalidTimeZoneException();
        }

        public void Tick() => throw new InvalidTimeZoneException();
    }

    private sealed class Plate : Component
    {
        private IFruit? _fruit;

        public string? Created { get; private set; }

        [Inject]
        private void Construct(IFruit fruit) => _fruit = fruit;

        protected override void OnCreate() => Created = _fruit?.Name;
    }
}
