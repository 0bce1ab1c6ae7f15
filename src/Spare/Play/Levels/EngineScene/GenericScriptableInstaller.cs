namespace Oravine.Game.Play.Levels.EngineScene;

/// <summary>Binds what designers have tuned, each as itself and its interfaces, and gives it the services that it asks for.</summary>
public sealed class GenericScriptableInstaller(params IReadOnlyList<object?> scriptableObjects) : Installer
{
    protected override void Install(Container bind)
    {
        foreach (var asset in scriptableObjects.OfType<object>())
        {
            bind.Instance(asset).AsInterfacesAndSelf();
            bind.Inject(asset);
        }
    }
}
