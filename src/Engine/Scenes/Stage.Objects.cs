/*
 * Keeps track of which components the frame has to call and which objects it has to destroy, and
 * looks things up across the loaded scenes. Enlist sorts a component into the call lists by the
 * interfaces it implements, and Dismiss takes it out again. Step runs those lists, calls StartNew
 * before the updates and again before the late updates, and ends with FinishDestroying.
 */
namespace Oravine.Engine.Scenes;

public static partial class Stage
{
    /// <summary>
    /// The component itself stores its index, one for each list, so it can stand in several lists
    /// at different places.
    /// </summary>
    private static readonly CallList<IUpdate> Updates = new(
        static target => target.Update(),
        static (component, index) => component.UpdateIndex = index,
        static component => component.UpdateIndex);

    private static readonly CallList<ILateUpdate> LateUpdates = new(
        static target => target.LateUpdate(),
        static (component, index) => component.LateUpdateIndex = index,
        static component => component.LateUpdateIndex);

    private static readonly CallList<IFixedUpdate> FixedUpdates = new(
        static target => target.FixedUpdate(),
        static (component, index) => component.FixedUpdateIndex = index,
        static component => component.FixedUpdateIndex);

    /// <summary>
    /// Holds scene objects and components alike, in the order in which they were doomed.
    /// </summary>
    private static readonly List<object> Doomed = [];
    private static List<Component> _toStart = [];
    private static List<Component> _starting = [];

    public static SceneList Scenes { get; private set; } = new();

    /// <summary>Puts a finished tree into the active scene.</summary>
    public static T Add<T>(T root) where T : SceneObject
    {
        Scenes.Active.Add(root);
        return root;
    }

    /// <summary>The first of that kind in the loaded scenes.</summary>
    public static T? Find<T>(bool inactive = false) where T : class
    {
        foreach (var scene in Scenes.Loaded)
        {
            if (scene.GetBelow<T>(inactive) is { } found)
                return found;
        }

        return null;
    }

    /// <summary>
    /// The result is a list of its own, so the caller may change the scenes while going through it.
    /// </summary>
    public static IReadOnlyList<T> FindAll<T>(bool inactive = false) where T : class =>
        Scenes.Loaded.SelectMany(scene => scene.GetAllBelow<T>(inactive)).ToList();

    /// <summary>The first object of that name, or path of names, in the loaded scenes.</summary>
    public static SceneObject? Find(string path) =>
        Scenes.Loaded.Select(scene => scene.Find(path)).FirstOrDefault(found => found != null);

    internal static void Enlist(Component component, bool needsStart)
    {
        if (needsStart)
            _toStart.Add(component);
        if (component is IUpdate)
            Updates.Add(component);
        if (component is ILateUpdate)
            LateUpdates.Add(component);
        if (component is IFixedUpdate)
            FixedUpdates.Add(component);
    }

    internal static void Dismiss(Component component)
    {
        Updates.Remove(component);
        LateUpdates.Remove(component);
        FixedUpdates.Remove(component);
    }

    internal static void DestroyLater(object target) => Doomed.Add(target);

    private static void StartNew()
    {
        // The lists are swapped because a Start may enlist more components, which would break the
        // loop over the same list. If A's Start enlists B, B lands in the other list and is
        // started in the next round of this same call.
        while (_toStart.Count > 0)
        {
            (_starting, _toStart) = (_toStart, _starting);
            foreach (var component in _starting)
                component.Start();
            _starting.Clear();
        }
    }

    private static void FinishDestroying()
    {
        // Destroy hooks may destroy more.
        for (var i = 0; i < Doomed.Count; i++)
        {
            // An object that already went with its parent returns at once from FinishDestroy, so
            // it does no harm if both were doomed.
            if (Doomed[i] is SceneObject sceneObject)
                sceneObject.FinishDestroy();
            else if (Doomed[i] is Component { HasOwner: true } component)
                component.Owner.Drop(component);
        }

        Doomed.Clear();
    }

    /// <summary>
    /// Close calls this last, so that what destroy hooks and Closed handlers still enlisted does
    /// not reach the next world.
    /// </summary>
    private static void ClearLists()
    {
        Updates.Clear();
        LateUpdates.Clear();
        FixedUpdates.Clear();
        _toStart.Clear();
        Doomed.Clear();
    }
}
