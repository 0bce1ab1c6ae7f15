namespace Oravine.Game.Events.Merge.Model;

/// <summary>A cell or an item of a merge board: a set of components. It never ends; it leaves play by the flag for destroyed.</summary>
public sealed partial class MergeGameEntity
{
    private readonly IMergeGameComponent?[] _components = new IMergeGameComponent?[MergeGameComponentsLookup.TotalComponents];
    private readonly MergeGameContext? _context;

    /// <summary>An entity that stands in no world, as one read from a saved board.</summary>
    public MergeGameEntity(int creationIndex) => CreationIndex = creationIndex;

    internal MergeGameEntity(int creationIndex, MergeGameContext context) : this(creationIndex) => _context = context;

    public int CreationIndex { get; }

    public int ComponentsCount => BitOperations.PopCount(ComponentBits);

    /// <summary>One bit for each kind of component that the entity has.</summary>
    internal ulong ComponentBits { get; private set; }

    public bool HasComponent(int index) => _components[index] != null;

    public IMergeGameComponent? GetComponent(int index) => _components[index];

    /// <summary>The numbers of the components that are there, in ascending order.</summary>
    public IEnumerable<int> GetComponentIndices()
    {
        for (var index = 0; index < _components.Length; index++)
        {
            if (_components[index] != null)
                yield return index;
        }
    }

    public void AddComponent(int index, IMergeGameComponent component)
    {
        if (HasComponent(index))
            throw new InvalidOperationException($"{this} has its component {MergeGameComponentsLookup.componentNames[index]} already.");
        Set(index, component);
    }

    /// <summary>Adds the component when it is missing. Those who watch for it hear of every call, also of one that changes nothing.</summary>
    public void ReplaceComponent(int index, IMergeGameComponent component) => Set(index, component);

    public void RemoveComponent(int index)
    {
        if (!HasComponent(index))
            throw new InvalidOperationException($"{this} has no component {MergeGameComponentsLookup.componentNames[index]} to remove.");
        Set(index, null);
    }

    public override string ToString() =>
        $"Entity_{CreationIndex}({string.Join(", ", GetComponentIndices().Select(index => MergeGameComponentsLookup.componentNames[index]))})";

    // Callers ask first whether it is there.
    private T Component<T>(int index) where T : class, IMergeGameComponent => (T)_components[index]!;

    private void SetFlag<T>(int index, bool value) where T : class, IMergeGameComponent, new()
    {
        if (value != HasComponent(index))
            Set(index, value ? Flag<T>.Shared : null);
    }

    private void Set(int index, IMergeGameComponent? component)
    {
        var before = ComponentBits;
        _components[index] = component;
        ComponentBits = component == null ? before & ~(1ul << index) : before | 1ul << index;
        _context?.OnComponentChanged(this, index, before);
    }

    // A flag carries no value, so one object does for all entities.
    private static class Flag<T> where T : class, new()
    {
        public static readonly T Shared = new();
    }
}
