namespace Oravine.Game.Events.Expedition.Utilities;

/// <summary>Switches objects that may be gone.</summary>
public static class SceneObjectExtensions
{
    public static void SetActiveEx(this SceneObject sceneObject, bool value)
    {
        if (sceneObject.Active != value)
            sceneObject.Active = value;
    }

    public static void SetActiveSafeEx(this SceneObject? sceneObject, bool value)
    {
        if (sceneObject.Exists())
            sceneObject.SetActiveEx(value);
    }

    public static void SetActiveSafeEx(this Component? component, bool value)
    {
        if (component.Exists())
            component.Owner.SetActiveEx(value);
    }
}
