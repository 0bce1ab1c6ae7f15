namespace Oravine.Game.Interface.Widgets;

/// <summary>A place of a view that a skin can dress anew.</summary>
public interface ISkinnable
{
    string Key { get; }

    object? TargetComponent { get; }

    /// <summary>Dresses the place; false when the skin has nothing for it.</summary>
    bool TryApply(SkinDefinition skin);

    /// <summary>Takes the present look over into the skin, unless that has one already. So a new skin begins as a copy.</summary>
    bool EnsureKeyRegistered(SkinDefinition skin);
}

/// <summary>One property of an object, or of a component on it, that a skin can replace.</summary>
/// <param name="component">None for the one on the same object.</param>
public abstract class Skinnable<TComponent, TValue>(string key, TComponent? component = null) : Component, ISkinnable
    where TComponent : class
{
    private TComponent? _component = component;

    public string Key => key;

    public object? TargetComponent => ResolvedComponent;

    protected TComponent? ResolvedComponent =>
        _component = _component is null or SceneObject { IsDestroyed: true } or Component { IsDestroyed: true } ? Get<TComponent>() : _component;

    public bool TryApply(SkinDefinition skin)
    {
        if (ResolvedComponent is not { } target || !TryGet(skin, out var value))
            return false;
        Write(target, value);
        return true;
    }

    public bool EnsureKeyRegistered(SkinDefinition skin)
    {
        if (TryGet(skin, out _))
            return false;
        Set(skin, ResolvedComponent is { } target ? Read(target) : default);
        return true;
    }

    protected abstract bool TryGet(SkinDefinition skin, out TValue? value);

    protected abstract void Set(SkinDefinition skin, TValue? value);

    protected abstract TValue? Read(TComponent target);

    protected abstract void Write(TComponent target, TValue? value);
}
