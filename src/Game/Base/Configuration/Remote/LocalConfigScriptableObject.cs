using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Configuration.Remote;

/// <summary>One document of the local configuration under its key.</summary>
/// <param name="TextAssetAndroid">Counts when there is no text for all platforms.</param>
public sealed record LocalConfigAssetData(string Domain, string? TextAsset, string? TextAssetAndroid = null, string? TextAssetIOS = null);

/// <summary>The configuration that is built into the game: one document of single values, and a list of further documents.</summary>
public sealed record LocalConfigScriptableObject(string rootLevelJson, IReadOnlyList<LocalConfigAssetData> LocalConfigAssetData)
{
    /// <summary>The documents that the features ship in content/settings/initial-models.</summary>
    public static LocalConfigScriptableObject BuiltIn(KeySteps keys) =>
        new(InitialModels.Text("DefaultGameConfig"), [.. keys.BuiltInDocuments.Select(document => new LocalConfigAssetData(document.Key, document.Value()))]);

    /// <summary>Fails when a key stands twice.</summary>
    public Dictionary<string, string> ToDictionary()
    {
        var values = Json.Read<RootLevelObjects>(rootLevelJson)?.GetConfigDictionary() ?? [];
        foreach (var document in LocalConfigAssetData)
            values.Add(document.Domain, document.TextAsset ?? document.TextAssetAndroid ?? "");
        values.Add("interstitial_interval_seconds", "30");
        return values;
    }
}
