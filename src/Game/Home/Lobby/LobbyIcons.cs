using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Home.Lobby;

/// <summary>Where features show their icons in the lobby: at both sides, and around the big button, beside the path.</summary>
public static class LobbyIcons
{
    private const float Gap = 62;

    /// <summary>The place at the top, which belongs to the panel that the screens share.</summary>
    public static Element TopBadges() => Place(new Row(Gap), IconContainerType.LobbyTop, Side.Top, 0, -300);

    /// <summary>All other places, with the lobby's own buttons at its sides.</summary>
    public static SceneItem[] Places(SceneItem[] left, SceneItem[] right) =>
    [
        Place(new Column(Gap) { Content = left }, IconContainerType.LobbyLeft, Side.TopLeft, 28, -300),
        Place(new Column(Gap) { Content = right }, IconContainerType.LobbyRight, Side.TopRight, -28, -300),
        Place(new Row(Gap), IconContainerType.LowerMiddle, Side.Bottom, 270, 790),
        Place(new Row(Gap), IconContainerType.LobbyBottom, Side.Bottom, 270, 580),
        Place(new Column(Gap), IconContainerType.LobbyBottomLeft, Side.BottomLeft, 36, 350),
        Place(new Column(Gap), IconContainerType.LobbyBottomRight, Side.BottomRight, -36, 350),
    ];

    private static Element Place(Line icons, IconContainerType type, System.Numerics.Vector2 dock, float x, float y)
    {
        icons.Name = $"{type}";
        icons.Add(new IconContainerView(type));
        return icons.At(dock, x, y);
    }
}
