using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.LiveOps.Inbox;

public sealed class QiroInboxPopupArguments(Action? onCompleteAction) : ScreenArguments(onCompleteAction);

/// <summary>The frame of the news, with a place for their web page.</summary>
public sealed class QiroInboxPopup(Element webViewContainer) : PopUp
{
    public const string Name = "QiroInboxPopup";

    /// <summary>Where on the display the page belongs, in pixels from its upper left corner.</summary>
    public Rect WebViewRect => RectTransformToScreenSpace(webViewContainer, Drawing.Main, cutDecimals: false);

    /// <summary>An element's place as an overlay expects it: in pixels, from the display's upper left corner.</summary>
    public static Rect RectTransformToScreenSpace(Element rect, Camera camera, bool cutDecimals)
    {
        var corners = rect.WorldCorners;
        var (bottomLeft, topLeft, topRight) = (ToScreen(corners.BottomLeft), ToScreen(corners.TopLeft), ToScreen(corners.TopRight));
        return new(bottomLeft.X, Display.PixelHeight - topLeft.Y, topRight.X - bottomLeft.X, topRight.Y - bottomLeft.Y);

        Vector2 ToScreen(Vector3 corner)
        {
            var point = camera.WorldToScreen(corner).AsVector2();
            return cutDecimals ? Vector2.Truncate(point) : point;
        }
    }

    public override string GetName() => Name;

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var page = new Plate(Moulds.OutlinedCard, "Web page")
        {
            Size = new(885, 1100), Content = [new Column(60) { Content = [MessageLayout.Prize("icons/mail"), MessageLayout.Message(Text.Of("INBOX_EMPTY"))] }],
        };
        var popUp = new QiroInboxPopup(page);
        return MessageLayout.Build(popUp, Name, Text.Of("INBOX_TITLE"), popUp.OnCloseButtonDown, page);
    }
}
