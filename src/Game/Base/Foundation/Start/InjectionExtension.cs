namespace Oravine.Game.Base.Foundation;

/// <summary>The parents of what containers build in the scene; made anew at every start, with all below them.</summary>
public static class InjectionExtension
{
    /// <summary>Parent of the game's components: <c>bind.Component&lt;T&gt;("Name", InjectionExtension.SharedOravineRoot)</c>.</summary>
    public static SceneObject? SharedOravineRoot { get; private set; }

    /// <summary>Parent of what belongs to the board.</summary>
    public static SceneObject? SharedBoardEngineRoot { get; private set; }

    public static void RebuildSharedRoots()
    {
        SharedOravineRoot = Rebuild(SharedOravineRoot, "Shared Entities");
        SharedBoardEngineRoot = Rebuild(SharedBoardEngineRoot, "Board Engine Entities");
    }

    private static SceneObject Rebuild(SceneObject? former, string name)
    {
        if (former.Exists())
            former.Destroy();

        var root = new SceneObject(name);
        Stage.Scenes.Persistent.Add(root);
        return root;
    }
}
