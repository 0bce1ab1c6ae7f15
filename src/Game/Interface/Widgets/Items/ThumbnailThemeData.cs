using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets.Items;

/// <summary>A theme and its small picture, which ships with the game until another one is set.</summary>
public sealed record ThumbnailThemeData : GameItem
{
    public const string TableName = "ThumbnailThemeData";

    private IAsset? _localThumbnail;
    private IAsset? _remoteThumbnail;

    /// <summary>The key of the theme's name.</summary>
    public required string ThemeNameLocalizationId { get; init; }

    /// <summary>The name of the picture that ships with the game.</summary>
    public required string Thumbnail { get; init; }

    public IAsset ThumbnailAsset => _remoteThumbnail ?? _localThumbnail ?? new ResourceAsset(Thumbnail);

    public static ThumbnailThemeData? GetThemeDataWithThemeId(int id) => GameItemManager.GetGameItem<ThumbnailThemeData>(TableName, id);

    public static bool IdExist(int themeId) => GetThemeDataWithThemeId(themeId) != null;

    public string GetLocalizationId() => ThemeNameLocalizationId;

    public void SetRemoteAsset(IAsset asset) => _remoteThumbnail = asset;

    /// <summary>Changes what is shown only while no remote picture is set.</summary>
    public void SetLocalAsset(IAsset asset) => _localThumbnail = asset;
}
