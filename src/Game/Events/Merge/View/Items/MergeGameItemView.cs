using System.Diagnostics.CodeAnalysis;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>An item of a merge board as the player sees it. What it can show lies in its component views.</summary>
public class MergeGameItemView(params IEnumerable<ComponentView> components) : Component
{
    private readonly List<ComponentView> _components = [.. components];

    /// <summary>What moves with the item; its own element unless the template names another.</summary>
    public Element RectTransform { get => field ?? (Element)Owner; init; }

    public void Reset()
    {
        foreach (var component in _components)
            component.Reset();
    }

    public bool TryGetComponentView<T>([NotNullWhen(true)] out T? componentView) where T : class
    {
        componentView = null;
        foreach (var component in _components)
        {
            if (component is not T found)
                continue;
            componentView = component.Exists() ? found : null;
            break;
        }

        return componentView != null;
    }

    public T GetOrAddComponentView<T>() where T : ComponentView, new()
    {
        if (TryGetComponentView<T>(out var known))
            return known;
        var added = Owner.GetOrAdd<T>();
        _components.Add(added);
        return added;
    }
}

/// <summary>A cell of a merge board: the ground, its lock, and the place for an item.</summary>
public sealed class MergeGameCellView(params IEnumerable<ComponentView> components) : MergeGameItemView(components)
{
    public required SceneObject ItemHolder { get; init; }

    public ItemNotificationController? ItemNotificationController { get; init; }
}
