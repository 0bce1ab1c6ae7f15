using Oravine.Engine.Storage;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The documents from which configured areas start until the configuration brings others.</summary>
public static class InitialModels
{
    public static string Text(string name) => File.ReadAllText(ContentFolder.File($"settings/initial-models/{name}.json"));
}
