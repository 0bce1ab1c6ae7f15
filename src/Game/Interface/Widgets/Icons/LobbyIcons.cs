namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>Where features show their icons in the lobby: at both sides, and around the big button, beside the path.</summary>
public static class LobbyIcons
{
    /// <summary>
    /// A template under this folder and the name of a place, such as "Lobby/Widgets/LobbyLeft/Streak", stands there in every
    /// lobby. Its <see cref="Screens.IScreenElement"/> components are activated with the lobby.
    /// </summary>
    public const string Widgets = "Lobby/Widgets/";

    private const float Gap = 62;

    /// <summary>The place at the top, which belongs to the panel that the screens share.</summary>
    public static Element TopBadges() => Place(new Row(Gap), IconContainerType.LobbyTop, Side.Top, 0, -300);

    /// <summary>All other places, with the lobby's own buttons at its sides and the widgets of features.</summary>
    public static PlayArea Places(SceneItem[] left, SceneItem[] right) => new("Icons")
    {
        // The icons of the top belong to the shared panel; its widgets go with the lobby.
        WithWidgets(new Row(Gap, "Top widgets"), IconContainerType.LobbyTop).At(Side.Top, 0, -190),
        LobbyPlace(new Column(Gap) { Content = left }, IconContainerType.LobbyLeft, Side.TopLeft, 28, -300),
        LobbyPlace(new Column(Gap) { Content = right }, IconContainerType.LobbyRight, Side.TopRight, -28, -300),
        LobbyPlace(new Row(Gap), IconContainerType.LowerMiddle, Side.Bottom, 270, 790),
        LobbyPlace(new Row(Gap), IconContainerType.LobbyBottom, Side.Bottom, 270, 580),
        LobbyPlace(new Column(Gap), IconContainerType.LobbyBottomLeft, Side.BottomLeft, 36, 350),
        LobbyPlace(new Column(Gap), IconContainerType.LobbyBottomRight, Side.BottomRight, -36, 350),
    };

    private static Element LobbyPlace(Line icons, IconContainerType type, Vector2 dock, float x, float y) => Place(WithWidgets(icons, type), type, dock, x, y);

    private static Line WithWidgets(Line place, IconContainerType type)
    {
        foreach (var key in Templates.Keys.Where(key => key.StartsWith($"{Widgets}{type}/", StringComparison.Ordinal)))
            place.Add(Templates.Create(key));
        return place;
    }

    private static Element Place(Line icons, IconContainerType type, Vector2 dock, float x, float y)
    {
        icons.Name = $"{type}";
        icons.Add(new IconContainerView(type));
        return icons.At(dock, x, y);
    }
}
