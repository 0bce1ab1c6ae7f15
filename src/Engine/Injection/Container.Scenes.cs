using Oravine.Engine.Scenes;

namespace Oravine.Engine.Injection;

public sealed partial class Container
{
    /// <summary>One new component, built on a scene object of its own that goes with this container.</summary>
    public Binding Component<T>(string name, SceneObject? parent = null) where T : Component => Bind(typeof(T), binding =>
    {
        var component = (T)Create(typeof(T), binding.Arguments);
        var owner = new SceneObject(name) { component };
        _endings.Add(owner.Destroy);
        (parent ?? Stage.Scenes.Persistent).Add(owner);
        return Keep(binding, component);
    });

    /// <summary>Injects an object, all below it and their components, parents first.</summary>
    public void InjectTree(SceneObject root)
    {
        Inject(root);
        for (var i = 0; i < root.Components.Count; i++)
            Inject(root.Components[i]);
        for (var i = 0; i < root.Children.Count; i++)
            InjectTree(root.Children[i]);
    }

    /// <summary>Builds a template and injects it before it comes alive below the parent, or in the active scene.</summary>
    public SceneObject Spawn(string template, SceneObject? parent = null)
    {
        var root = Templates.Create(template);
        InjectTree(root);
        (parent ?? Stage.Scenes.Active).Add(root);
        return root;
    }
}
