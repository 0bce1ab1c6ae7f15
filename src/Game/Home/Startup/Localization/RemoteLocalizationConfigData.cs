using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Startup.Localization;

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
public sealed class RemoteLocalizationConfigData : ConfigurationData<RemoteLocalizationConfigDataModel, RemoteLocalizationConfigData>;
