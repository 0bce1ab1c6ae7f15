namespace Oravine.Engine.Scenes;

/// <summary>A child or a component, where both may stand in one list.</summary>
public readonly struct SceneItem
{
    private readonly object _item;

    private SceneItem(object item) => _item = item;

    public static implicit operator SceneItem(SceneObject child) => new(child);

    public static implicit operator SceneItem(Component component) => new(component);

    internal void AddTo(SceneObject owner)
    {
        if (_item is SceneObject child)
            owner.Add(child);
        else if (_item is Component component)
            owner.Add(component);
    }
}

public partial class SceneObject
{
    /// <summary>
    /// Adds children and components inside an object initialiser, where they can't stand beside the properties:
    /// <c>new Slot { Size = new(100), Content = [new Label("Hello"), new Sparkle()] }</c>.
    /// </summary>
    public ReadOnlySpan<SceneItem> Content
    {
        set
        {
            foreach (var item in value)
                item.AddTo(this);
        }
    }
}
