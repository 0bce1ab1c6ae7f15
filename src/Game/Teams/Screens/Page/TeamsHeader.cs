namespace Oravine.Game.Teams.Screens.Page;

/// <summary>Opens each part of the teams' page: the tree house, and below it a band with a team's badge and a title.</summary>
internal sealed class TeamsHeader : Element
{
    /// <summary>With the band.</summary>
    public const float Height = 506;

    private const float SceneryHeight = 340;
    private const float BandHeight = Height - SceneryHeight;
    private const float BesideBadge = 290;

    private static readonly Mould Band = new(Color.Hex("#7A66C6"), Color.Hex("#5B479F"))
    {
        Lip = 16, LipColor = Color.Hex("#43317F"), Drop = 8, Blur = 10, DropColor = Palette.Deep.WithAlpha(0.3f),
    };

    private readonly Element? _rightSide;
    private readonly Picture _badge = new("icons/team", "Badge") { KeepShape = true, Shadow = 10 };

    /// <param name="rightSide">A button on the band.</param>
    public TeamsHeader(Text title, Element? rightSide = null) : base("Header")
    {
        (AnchorMin, AnchorMax, Pivot, Size) = (Side.TopLeft, Side.TopRight, Side.Top, new(0, Height));
        _rightSide = rightSide;
        Title = new(title, "Title") { Inset = new(60, 60, 0, 16), Style = Lettering.Edged(74) with { Align = TextAlign.Left, Wrap = true, MinSize = 40 }, RichText = false };
        var band = new Plate(Band, "Band") { AnchorMin = Side.BottomLeft, AnchorMax = Side.BottomRight, Pivot = Side.Bottom, Size = new(0, BandHeight), Content = [Title] };
        if (rightSide != null)
            band.Add(rightSide.At(Side.Right, -32, 8));
        Content = [band, new SceneryHeader("headers/team", SceneryHeight), _badge];
        ShowBadge(null);
        ShowButton(true);
    }

    public Label Title { get; }

    /// <summary>Where it is hidden, the title has its place.</summary>
    public void ShowButton(bool isShown)
    {
        _rightSide?.Active = isShown;
        Title.Inset = Title.Inset with { Right = _rightSide is { Active: true } button ? button.Size.X + 60 : 60 };
    }

    /// <summary>None leaves the whole band to the title.</summary>
    public void ShowBadge(Sprite? badge)
    {
        (_badge.Sprite, _badge.Active) = (badge, badge != null);
        (_badge.Anchor, _badge.Offset, _badge.Size) = (Side.BottomLeft, new(158, 152), new(236, 268));
        Title.Inset = Title.Inset with { Left = badge == null ? 60 : BesideBadge };
    }
}
