/*
 * Builds a rules panel from a title, a closing action and rows of picture and text, with one card
 * for each row.
 */
namespace Oravine.Game.Events.MiniGames;

/// <summary>A sheet that explains a game: a picture and a line for each thing to know.</summary>
public static class MiniGameRules
{
    /// <summary>
    /// Sets both the cards' height and the panel's, so the two change together.
    /// </summary>
    private const float RowHeight = 250;

    public static Panel Make(Text title, Action onClose, params (string Art, string Text)[] rows)
    {
        var list = new Column(24, "Rules") { Offset = new(0, -40) };
        foreach (var (art, text) in rows)
        {
            list.Add(new Plate(Moulds.Card, "Rule")
            {
                Size = new(860, RowHeight), MinSize = new(860, RowHeight),
                Content =
                [
                    new Picture(art, "Picture") { Size = new(190), KeepShape = true, Anchor = Side.Left, Offset = new(130, 0) },
                    new Label(Text.Of(text)) { Inset = new(260, 36, 30, 30), Style = Lettering.Body with { Align = TextAlign.Left, EvenLines = true, AutoSize = true, MinSize = 34 }, Color = Palette.Ink },
                ],
            });
        }

        // The 24 repeats the column's first argument; change both together. Three rows give 3 *
        // (250 + 24) + 190 = 1012.
        return new(title, onClose) { Size = new(965, rows.Length * (RowHeight + 24) + 190), Content = [list] };
    }
}
