namespace Oravine.Game.Base.Foundation.StateMachines;

/// <summary>
/// A machine with a state for each value of an enumeration, which starts in the default one. The states do nothing;
/// what happens stands in the transitions.
/// </summary>
public sealed class EnumDrivenComplexStateMachine<TEnum> : BaseStateMachine where TEnum : struct, Enum
{
    private readonly Dictionary<TEnum, List<EnumDrivenSimpleTransition<TEnum>>> _transitions = [];
    private readonly TEnum _defaultState;
    private bool _isInitialized;

    public EnumDrivenComplexStateMachine(TEnum defaultState)
    {
        foreach (var value in Enum.GetValues<TEnum>())
            Register(new EnumDrivenState<TEnum>(value));
        _defaultState = defaultState;
        Initialize();
    }

    /// <summary>The zero value while the machine is in no state or between two.</summary>
    public TEnum CurrentStateValue => CurrentState is EnumDrivenState<TEnum> state ? state.State : default;

    protected override bool IsInitialized => _isInitialized;

    public EnumDrivenSimpleTransition<TEnum> RegisterTransition(TEnum valueFrom, TEnum valueTo)
    {
        if (!_transitions.TryGetValue(valueFrom, out var transitions))
            _transitions[valueFrom] = transitions = [];

        var transition = new EnumDrivenSimpleTransition<TEnum>(valueFrom, valueTo);
        transitions.Add(transition);
        return transition;
    }

    /// <summary>Back to the default state, without any transitions.</summary>
    public void Reset()
    {
        _transitions.Clear();
        Interrupt();
        Initialize();
    }

    internal override ITransition? GetAvailableTransition() =>
        _transitions.GetValueOrDefault(CurrentStateValue)?.Find(transition => ((ITransition)transition).Check(this));

    private void Initialize()
    {
        _isInitialized = TrySetState(Find(_defaultState.ToString()));
        if (!_isInitialized)
            Log.Error($"Failed to initialize state machine with {nameof(_defaultState)}={_defaultState}.");
    }
}

/// <summary>A way between two values, made of functions that may be missing.</summary>
public sealed class EnumDrivenSimpleTransition<TEnum>(TEnum fromState, TEnum toState) : ITransition where TEnum : struct, Enum
{
    private Func<bool>? _condition;
    private Func<CancellationToken, Task>? _execution;
    private Action? _onComplete;

    public EnumDrivenSimpleTransition<TEnum> SetCondition(Func<bool> condition)
    {
        _condition = condition;
        return this;
    }

    /// <summary>The work between leaving the one value and entering the other.</summary>
    public EnumDrivenSimpleTransition<TEnum> SetOnRun(Func<CancellationToken, Task> execution)
    {
        _execution = execution;
        return this;
    }

    /// <summary>Called in the new value, or when the switch was interrupted.</summary>
    public EnumDrivenSimpleTransition<TEnum> SetOnComplete(Action onComplete)
    {
        _onComplete = onComplete;
        return this;
    }

    BaseState? ITransition.GetToState(BaseStateMachine caller) => caller.Find(toState.ToString());

    bool ITransition.Check(BaseStateMachine caller) => IsIn(caller, fromState) && (_condition?.Invoke() ?? true);

    async Task ITransition.Execute(BaseStateMachine caller, BaseState target)
    {
        if (!IsIn(caller, fromState))
        {
            Log.Error($"Current state of the machine is not of type {fromState}. Something went wrong.");
            return;
        }

        await caller.Switch(target, _execution);
        _onComplete?.Invoke();
    }

    private static bool IsIn(BaseStateMachine machine, TEnum value) =>
        EqualityComparer<TEnum>.Default.Equals(((EnumDrivenComplexStateMachine<TEnum>)machine).CurrentStateValue, value);
}

internal sealed class EnumDrivenState<TEnum>(TEnum state) : BaseState where TEnum : struct, Enum
{
    public TEnum State => state;

    public override string Name => state.ToString();
}
