using System.Numerics;
using Oravine.Engine.Graphics;
using Oravine.Engine.Interface;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Scenes;

namespace Oravine.Tools.Gallery;

/// <summary>All parts of the interface kit, each in its states.</summary>
internal static class KitScenes
{
    [Template("kit")]
    private static SceneObject Kit() => new Slot("Kit")
    {
        Inset = default,
        Content =
        [
            Scenery.Stretched("backgrounds/lobby-sky"),
            new Panel("Panel", () => { }) { Size = new(1000, 1290), Dock = Side.Top, Offset = new(0, -130), Content = [PanelParts()] },
            new Column(44)
            {
                Dock = Side.Bottom, Offset = new(0, 330),
                Content = [Tiles(), Counters(), Bars()],
            },
            new TabBar([new("icons/shop", "Store"), new("icons/album", "Album"), new("icons/home", "Home"), new("icons/calendar", "Events"), new("icons/team", "Team")], 2),
        ],
    };

    private static Column PanelParts() => new(34)
    {
        Dock = Side.Top, Offset = new(0, -150),
        Content =
        [
            new Label("Every part in each state") { Style = Lettering.Title, Color = Palette.Plum },
            Pair(new BigButton("Play"), Held(new BigButton("Pressed"))),
            Pair(new BigButton("Delete", tone: Tone.Red), new BigButton("900", tone: Tone.Yellow, icon: "icons/coin")),
            Pair(new BigButton("Invite", tone: Tone.Violet), new BigButton("Locked") { Interactable = false }),
            new Row(28)
            {
                Content =
                [
                    new SmallButton("Later"), new SmallButton("Claim", tone: Tone.Green), SmallButton.WithIcon("icons/gear"),
                    SmallButton.WithIcon("icons/plus", tone: Tone.Green), new SmallButton("Sold", tone: Tone.Yellow) { Interactable = false, Size = new(230, 128) },
                ],
            },
            new Row(40)
            {
                Content =
                [
                    new Switch(isOn: true), new Switch(), new Badge("1"), new Badge("12", Palette.Violet), new Badge("New"),
                    Badge.WithIcon("icons/check", Palette.Green),
                ],
            },
        ],
    };

    private static Row Tiles() => new(36)
    {
        Content =
        [
            new Tile("icons/cup") { Caption = "2d 4h", Badge = new("1") },
            new Tile("icons/bomb") { IsChosen = true, Badge = Badge.WithIcon("icons/check", Palette.Green) },
            new Tile("icons/joker") { Badge = new("3", Palette.Violet) },
            new Tile("icons/lock") { Interactable = false, Caption = "Level 18" },
            new Tile("icons/claw") { Size = new(216, 184), Badge = new("2") },
        ],
    };

    private static Row Counters() => new(90)
    {
        Content = [new Pill("icons/heart", "Full"), new Pill("icons/coin", "1,250", () => { })],
    };

    private static Row Bars() => new(40)
    {
        Content = [new ProgressBar(0.7f, "7 / 10") { Size = new(480, 88) }, new ProgressBar(0.02f, "1 / 50") { Size = new(480, 88) }],
    };

    private static Row Pair(BigButton a, BigButton b) => new(30)
    {
        Content = [a, b],
        Scale = new(0.66f),
        PreferredSize = new(-1, 150),
    };

    private static BigButton Held(BigButton button)
    {
        button.Scale = new Vector3(button.PressedScale);
        return button;
    }
}
