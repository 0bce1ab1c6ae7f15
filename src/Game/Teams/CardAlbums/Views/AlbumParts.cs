namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>Parts that several of the album's views are made of.</summary>
internal static class AlbumParts
{
    public static void ShowCount(this ProgressBar bar, int collected, int total) => (bar.Value, bar.Text) = ((float)collected / total, $"{collected}/{total}");

    /// <summary>Violet rays in a golden frame, for a prize.</summary>
    public static Plate PrizeFrame(Vector2 size, params ReadOnlySpan<SceneItem> content) => new(Moulds.GoldFrame, "Prize")
    {
        Size = size, MinSize = size, Content = [new Plate(Moulds.VioletRays with { Radius = 38 }) { Inset = new(16, 16, 16, 30), Content = content }],
    };

    /// <summary>Room for a card at a multiple of its size.</summary>
    public static Slot CardPlace(float scale, out Slot holder)
    {
        holder = new("Card holder") { Scale = new(scale) };
        return new("Card place") { Size = CardView.Size * scale, MinSize = CardView.Size * scale, Content = [holder] };
    }

    /// <summary>Three cards in a fan.</summary>
    public static Slot Fan() => new("Fan")
    {
        Size = new(760, 400), MinSize = new(760, 400),
        Content = [FannedCard("cards/ducks", -230, -20, 14), FannedCard("cards/windmill", 230, -20, -14), FannedCard("cards/balloon", 0, 20, 0)],
    };

    public static Plate FannedCard(string art, float x, float y, float degrees) => new(Moulds.OutlinedCard with { Radius = 32, Lip = 12 }, "Sample")
    {
        Size = new(285, 340), Offset = new(x, y), EulerAngles = new(0, 0, degrees), Content = [new Picture(art) { Size = new(240, 280), Offset = new(0, 6) }],
    };
}
