using Newtonsoft.Json.Linq;

namespace Oravine.Game.Home.Startup;

/// <summary>The configuration that the game's own backend begins with.</summary>
public static class ShippedConfiguration
{
    public static string Read()
    {
        var sections = new JObject();
        foreach (var file in Directory.GetFiles(ContentFolder.File("backend/game-config"), "*.json"))
            sections.Merge(JObject.Parse(File.ReadAllText(file)));
        return new JObject { ["gameConfig"] = sections }.ToString();
    }
}
