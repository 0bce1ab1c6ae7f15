/*
 * Shows the basic controls of the kit on a single page, in their normal, pressed, chosen and
 * disabled looks. Kit stacks a panel, a row of tiles, a row of counters and the tab bar, and takes
 * its content from the methods below it. Held and Off change a button they are given and hand the
 * same one back, so they can be used in the middle of a content list. The states are set directly
 * on the controls, without any input.
 */
namespace Oravine.Tools.Gallery;

/// <summary>All parts of the interface kit, each in its states.</summary>
internal static class KitScenes
{
    /// <summary>
    /// The order counts: Kit passes the number 2 along with this array, and the entry at index 2 is
    /// Home.
    /// </summary>
    private static readonly Tab[] Tabs =
    [
        new("icons/shop", "Store"), new("icons/album", "Album"), new("icons/home", "Home"), new("icons/calendar", "Events"), new("icons/team", "Team"),
    ];

    [Template("kit")]
    private static SceneObject Kit() => new Slot("Kit")
    {
        Inset = default,
        Content =
        [
            new Valley(),
            new Panel("The kit", () => { }) { Size = new(1010, 1440), Dock = Side.Top, Offset = new(0, -120), Content = [OnPanel()] },
            new Column(48) { Dock = Side.Bottom, Offset = new(0, 356), Content = [Tiles(), Counters()] },
            new TabBar(Tabs, 2),
        ],
    };

    /// <summary>
    /// The bars take their fill and their text separately, so the two must be kept in step by hand:
    /// 7 of 10 is 0.7, and 1 of 50 is 0.02, which shows a bar that is almost empty.
    /// </summary>
    private static Column OnPanel() => new(38)
    {
        Dock = Side.Top, Offset = new(0, -150),
        Content =
        [
            Buttons(new BigButton("Play"), Held(new BigButton("Pressed"))),
            Buttons(new BigButton("Delete", tone: Tone.Red), new BigButton("900", tone: Tone.Yellow, icon: "icons/coin")),
            Buttons(new BigButton("Invite", tone: Tone.Violet), new BigButton("Locked") { Interactable = false }),
            new Row(26)
            {
                Content =
                [
                    new SmallButton("Later") { Size = new(250, 128) }, new SmallButton("Claim", tone: Tone.Green) { Size = new(250, 128) },
                    SmallButton.WithIcon("icons/gear"), SmallButton.WithIcon("icons/plus", tone: Tone.Green),
                    SmallButton.WithIcon("icons/back").Off(),
                ],
            },
            new Row(36)
            {
                Content =
                [
                    new Switch(isOn: true), new Switch(), new Badge("1"), new Badge("12", Palette.Violet), new Badge("New"),
                    Badge.WithIcon("icons/check", Palette.Green),
                ],
            },
            new Row(36) { Content = [new InputField("Your name") { Size = new(410, 112) }, new InputField(text: "Oravine") { Size = new(410, 112) }] },
            new Row(36) { Content = [new ProgressBar(0.7f, "7 / 10") { Size = new(410, 88) }, new ProgressBar(0.02f, "1 / 50") { Size = new(410, 88) }] },
        ],
    };

    /// <summary>
    /// Each tile brings another mix of caption, badge and state, and the last one also sets its own
    /// size, to show the tile away from its default shape.
    /// </summary>
    private static Row Tiles() => new(40)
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
        Content = [new Pill("icons/heart", "Full"), new Pill("icons/coin", "1,250", () => { }) { Size = new(280, 80) }],
    };

    /// <summary>
    /// Overwrites the size of both buttons, so that the pairs line up from row to row. A size set
    /// by the caller is lost.
    /// </summary>
    private static Row Buttons(BigButton a, BigButton b)
    {
        a.Size = b.Size = new(410, 184);
        return new(36) { Content = [a, b] };
    }

    /// <summary>
    /// Imitates a press by giving the button the scale it has while pressed. No press takes place,
    /// so nothing else about the button changes.
    /// </summary>
    private static BigButton Held(BigButton button)
    {
        button.Scale = new Vector3(button.PressedScale);
        return button;
    }

    /// <summary>
    /// Exists because an object initializer can only follow new, and the button made by
    /// SmallButton.WithIcon comes from a method call.
    /// </summary>
    private static Button Off(this Button button)
    {
        button.Interactable = false;
        return button;
    }
}
