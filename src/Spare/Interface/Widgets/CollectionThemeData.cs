using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets;

/// <summary>A theme's picture in the collection.</summary>
public sealed record CollectionThemeData : GameItem
{
    private const string Table = "CollectionTheme";

    public required string ThemeName { get; init; }

    /// <summary>The name of its drawing.</summary>
    public required string CollectionSprite { get; init; }

    public static CollectionThemeData? GetCollectionThemeDataWithThemeId(int id) => GameItemManager.GetGameItem<CollectionThemeData>(Table, id);
}
