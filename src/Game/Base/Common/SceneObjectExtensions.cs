namespace Oravine.Game.Base.Common;

public static class SceneObjectExtensions
{
    /// <summary>Switches all children off at once and destroys them.</summary>
    public static void DestroyChildren(this SceneObject parent)
    {
        for (var i = parent.Children.Count - 1; i >= 0; i--)
        {
            var child = parent.Children[i];
            child.Active = false;
            child.Destroy();
        }
    }
}
