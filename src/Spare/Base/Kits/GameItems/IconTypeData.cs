namespace Oravine.Game.Base.Kits.GameItems;

public enum IconColors
{
    Red = 0,
    Orange = 1,
    Yellow = 2,
    Green = 3,
    Blue = 4,
    Purple = 5,
    Pink = 6,
    Mix = 7,
    Brown = 8,
}

/// <summary>An icon and the colour that it is known by.</summary>
public sealed record IconTypeData : PicturedGameItem
{
    private const string Table = "Icon";

    public required string IconName { get; init; }

    public required IconColors IconColor { get; init; }

    /// <summary>The name of the picture that ships with the game.</summary>
    public required string LocalIcon { get; init; }

    public IAsset IconSprite => Picture;

    protected override string ShippedPicture => LocalIcon;

    public static IconTypeData? GetIconTypeData(int id) => GameItemManager.GetGameItem<IconTypeData>(Table, id);
}
