using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets.Items;

/// <summary>A theme and its small picture, which ships with the game until another one is set.</summary>
public sealed record ThumbnailThemeData : PicturedGameItem
{
    public const string TableName = "ThumbnailThemeData";

    /// <summary>The key of the theme's name.</summary>
    public required string ThemeNameLocalizationId { get; init; }

    /// <summary>The name of the picture that ships with the game.</summary>
    public required string Thumbnail { get; init; }

    public IAsset ThumbnailAsset => Picture;

    protected override string ShippedPicture => Thumbnail;

    public static ThumbnailThemeData? GetThemeDataWithThemeId(int id) => GameItemManager.GetGameItem<ThumbnailThemeData>(TableName, id);

    public static bool IdExist(int themeId) => GetThemeDataWithThemeId(themeId) != null;

    public string GetLocalizationId() => ThemeNameLocalizationId;
}
