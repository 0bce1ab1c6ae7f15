using Oravine.Game.Base.Localization;
using Oravine.Game.Teams.CardAlbums;

namespace Oravine.Game.Teams.Screens.Cards;

/// <summary>A set of the album with those of its cards that may be asked for.</summary>
public sealed class TeamsCardSetView : Column
{
    private const int CardsInRow = 3;
    private const float HeaderHeight = 92;

    // For each style: header, its lower part, the outline of the name, and the ground of the count.
    private static readonly (string Header, string HeaderFill, string NameOutline, string CounterFill)[] Palette =
    [
        ("#049DB4", "#0DACBF", "#003A43", "#065B69"),
        ("#B925A3", "#C32CB1", "#600152", "#7F028D"),
        ("#E27000", "#E68101", "#512900", "#804000"),
        ("#D4382B", "#DA4031", "#4E120E", "#7C2018"),
        ("#375BD2", "#3E68D9", "#12204D", "#20347A"),
        ("#1BA588", "#1DB49B", "#063D32", "#0A5F4E"),
        ("#5B2AD9", "#6830DE", "#1F0D50", "#34187E"),
        ("#4D9F15", "#58AC18", "#1B3B07", "#2D5D0C"),
        ("#891DBB", "#9B21C5", "#320845", "#50106D"),
    ];

    /// <param name="cards">The cards that are shown.</param>
    /// <param name="select">Called with the card that was tapped.</param>
    public TeamsCardSetView(SetViewData set, IEnumerable<CardViewData> cards, Action<CardViewData> select) : base(26, $"Set {set.SetId}")
    {
        var style = Palette[((set.Position - 1) % Palette.Length + Palette.Length) % Palette.Length];
        var name = new Label(LocalizationUtil.GetTranslationOrDefault(set.LocalizationKey, set.SetId), "Set name")
        {
            Inset = new(40, 200, 0, 8), Style = Lettering.On(Color.Hex(style.NameOutline), 50) with { Align = TextAlign.Left },
        };
        var counter = new Plate(new(Color.Hex(style.CounterFill)) { Radius = 100 }, "Counter")
        {
            Dock = Side.Right, Offset = new(-22, 4), Size = new(150, 60),
            Content = [new Label($"{set.CollectedCards.Value}/{set.CardsData.Count}", "Collected") { Inset = new(12, 12, 0, 2), Style = Lettering.Heavy(40) }],
        };
        var header = new Plate(new(Color.Hex(style.HeaderFill), Color.Hex(style.Header)) { Radius = 34, Lip = 10, LipColor = Color.Hex(style.CounterFill), Light = 5 }, "Header")
        {
            Size = new(860, HeaderHeight), Content = [name, counter],
        };
        Cells = [.. cards.Select(card => new TeamsCardPickerCellView(card, set.SetColor, () => select(card)))];
        Content = [header, .. Cells.Chunk(CardsInRow).Select(row => (SceneItem)new Row(22, "Cards") { Content = [.. row] })];
    }

    public IReadOnlyList<TeamsCardPickerCellView> Cells { get; }
}
