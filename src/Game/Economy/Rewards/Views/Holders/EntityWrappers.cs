using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>The wrappers of one holder; those that it gives back are used again.</summary>
/// <param name="entityPrefab">Builds a wrapper on an object of its own.</param>
public sealed class EntityWrappers(Func<EntityWrapperView> entityPrefab, Element container)
{
    private readonly Queue<EntityWrapperView> _createdEntities = new();
    private EntityWrapperView? _overrideEntity;

    /// <summary>For wrappers that need services.</summary>
    public bool InstantiateWithInjection { get; init; }

    public Element RewardsContainer => container;

    public Func<EntityWrapperView> GetEntityWrapperViewPrefab() => entityPrefab;

    public EntityWrapperView GetEntity()
    {
        if (_overrideEntity.Exists())
            return _overrideEntity;
        if (!_createdEntities.TryDequeue(out var wrapper))
            return Instantiate(entityPrefab, InstantiateWithInjection);

        // It comes last in the container, wherever its former reward stood.
        container.Add(wrapper.Owner);
        wrapper.Owner.SiblingIndex = int.MaxValue;
        wrapper.Owner.Active = true;
        return wrapper;
    }

    public void Return(EntityWrapperView wrapper)
    {
        if (wrapper == _overrideEntity || wrapper.IsDestroyed)
            return;

        wrapper.Owner.Active = false;
        _createdEntities.Enqueue(wrapper);
    }

    /// <summary>From now on every view goes into one wrapper of this template.</summary>
    public void OverrideEntity(Func<EntityWrapperView> template) => _overrideEntity = Instantiate(template, injects: false);

    private EntityWrapperView Instantiate(Func<EntityWrapperView> template, bool injects)
    {
        var wrapper = template();
        if (injects)
            QiroApplication.RootContainer.InjectTree(wrapper.Owner);
        container.Add(wrapper.Owner);
        return wrapper;
    }
}
