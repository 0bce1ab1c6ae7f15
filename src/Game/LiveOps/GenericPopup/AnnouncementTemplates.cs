/*
 * Builds the scenes of announcements in code: a pop-up, a variant of it for avatars, and the lobby
 * icon. The variant calls Popup and extends the result, so a change to the shared layout reaches
 * both. Texts set here are defaults beside which a DynamicTextComponent carries the key of the
 * event's own text.
 */
using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.LiveOps.GenericPopup;

/// <summary>
/// What the looks in an announcement's bundle build on. They put their pictures into "Scenery" and "Icon"; the event's
/// "uiKeys" choose the texts "title", "message", "button" and "link".
/// </summary>
internal static class AnnouncementTemplates
{
    [Template("Events/Announcement")]
    private static SceneObject Popup()
    {
        var timeLeft = Pill.Timer();
        // The view and the pill share this one timer component: the view holds it, and it is added
        // to the pill below so that it writes to the pill's label.
        var view = new GenericPopupView { Timer = new(timeLeft.Label, TimeFormatterKind.LegacyDurationFormatter) };
        timeLeft.Name = "Time left";
        timeLeft.Add(view.Timer);

        var message = MessageLayout.Message(Text.Of("NEWS_TEXT"));
        var done = new BigButton(Text.Of("NEWS_BUTTON")) { Name = "Got it" };
        var link = new SmallButton(Text.Of("NEWS_LINK"), tone: Tone.Blue, icon: "icons/globe") { Name = "Link", Size = new(600, 128) };
        message.Add(new DynamicTextComponent("message"));
        done.Add(new CtaButtonView(done));
        done.Label.Add(new DynamicTextComponent("button"));
        link.Add(new LookLink(link));
        link.Label.Add(new DynamicTextComponent("link"));

        var root = MessageLayout.BuildWithScenery(
            view, "Announcement", Text.Of("NEWS_TITLE"), view.OnCloseButtonClicked, "headers/valley", [timeLeft, message, link, done]);
        root.GetBelow<Headline>()!.Label.Add(new DynamicTextComponent("title"));
        // Added last, when the text components for message, button, link and title are already in
        // the tree.
        root.Add(new DynamicTextComponentController());
        return root;
    }

    /// <summary>For new faces and frames: its button leads on to the profile's editor.</summary>
    [Template("Events/NewAvatarsAnnouncement")]
    private static SceneObject NewAvatars()
    {
        var (root, chooser) = (Popup(), new AvatarSelectionPopupComponent());
        // Adds to the handler that CtaButtonView attaches in Activate and doesn't replace it, so
        // one click both reaches the chooser and closes the pop-up. The lookup needs the BigButton
        // that Popup builds.
        root.GetBelow<BigButton>()!.Clicked += chooser.OnChooseNowButtonDown;
        root.Add(chooser);
        return root;
    }

    [Template("Events/AnnouncementIcon")]
    private static SceneObject Icon()
    {
        // The tile's icon must be called "Icon", the name under which a bundle's look supplies its
        // picture.
        var tile = IconTile.Make("icons/mail", new IconView(), hasTimer: true);
        (tile.Name, tile.Icon.Name) = ("Announcement icon", "Icon");
        return tile;
    }
}
