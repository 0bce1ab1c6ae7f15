namespace Oravine.Game.Base.Kits.Pools;

/// <summary>Builds the things of a pool. A template key does, and so does a function with a name.</summary>
public sealed record PoolTemplate<T>(string Name, Func<T> Create) where T : class
{
    public static implicit operator PoolTemplate<T>(string key) => new(key[(key.LastIndexOf('/') + 1)..], () =>
        Templates.Create(key).Get<T>() ?? throw new InvalidOperationException($"Template '{key}' has no {typeof(T).Name}"));
}

/// <summary>One kind of thing in a pool.</summary>
public sealed class ObjectPoolElement<T> where T : class
{
    /// <summary>Its key in the pool; the template's name when this is empty.</summary>
    public string Id { get; init; } = "";

    public required PoolTemplate<T> Template { get; init; }

    /// <summary>How many are made when the pool is warmed up.</summary>
    public int InitialAmount { get; init; }

    /// <summary>Users of the pool tint it like its parent.</summary>
    public bool UseParentColor { get; init; }

    public string Key => Id.Length == 0 ? Template.Name : Id;
}

/// <summary>Describes one pool context of scene objects or of components on them.</summary>
public class ObjectPoolConfiguration<T> where T : class
{
    public string Id { get; init; } = "";

    public bool UseInjection { get; init; }

    public bool PoolIsWarmOnStart { get; init; }

    public bool ActivateOnGet { get; init; }

    public List<ObjectPoolElement<T>> PoolElements { get; init; } = [];

    public bool WorldPositionStays { get; init; } = true;
}

/// <summary>A context of scene objects that is bound in the container and stands from the start.</summary>
public sealed class ObjectPoolContextConfiguration : ObjectPoolConfiguration<SceneObject>;
