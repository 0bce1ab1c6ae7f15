namespace Oravine.Tools.Gallery;

/// <summary>The lobby as the kit draws it, to stand behind pop-ups.</summary>
internal static class ScreenScenes
{
    [Template("screens/lobby")]
    private static SceneObject Lobby() => new Slot("Lobby")
    {
        Inset = default,
        Content =
        [
            new Valley(),

            Step("15", 18, 855, 138, 126), Step("14", 50, 1130, 150, 136), Step("13", -26, 1402, 162, 148),
            new Plate(new(Tone.Red) { Radius = 72, Lip = 24, Rim = 14, Drop = 10 }, "Now")
            {
                Anchor = Side.Bottom, Offset = new(150, 779), Size = new(234, 194),
                Content = [new Label("12") { Inset = new(0, 0, 0, 24), Style = Lettering.OneLine(104, Engine.Text.FontWeight.Black) }],
            },

            new Plate(new(Palette.Yellow) { Radius = 26, Rim = 8, Drop = 10 }, "Me")
            {
                Dock = Side.TopLeft, Offset = new(52, -90), Size = new(104), Content = [new Picture("avatars/0") { Inset = new(6) }],
            },
            new Pill("icons/heart", "Full") { Dock = Side.TopLeft, Offset = new(200, -104) },
            new Pill("icons/coin", "1,250", () => { }) { Dock = Side.TopLeft, Offset = new(530, -104), Size = new(280, 80) },
            SmallButton.WithIcon("icons/gear").At(Side.TopRight, -44, -92),

            new Tile("icons/cup") { Dock = Side.TopLeft, Offset = new(44, -300), Caption = "2d 4h", Badge = new("1") },
            new Tile("icons/album") { Dock = Side.TopLeft, Offset = new(44, -524), Caption = "5d 1h" },
            new Tile("icons/joker") { Dock = Side.TopLeft, Offset = new(44, -748), Caption = "18:20" },
            new Tile("icons/shop") { Dock = Side.TopRight, Offset = new(-44, -300), Caption = "Sale" },
            new Tile("icons/calendar") { Dock = Side.TopRight, Offset = new(-44, -524), Caption = "Puzzle", Badge = new("1") },

            new BigButton("Level 12") { Dock = Side.Bottom, Offset = new(0, 337) },
            new TabBar([new("icons/shop", "Store"), new("icons/album", "Album"), new("icons/home", "Home"), new("icons/calendar", "Events"), new("icons/team", "Team")], 2),
        ],
    };

    private static Plate Step(string number, float x, float y, float width, float height) =>
        new(new(Palette.Paper, Palette.Mist) { LipColor = Engine.Graphics.Color.Hex("#B3A2E6"), Radius = 48, Lip = 14, Drop = 12 }, number)
        {
            Anchor = Side.Bottom, Offset = new(x, Display.Height - y), Size = new(width, height),
            Content = [new Label(number) { Inset = new(0, 0, 0, 14), Style = Lettering.OneLine(height / 2.2f, Engine.Text.FontWeight.Black), Color = Palette.Violet }],
        };
}
