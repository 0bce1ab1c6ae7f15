/*
 * Shows a panel of player avatars, first two large ones and then five rows as in a ranking.
 * Avatars first dresses the local player, because that data is shared state outside the scene, and
 * then builds the views. Player lays out one row and takes its picture from Avatar, which the
 * large samples use directly. DressPlayer is also open to other scenes that need a named player.
 */
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Profile;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Tools.Gallery;

/// <summary>Players as others see them: pictures, frames, badges and names.</summary>
internal static class AvatarScenes
{
    [Template("common/avatars")]
    private static SceneObject Avatars()
    {
        DressPlayer();
        return new Slot("Avatars")
        {
            Inset = default,
            Content =
            [
                new Valley(),
                new Panel("Players")
                {
                    Size = new(1010, 1620),
                    Content =
                    [
                        new Column(32)
                        {
                            // The rows cover the special cases of a name and a frame: an
                            // ampersand, markup tags, a long name for the local player, and a
                            // frame id that is meant to be unknown.
                            Dock = Side.Top, Offset = new(0, -200),
                            Content =
                            [
                                new Row(60) { Content = [Avatar(300, 4, 2, "avatar.badge.crown"), Avatar(300, 7, 1, "avatar.badge.star")] },
                                Player(1, "Marlow", 0, 0, null), Player(2, "Pip & Co", 3, 1, "avatar.badge.star"),
                                Player(3, "<b>Tess</b>", 9, 2, "avatar.badge.flame"), Player(4, "The player of this game", 5, 0, null, isLocal: true),
                                Player(5, "An unknown frame", 11, 0, null, frame: "avatar.frame.lost"),
                            ],
                        },
                    ],
                },
            ],
        };
    }

    private static Plate Player(int place, string name, int icon, int frameIndex, string? badge, bool isLocal = false, string? frame = null)
    {
        // The label is made before the plate because PlayerNameStyle works on an existing label,
        // after its own colour and style are set.
        var text = new Label(name) { Dock = Side.Left, Offset = new(290, 6), Size = new(530, 80), Color = Palette.Plum, Style = Lettering.OneLine(52) with { Align = TextAlign.Left } };
        new PlayerNameStyle().Apply(text, isLocal, frameIndex);
        return new(new(Engine.Graphics.Color.White, isLocal ? Palette.Cream : Palette.Mist) { Radius = 52, LipColor = Palette.Haze, Lip = 12 })
        {
            // The parts stand side by side without overlap: the place ends at 26 + 80 = 106, the
            // avatar runs from 120 to 252, and the name from 290 to 820, inside the width of 860.
            Size = new(860, 172),
            Content =
            [
                new Label($"{place}") { Dock = Side.Left, Offset = new(26, 6), Size = new(80, 80), Style = Lettering.OneLine(60, FontWeight.Black), Color = Palette.Violet },
                Avatar(132, icon, frameIndex, badge, isLocal, frame).At(Side.Left, 120, 6), text,
            ],
        };
    }

    private static Slot Avatar(float size, int icon, int frameIndex, string? badge, bool isLocal = false, string? frame = null)
    {
        // Make hands back two things: the slot to be placed in a layout and, through the out
        // parameter, the view inside it that must be filled.
        var avatar = ProfileAvatarView.Make(size, out var view);
        view.ShowAvatar(new ResourceAsset($"avatars/{icon}"), frameIndex, isLocal, badge, null, frame);
        return avatar;
    }

    /// <summary>Gives the player of this game a name and something to wear.</summary>
    internal static void DressPlayer(string name = "Marlow")
    {
        // Writes to the one shared model, so the values stay after the scene that set them.
        var player = LiveEventCredentialsData.Instance.model;
        (player.entered, player.name, player.iconId, player.frameIndex) = (true, name, 5, 2);
        // Replaces the whole cosmetics object, so anything chosen in it before is dropped.
        player.cosmetics = new() { selectedAvatarBadgeId = "avatar.badge.star" };
    }
}
