namespace Oravine.Game.Base.PlayerData;

/// <summary>The built-in documents of the configuration: new areas start from them, and the remote values begin as them.</summary>
public static class InitialModels
{
    public static bool Exists(string name) => name.Length > 0 && File.Exists(PathOf(name));

    /// <summary>Fails, naming the file, when the game ships no such document.</summary>
    public static string Text(string name) => File.ReadAllText(PathOf(name));

    private static string PathOf(string name) => ContentFolder.File($"settings/initial-models/{name}.json");
}
