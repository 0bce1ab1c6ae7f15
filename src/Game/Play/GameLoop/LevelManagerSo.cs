namespace Oravine.Game.Play.GameLoop;

/// <summary>Says which level manager plays a mode, and puts it on the stage.</summary>
public sealed class LevelManagerSo
{
    private readonly Type _manager;

    private LevelManagerSo(Type manager) => _manager = manager;

    public static LevelManagerSo Of<T>() where T : LevelManager => new(typeof(T));

    public LevelManager CreateLevelManager(Container container)
    {
        var manager = (LevelManager)container.Create(_manager);
        Stage.Add(new SceneObject(_manager.Name) { container.Create<LevelController>(), manager });
        return manager;
    }
}
