namespace Oravine.Game.Base.PlayerData;

/// <summary>The documents from which configured areas start until the configuration brings others.</summary>
public static class InitialModels
{
    /// <summary>Empty for a model whose own defaults will do.</summary>
    public static string Text(string name)
    {
        var file = ContentFolder.File($"settings/initial-models/{name}.json");
        return File.Exists(file) ? File.ReadAllText(file) : "{}";
    }
}
