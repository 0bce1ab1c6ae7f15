namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>Keeps an object when another scene is loaded.</summary>
public static class Preserver
{
    public static void DontRemove(SceneObject kept) => Stage.Scenes.KeepAcrossScenes(kept);
}
