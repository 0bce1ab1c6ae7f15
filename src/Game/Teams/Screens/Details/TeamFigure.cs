namespace Oravine.Game.Teams.Screens.Details;

/// <summary>One figure of a team with its name.</summary>
internal sealed class TeamFigure : Plate
{
    private static readonly Mould Card = Moulds.Card with { Radius = 40, Lip = 10 };

    public TeamFigure(string icon, Text caption) : base(Card, "Figure")
    {
        (Size, MinSize) = (new(250, 170), new(250, 170));
        Icon = new(icon, "Icon") { Anchor = Side.Top, Offset = new(0, 4), Size = new(84), KeepShape = true, Shadow = 4 };
        Content =
        [
            Icon, Value,
            new Label(caption) { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Size = new(-24, 40), Offset = new(0, 36), Style = Lettering.Heavy(30), Color = Palette.Lilac },
        ];
    }

    public Picture Icon { get; }

    public Label Value { get; } = new(name: "Value") { AnchorMin = Side.Left, AnchorMax = Side.Right, Size = new(-24, 60), Offset = new(0, 6), Style = Lettering.Heavy(48), Color = Palette.Plum };
}
