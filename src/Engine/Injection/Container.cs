using Oravine.Engine.Scenes;

namespace Oravine.Engine.Injection;

/// <summary>Builds the program's services and hands each what it asks for. Main thread only.</summary>
public sealed partial class Container : IDisposable
{
    private readonly List<Binding> _bindings = [];
    private readonly Dictionary<Type, List<Binding>> _answers = [];
    private readonly Dictionary<Type, Binding> _singles = [];
    private readonly List<Action> _endings = [];
    private readonly List<(Binding Binding, IInitializable Service)> _uninitialized = [];
    private readonly Stack<Type> _building = [];
    private int _indexed;
    private bool _started;

    public Container(Container? parent = null)
    {
        Parent = parent;
        Ticks = new TickManager(this);
        Instance(this);
        Instance(Ticks);
    }

    /// <summary>The oldest running container that has no parent, for code that nobody injects.</summary>
    public static Container? Root => RunningContainers.Root;

    public TickManager Ticks { get; }

    internal Container? Parent { get; }

    internal int BindingCount => _bindings.Count;

    internal bool IsDisposed { get; private set; }

    /// <summary>One object for the whole container, built when first asked for.</summary>
    public Binding Single<T>() where T : class => Single(typeof(T));

    public Binding Single(Type type) => Bind(type, GetSingle);

    /// <summary>One object for this binding, whatever other bindings the class has.</summary>
    public Binding Cached<T>() where T : class => Bind(typeof(T), BuildAndKeep);

    /// <summary>A new object each time.</summary>
    public Binding Transient<T>() where T : class => Bind(typeof(T), b => Create(b.Implementation, b.Arguments), keeps: false);

    /// <summary>An object that stands already and stays its maker's to dispose of.</summary>
    public Binding Instance<T>(T instance) where T : class => Bind(instance.GetType(), _ => instance).As<T>();

    /// <summary>One object, made by the function when first asked for.</summary>
    public Binding From<T>(Func<Container, T> make) where T : class => Bind(typeof(T), b => Keep(b, make(this)));

    public void Install<T>() where T : Installer => Install(typeof(T));

    public void Install(Type installer) => Install((Installer)Create(installer));

    public void Install(Installer installer) => installer.Run(this);

    /// <summary>Builds what is eager, in binding order, then initialises it; ticks begin with the next frame.</summary>
    public void Start()
    {
        ObjectDisposedException.ThrowIf(IsDisposed, this);
        RunningContainers.Add(this);

        // An eager service may bind more while it is built.
        for (var i = 0; i < _bindings.Count; i++)
        {
            if (_bindings[i].IsEager || _bindings[i].Contracts.Contains(typeof(IInitializable)))
                _bindings[i].Get();
        }

        _started = true;
        var services = _uninitialized.OrderBy(entry => entry.Binding.ExecutionOrder).ToArray();
        _uninitialized.Clear();
        foreach (var (_, service) in services)
            Stage.Guard(service, static service => service.Initialize());
    }

    public T Resolve<T>() where T : class => (T)Resolve(typeof(T));

    public object Resolve(Type contract) =>
        Find(contract, null) ?? throw Failure($"Nothing answers {Names.Of(contract)}");

    /// <summary>The bound object, or null when nothing is bound.</summary>
    public T? TryResolve<T>() where T : class => (T?)Find(typeof(T), null);

    /// <summary>Everything bound under the contract, in binding order; a parent's bindings come first.</summary>
    public T[] ResolveAll<T>() where T : class => Array.ConvertAll(All(typeof(T), null), binding => (T)binding.Get());

    /// <summary>Builds an object of a class that need not be bound; extra arguments are matched by type.</summary>
    public T Create<T>(params object[] arguments) where T : class => (T)Create(typeof(T), arguments);

    public object Create(Type type, params object[] arguments)
    {
        _building.Push(type);
        try
        {
            var plan = Plan.Of(type);
            var (constructor, needs) = plan.Constructor;
            var made = constructor.Invoke(Fill(needs, type, arguments));
            InjectMethods(plan, made);
            return made;
        }
        finally
        {
            _building.Pop();
        }
    }

    /// <summary>Calls the methods marked with [Inject] of an object that stands already.</summary>
    public void Inject(object living)
    {
        var plan = Plan.Of(living.GetType());
        if (plan.Methods.Length == 0)
            return;

        _building.Push(living.GetType());
        try
        {
            InjectMethods(plan, living);
        }
        finally
        {
            _building.Pop();
        }
    }

    /// <summary>Whether this container answers the contract. Builds nothing.</summary>
    public bool Answers<T>() => Own(typeof(T), null).Count > 0;

    /// <summary>Stops the ticks and disposes what this container built, the newest first.</summary>
    public void Dispose()
    {
        if (IsDisposed)
            return;

        IsDisposed = true;
        RunningContainers.Remove(this);
        for (var i = _endings.Count - 1; i >= 0; i--)
            Stage.Guard(_endings[i], static end => end());

        _endings.Clear();
        _uninitialized.Clear();
        _bindings.Clear();
        _answers.Clear();
        _singles.Clear();
        _indexed = 0;
    }

    internal InjectionException Failure(string reason) =>
        new(_building.Count == 0 ? reason : $"{reason} (asked by {string.Join(", for ", _building.Select(Names.Of))})");

    /// <summary>This container's own objects of a contract, by execution order.</summary>
    internal T[] OwnInOrder<T>() =>
        [.. Own(typeof(T), null).OrderBy(binding => binding.ExecutionOrder).Select(binding => (T)binding.Get())];

    internal object? Find(Type contract, Type? requester)
    {
        var own = Own(contract, requester);
        if (own.Count == 1)
            return own[0].Get();
        if (own.Count == 0)
            return Shapes.TryBuild(this, contract, requester) ?? Parent?.Find(contract, requester);

        var meant = own.Where(binding => binding.Requester != null).ToArray();
        if (meant.Length == 1)
            return meant[0].Get();

        var names = string.Join(", ", own.Select(binding => Names.Of(binding.Implementation)));
        throw Failure($"{Names.Of(contract)} has several answers: {names}");
    }

    // A copy, since building the objects may add bindings.
    internal Binding[] All(Type contract, Type? requester)
    {
        var own = Own(contract, requester);
        return Parent == null ? [.. own] : [.. Parent.All(contract, requester), .. own];
    }

    private Binding Bind(Type type, Func<Binding, object> make, bool keeps = true)
    {
        var binding = new Binding(this, type, make, keeps);
        _bindings.Add(binding);
        return binding;
    }

    // Values given to a binding make its object its own.
    private object GetSingle(Binding binding)
    {
        if (binding.Arguments.Length > 0)
            return BuildAndKeep(binding);

        var first = _singles.GetValueOrDefault(binding.Implementation);
        if (first != null && first != binding)
            return first.Get();

        _singles[binding.Implementation] = binding;
        return BuildAndKeep(binding);
    }

    private object BuildAndKeep(Binding binding) => Keep(binding, Create(binding.Implementation, binding.Arguments));

    private object Keep(Binding binding, object made)
    {
        if (made is IDisposable disposable)
            _endings.Add(disposable.Dispose);

        if (made is IInitializable service && binding.Contracts.Contains(typeof(IInitializable)))
        {
            if (_started)
                service.Initialize();
            else
                _uninitialized.Add((binding, service));
        }

        return made;
    }

    private List<Binding> Own(Type contract, Type? requester)
    {
        Index();
        if (!_answers.TryGetValue(contract, out var bound))
            return [];
        return bound.TrueForAll(static binding => binding is { Requester: null, IsFallback: false })
            ? bound
            : Choose(bound, requester);
    }

    private static List<Binding> Choose(List<Binding> bound, Type? requester)
    {
        var fitting = bound.FindAll(binding => binding.Requester == null || binding.Requester.IsAssignableFrom(requester));
        var firm = fitting.FindAll(binding => !binding.IsFallback);
        return firm.Count > 0 ? firm : fitting[..Math.Min(1, fitting.Count)];
    }

    // A binding is refined in the statement that makes it, so it is read no earlier than at the next question.
    private void Index()
    {
        for (; _indexed < _bindings.Count; _indexed++)
        {
            var binding = _bindings[_indexed];
            foreach (var contract in binding.Contracts)
            {
                if (!_answers.TryGetValue(contract, out var bound))
                    _answers[contract] = bound = [];
                bound.Add(binding);
            }
        }
    }

    private void InjectMethods(Plan plan, object target)
    {
        foreach (var (method, needs) in plan.Methods)
            method.Invoke(target, Fill(needs, target.GetType(), []));
    }

    private Span<object?> Fill(Need[] needs, Type requester, object[] arguments)
    {
        var values = new object?[needs.Length];
        List<object> left = [.. arguments];
        for (var i = 0; i < needs.Length; i++)
        {
            var need = needs[i];
            var given = left.FindIndex(need.Contract.IsInstanceOfType);
            if (given >= 0)
            {
                values[i] = left[given];
                left.RemoveAt(given);
                continue;
            }

            values[i] = Find(need.Contract, requester) ?? (need.IsOptional
                ? need.Default
                : throw Failure($"Nothing answers {Names.Of(need.Contract)}"));
        }

        if (left.Count > 0)
            throw Failure($"{Names.Of(requester)} takes no {Names.Of(left[0].GetType())}");
        return values;
    }
}
