namespace Oravine.Engine.Injection;

/// <summary>What answers a set of contracts; the calls that refine it are chained in the statement that makes it.</summary>
public sealed class Binding
{
    private readonly Container _container;
    private readonly Func<Binding, object> _make;
    private readonly bool _keeps;
    private object? _instance;
    private bool _making;

    internal Binding(Container container, Type implementation, Func<Binding, object> make, bool keeps)
    {
        _container = container;
        _make = make;
        _keeps = keeps;
        Implementation = implementation;
        Contracts = [implementation];
    }

    internal Type Implementation { get; }
    internal Type[] Contracts { get; private set; }
    internal object[] Arguments { get; private set; } = [];
    internal Type? Requester { get; private set; }
    internal bool IsEager { get; private set; }
    internal bool IsFallback { get; private set; }
    internal int ExecutionOrder { get; private set; }

    public Binding As<T>() => As(typeof(T));

    public Binding As<T1, T2>() => As(typeof(T1), typeof(T2));

    public Binding As(params Type[] contracts)
    {
        foreach (var contract in contracts)
        {
            if (!contract.IsAssignableFrom(Implementation))
                throw new InjectionException($"{Names.Of(Implementation)} cannot answer {Names.Of(contract)}");
        }

        Contracts = contracts;
        return this;
    }

    public Binding AsInterfaces() =>
        As(Implementation.IsInterface ? [.. Implementation.GetInterfaces(), Implementation] : Implementation.GetInterfaces());

    public Binding AsInterfacesAndSelf() => As([.. Implementation.GetInterfaces(), Implementation]);

    /// <summary>Builds it when the container starts instead of when it is first asked for.</summary>
    public Binding Eager()
    {
        IsEager = true;
        return this;
    }

    /// <summary>Lower orders are initialised and ticked first; equal ones in binding order.</summary>
    public Binding Order(int order)
    {
        ExecutionOrder = order;
        return this;
    }

    /// <summary>Answers only what is asked while a <typeparamref name="T"/> is built or injected.</summary>
    public Binding OnlyFor<T>()
    {
        Requester = typeof(T);
        return this;
    }

    /// <summary>Answers only those contracts that nothing else in this container answers.</summary>
    public Binding UnlessBound()
    {
        IsFallback = true;
        return this;
    }

    /// <summary>Values for constructor parameters, matched by type in the given order.</summary>
    public Binding With(params object[] arguments)
    {
        Arguments = arguments;
        return this;
    }

    internal object Get()
    {
        if (_instance != null)
            return _instance;
        if (_making)
            throw _container.Failure($"{Names.Of(Implementation)} needs itself; ask for a Lazy<> on one side");

        _making = true;
        try
        {
            var made = _make(this);
            if (_keeps)
                _instance = made;
            return made;
        }
        finally
        {
            _making = false;
        }
    }
}
