namespace Oravine.Game.Base.Common;

/// <summary>The handlers of one signal. Those that sleep hear nothing, but are not forgotten.</summary>
internal struct Handlers<THandler> where THandler : Delegate
{
    private THandler? _asleep;

    public THandler? Awake { get; private set; }

    public readonly bool IsEmpty => Awake is null && _asleep is null;

    public void Add(THandler handler) => Awake = (THandler?)Delegate.Combine(Awake, handler);

    public void AddFirst(THandler handler) => Awake = (THandler?)Delegate.Combine(handler, Awake);

    public void Remove(THandler handler)
    {
        var rest = (THandler?)Delegate.Remove(Awake, handler);
        if (ReferenceEquals(rest, Awake))
            _asleep = (THandler?)Delegate.Remove(_asleep, handler);
        Awake = rest;
    }

    public void Clear() => (Awake, _asleep) = (null, null);

    /// <summary>Puts the awake handlers to sleep, and wakes the sleeping ones.</summary>
    public void Swap() => (Awake, _asleep) = (_asleep, Awake);

    /// <summary>The sleepers hear again, after the others.</summary>
    public void Wake() => (Awake, _asleep) = ((THandler?)Delegate.Combine(Awake, _asleep), null);
}
