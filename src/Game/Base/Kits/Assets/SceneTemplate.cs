namespace Oravine.Game.Base.Kits.Assets;

/// <summary>
/// A template that is loaded with all its pictures, for those who need many copies or need one at once. Release it when
/// the last copy has gone.
/// </summary>
public sealed class SceneTemplate(Func<SceneObject> create)
{
    /// <summary>Builds a new tree, which is neither injected nor in the world yet.</summary>
    public SceneObject Create() => create();
}
