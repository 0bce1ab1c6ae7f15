using System.Diagnostics.CodeAnalysis;
using System.Runtime.CompilerServices;

namespace Oravine.Game.Puzzle.Model;

/// <summary>One thing of the puzzle (a cell, a shooter, a key, ...): an id and its components.</summary>
public sealed class Entity
{
    private IComponent?[] _components = [];

    internal Entity(int id) => Id = id;

    public int Id { get; }

    public bool HasComponent<T>() where T : class, IComponent => Find<T>() != null;

    public bool TryGetComponent<T>([NotNullWhen(true)] out T? component) where T : class, IComponent
    {
        component = Find<T>();
        return component != null;
    }

    public T GetComponent<T>() where T : class, IComponent
        => Find<T>() ?? throw new KeyNotFoundException($"Entity {Id} has no {typeof(T).Name}");

    // Only the world changes components: it keeps its index by component type in step.
    internal bool Set(int type, IComponent component)
    {
        if (type >= _components.Length)
            Array.Resize(ref _components, type + 1);
        var isNew = _components[type] == null;
        _components[type] = component;
        return isNew;
    }

    internal bool Remove(int type)
    {
        if (type >= _components.Length || _components[type] == null)
            return false;
        _components[type] = null;
        return true;
    }

    internal ReadOnlySpan<IComponent?> Components => _components;

    private T? Find<T>() where T : class, IComponent
    {
        var type = ComponentType<T>.Index;
        var components = _components;
        return type < components.Length ? Unsafe.As<T?>(components[type]) : null;
    }
}
