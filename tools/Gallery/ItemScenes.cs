/*
 * Builds one tall panel that lays the small content tables out as pictures, for checking by eye
 * that their entries lead to art and text. Items is the template, and the helpers below it turn
 * table entries into rows. Gifts and Plants look up sprite names and hand them to Pictures, while
 * OpenBox and Colors put their own pieces together. Nothing is played here: the data comes
 * straight from the static containers.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Items;

namespace Oravine.Tools.Gallery;

/// <summary>What the tables of small content hold: gifts, plants, gift boxes, colours and the quote of the day.</summary>
internal static class ItemScenes
{
    /// <summary>
    /// The quote is drawn at random, so the last label can differ from one rendering to the next.
    /// It is the only part of the page that varies in this way.
    /// </summary>
    [Template("items")]
    private static SceneObject Items() => new Slot("Items")
    {
        Inset = default,
        Content =
        [
            new Valley(),
            new Panel("Items")
            {
                Size = new(1010, 2100), Offset = new(0, -40),
                Content =
                [
                    new Column(36)
                    {
                        Dock = Side.Top, Offset = new(0, -150),
                        Content =
                        [
                            Title("Gifts"), Gifts(0, 8), Gifts(8, 8),
                            Title("Plants of the year"), Plants(1), Plants(6), Plants(9),
                            Title("Gift boxes"), new Row(40) { Content = [.. GiftBoxColorsContainer.DefaultGiftBoxContainer.GiftBoxPartses.Select(box => (SceneItem)OpenBox(box))] },
                            Title("Colours have names"), Colors(),
                            Title("The quote of the day"),
                            new Label(Text.Of(InsprationalQuotesContainer.Default.GetRandomQuote().GetLocalizationId()))
                                { Style = Lettering.Body, Color = Palette.Violet, Content = [new Game.Interface.Widgets.LayoutMaximum { MaxWidth = 800 }] },
                        ],
                    },
                ],
            },
        ],
    };

    private static Label Title(string text) => new(text) { Style = Lettering.Plain(44), Color = Palette.Plum };

    /// <summary>
    /// Shows a slice of one list of 16 gifts, so that they fit on two rows: Gifts(0, 8) runs from
    /// the coin to the gift box, and Gifts(8, 8) from the multiplier to the last prebooster. A gift
    /// added at the end needs a larger count or another call in Items, or it stays out of sight.
    /// </summary>
    private static Row Gifts(int first, int count)
    {
        GiftData[] gifts =
        [
            new(1, 0, GiftType.Coin), new(1, 0, GiftType.Life), new(1, 0, GiftType.LimitlessLife), new(1, 0, GiftType.Booster), new(1, 1, GiftType.Booster),
            new(1, 2, GiftType.Booster), new(1, 3, GiftType.Booster), new(1, 0, GiftType.GiftBox), new(1, 0, GiftType.MultiplierBy2), new(1, 0, GiftType.LimitedBooster),
            new(1, 1, GiftType.LimitedBooster), new(1, 2, GiftType.LimitedBooster), new(1, 3, GiftType.LimitedBooster), new(1, 1, GiftType.NewPrebooster),
            new(1, 2, GiftType.NewPrebooster), new(1, 3, GiftType.NewPrebooster),
        ];
        // A gift for which the lookup gives null fails here with an exception, once Pictures reads
        // the sequence.
        return Pictures(gifts.Skip(first).Take(count).Select(gift => SimpleGiftDataViewerData.GetGSimpleGiftDataViewerDataWithGiftData(gift)!.GiftSprite), 92);
    }

    /// <summary>
    /// Takes the month from 1, while the list counts from 0, so Plants(1) reads Months[0]. The year
    /// is fixed, and a missing year or month entry fails rather than leaving the row empty.
    /// </summary>
    private static Row Plants(int month) => Pictures(PlantStagesContainer.GetPlantStagesContainer(PlantYearDataContainer.GetPlantYearDataContainer(2026)!.Months[month - 1])!.PlantStages, 150);

    /// <summary>
    /// Gives the pictures one square size, and is where the lazy sequences from Gifts and Plants
    /// are finally read. An empty sequence makes an empty row.
    /// </summary>
    private static Row Pictures(IEnumerable<string> art, float size) => new(20) { Content = [.. art.Select(name => (SceneItem)new Picture(name) { Size = new(size) })] };

    /// <summary>The lid is off, and something looks out.</summary>
    private static Slot OpenBox(GiftBoxParts box) => new()
    {
        Size = new(180, 230),
        Content =
        [
            new Picture(box.BackPartSprite) { Dock = Side.Bottom, Size = new(180) }, new Picture("icons/coin") { Size = new(90), Offset = new(0, -10) },
            new Picture(box.BottomPartSprite) { Dock = Side.Bottom, Size = new(180) },
            new Picture(box.TopPartSprite) { Dock = Side.Bottom, Size = new(180), Offset = new(12, 66), EulerAngles = new(0, 0, -12) },
        ],
    };

    /// <summary>
    /// Takes each caption the long way, from colour to name to localization id to text, so a plate
    /// and its caption agree only if the lookup in ColorNames does.
    /// </summary>
    private static Row Colors() => new(24)
    {
        Content = [.. new[] { Palette.Red, Palette.Orange, Palette.Green, Palette.Blue, Palette.Purple, Palette.Pink }.Select(color => (SceneItem)new Column(10)
        {
            Content =
            [
                new Plate(new(color) { Radius = 30 }) { Size = new(110, 70) },
                new Label(Text.Of(ColorNames.ColorToLocalizationId(ColorNames.ColorToName(color)))) { Style = Lettering.Caption, Color = Palette.Plum },
            ],
        })],
    };
}
