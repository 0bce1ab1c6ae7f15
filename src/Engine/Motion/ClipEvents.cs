using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

internal static class ClipEvents
{
    /// <summary>Calls the method on each component that has it, its own or inherited.</summary>
    public static void Call(SceneObject root, string method)
    {
        var isHeard = false;
        foreach (var component in root.Components.ToArray())
        {
            for (var type = component.GetType(); type != null; type = type.BaseType)
            {
                if (CallableByNameAttribute.Find(type, method) is not { } listener)
                    continue;
                isHeard = true;
                Stage.Guard(component, target => listener.CreateDelegate<Action>(target)());
                break;
            }
        }

        if (!isHeard)
            Log.Warning($"No component of '{root.Name}' hears the clip event '{method}'");
    }
}
