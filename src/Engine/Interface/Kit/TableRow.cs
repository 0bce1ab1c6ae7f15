using Oravine.Engine.Graphics;
using Oravine.Engine.Text;

namespace Oravine.Engine.Interface.Kit;

/// <summary>One line of a ranking: place, face, name, prize and score. The first three are tinted, the player's own is green.</summary>
public sealed class TableRow : Plate
{
    private static readonly Mould Plain = Moulds.Card with { Radius = 42, Drop = 0, Blur = 0 };
    private static readonly Mould Own = new(Tone.Green) { Radius = 48, Lip = 14, Outline = 0, Rim = 7, Blur = 14, DropColor = Tone.Green.Top.WithAlpha(0.6f) };
    private static readonly Mould[] Podium = [Tinted("#FFF6CF", "#FFE699", "#E8B84A"), Tinted("#FAFBFF", "#E4E9FF", "#B0B4E6"), Tinted("#FFEDE0", "#FFD6B8", "#E3A173")];
    private static readonly TextStyle OthersName = Lettering.Heavy(48) with { Align = TextAlign.Left };
    private static readonly TextStyle OwnName = Lettering.On(Tone.Green, 52) with { Align = TextAlign.Left };

    private readonly Picture _medal = new(null, "Medal") { Anchor = Side.Left, Offset = new(78, 4), Size = new(136) };
    private readonly Plate _disc = new(new(Palette.Haze.WithAlpha(0.6f)) { Radius = 40 }, "Disc") { Anchor = Side.Left, Offset = new(78, 6), Size = new(80) };
    private readonly Label _rank = new(name: "Rank") { Anchor = Side.Left, Offset = new(78, 8), Size = new(76, 80) };

    /// <param name="scoreIcon">What is counted.</param>
    public TableRow(string scoreIcon = "icons/cup") : base(Plain, "Row")
    {
        Score = new(scoreIcon, "", height: 66) { Name = "Score", Dock = Side.Right, Offset = new(-26, 6), Size = new(190, 66) };
        Content = [_medal, _disc, _rank, Avatar, PlayerName, Prize, Score];
        Size = new(1030, 158);
    }

    /// <summary>Holds the player's picture.</summary>
    public Slot Avatar { get; } = new("Avatar") { Anchor = Side.Left, Offset = new(218, 6), Size = new(122) };

    /// <summary>Tags in it are not read: other people typed it.</summary>
    public Label PlayerName { get; } = new(name: "Name") { Inset = new(302, 392, 0, 12), RichText = false };

    /// <summary>Holds what the place wins.</summary>
    public Slot Prize { get; } = new("Prize") { Anchor = Side.Right, Offset = new(-320, 6), Size = new(128) };

    public Pill Score { get; }

    /// <summary>The drawings of the first three places; the place is added to the name.</summary>
    public string Medals { get; set; } = "icons/medal";

    /// <param name="rank">1 for the best, 0 for none.</param>
    public void Show(int rank, Text.Text name, Text.Text score, bool isOwn = false)
    {
        var hasMedal = rank >= 1 && rank <= Podium.Length;
        Mould = isOwn ? Own : hasMedal ? Podium[rank - 1] : Plain;
        Size = isOwn ? new(1066, 166) : new(1030, 158);
        (_medal.Active, _disc.Active, _rank.Active) = (hasMedal, !hasMedal && !isOwn, !hasMedal);
        _medal.Art = hasMedal ? $"{Medals}-{rank}" : null;
        _rank.Text = rank > 0 ? $"{rank}" : "-";
        (_rank.Style, _rank.Color) = isOwn ? (Lettering.On(Tone.Green, 60), Color.White) : (Lettering.Heavy(46), Palette.Violet);
        (PlayerName.Style, PlayerName.Color) = isOwn ? (OwnName, Color.White) : (OthersName, Palette.Plum);
        (PlayerName.Text, Score.Text) = (name, score);
    }

    private static Mould Tinted(string top, string bottom, string lip) => Plain with { Top = Color.Hex(top), Bottom = Color.Hex(bottom), LipColor = Color.Hex(lip) };
}
