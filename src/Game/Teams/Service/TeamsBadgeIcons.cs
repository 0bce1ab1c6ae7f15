namespace Oravine.Game.Teams.Service;

/// <summary>A badge's id, as teams store it, and its drawing.</summary>
public sealed record BadgeIcon(string Id, string Picture)
{
    private const float PixelSize = 256;

    public Sprite Sprite => Pictures.Get(Picture, PixelSize);
}

/// <summary>The badges that a team can wear, in the order in which they are offered.</summary>
public sealed class TeamsBadgeIcons(BadgeIcon[] icons)
{
    public const string Address = "Teams/TeamsBadgeIcons";

    private readonly string[] _ids = Array.ConvertAll(icons, icon => icon.Id);

    public int Count => icons.Length;

    public IReadOnlyList<string> Ids => _ids;

    public string? GetId(int index) => icons.ElementAtOrDefault(index)?.Id;

    public Sprite? GetSprite(int index) => icons.ElementAtOrDefault(index)?.Sprite;

    public Sprite? GetSprite(string? badgeId) => GetSprite(IndexOf(badgeId));

    /// <summary>-1 for an unknown id.</summary>
    public int IndexOf(string? badgeId) => string.IsNullOrEmpty(badgeId) ? -1 : Array.IndexOf(_ids, badgeId);
}
