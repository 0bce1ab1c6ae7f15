namespace Oravine.Tools.Boards.Solving;

/// <summary>What a player makes much of. Different tastes win different boards.</summary>
/// <param name="Emptied">For a shooter that comes back empty, that is, not at all.</param>
/// <param name="Slot">Against filling the holder, more with every place less.</param>
/// <param name="Outlook">For cells that the next shooters can then hit.</param>
/// <param name="Patience">How much a shooter must promise while others still ride.</param>
/// <param name="Whim">How far chance decides.</param>
internal sealed record Taste(double Emptied, double Slot, double Outlook, double Patience, double Whim)
{
    public static readonly Taste Default = new(8, 8, 0.15, 3, 0);

    public static Taste Any(Random random) => new(
        random.NextDouble() * 20,
        random.NextDouble() * 20,
        random.NextDouble() * 0.6,
        random.NextDouble() * 10,
        random.NextDouble() * 6);
}
