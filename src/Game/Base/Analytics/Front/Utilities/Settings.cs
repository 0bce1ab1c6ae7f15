namespace Oravine.Game.Base.Analytics.Front.Utilities;

/// <summary>What the layer of adverts and analytics knows of this game: <c>content/settings/VLMSettings.json</c>.</summary>
public sealed record Settings
{
    private const string Name = "VLMSettings";

    private static Settings? _instance;

    /// <summary>None without the file.</summary>
    public static Settings? NullableInstance =>
        _instance ??= File.Exists(ContentFolder.File($"settings/{Name}.json")) ? SettingsFile.Load<Settings>(Name) : null;

    public static Settings Instance => _instance = NullableInstance ?? new();

    public string PyxGameId { get; init; } = "";

    public bool UseCrossPromotion { get; init; }

    public Color BannerBackgroundColor { get; init; }

    public string AdMobAndroidAppId { get; init; } = "";

    public string AdMobIosAppId { get; init; } = "";

    /// <summary>Empty as shipped; see <see cref="AccountKeys"/>.</summary>
    public string ApplovinSDKKey { get; init; } = "";

    // A record would print the key.
    public override string ToString() => Name;
}
