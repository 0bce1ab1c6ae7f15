namespace Oravine.Game.Events.MiniGames.Scripted.Objects.Types;

/// <summary>A thing of the engine as scripts see it. Two of one kind for the same thing are the same.</summary>
public abstract class HostObject(object target)
{
    internal object Target => target;

    /// <summary>Whether it was not destroyed.</summary>
    internal bool Exists => target switch
    {
        SceneObject sceneObject => sceneObject.Exists(),
        Component component => component.Exists(),
        DeviceResource resource => !resource.IsDisposed,
        _ => true,
    };

    public override bool Equals(object? other) => other is HostObject same && same.GetType() == GetType() && ReferenceEquals(same.Target, target);

    public override int GetHashCode() => System.Runtime.CompilerServices.RuntimeHelpers.GetHashCode(target);
}

/// <summary>Something that an object of the scene carries.</summary>
public abstract class HostComponent(SceneObject owner, object target) : HostObject(target)
{
    internal SceneObject Owner => owner;
}

/// <summary>How a kind of component is found on an object, and put there.</summary>
internal interface IHostComponent<T> where T : HostComponent, IHostComponent<T>
{
    static abstract T? Find(SceneObject owner);

    static abstract T Add(SceneObject owner);
}

/// <summary>
/// The engine's widgets are elements themselves. A plain element that is to carry one gets it as a hidden child that
/// fills it.
/// </summary>
internal static class HostParts
{
    public static T? Find<T>(SceneObject owner) where T : Element => owner as T ?? owner.Children.OfType<T>().FirstOrDefault(IsPart);

    public static T Add<T>(SceneObject owner, T part) where T : Element
    {
        RequireElement(owner);
        part.Inset = default;
        part.IgnoreLayout = true;
        part.Add(new Mark());
        owner.Add(part);
        part.SiblingIndex = owner.Children.TakeWhile(IsPart).Count() - 1;
        return part;
    }

    /// <summary>Puts there what is drawn by itself. On a page of the interface it stands in front of that page, and behind the next one.</summary>
    public static T AddRenderer<T>(SceneObject owner, T renderer) where T : Renderer
    {
        if (owner.GetAbove<Canvas>(inactive: true) is { } page)
            (renderer.Layer, renderer.Order) = (page.Layer, page.Order);
        owner.Add(renderer);
        return renderer;
    }

    public static bool IsPart(SceneObject child) => child.Get<Mark>() != null;

    public static Element RequireElement(SceneObject owner) =>
        owner as Element ?? throw new InvalidOperationException($"'{owner.Name}' was not created for the interface.");

    private sealed class Mark : Component;
}
