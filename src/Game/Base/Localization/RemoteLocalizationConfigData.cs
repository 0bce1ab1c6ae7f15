using Newtonsoft.Json;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Localization;

public sealed class RemoteLocalizationConfigDataModel : DataModel
{
    /// <summary>By the language's code.</summary>
    public Dictionary<string, LanguageUrlData> LanguagesData = [];
}

public sealed class LanguageUrlData
{
    public long LastUpdateTimestamp;

    /// <summary>Relative to the address of static files.</summary>
    public string? Url;
}

/// <summary>Where newer texts than those of this build are.</summary>
public sealed class RemoteLocalizationConfigData : ConfigurationData<RemoteLocalizationConfigDataModel, RemoteLocalizationConfigData>
{
    public static LanguageUrlData? GetLanguageUrlData(string languageCode) => Model.LanguagesData?.GetValueOrDefault(languageCode);

    /// <summary>For authors: an empty configuration to begin with.</summary>
    public static void CopyToClipboardDefaultConfigDataModel() => Clipboard.Text = Json.Write(new RemoteLocalizationConfigDataModel());

    // The game can do without newer texts, so a bad document doesn't stop the rest of the configuration.
    protected override void Configure(string json)
    {
        try
        {
            base.Configure(json);
        }
        catch (Exception e) when (e is JsonException or InvalidDataException)
        {
            CoreLogger.LogError(e.Message, "JsonConvert");
        }
    }
}
