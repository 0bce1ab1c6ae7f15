namespace Oravine.Engine.Interface.Kit;

/// <summary>A card that shows how near a prize is: a caption over a bar, and the prize at the bar's end.</summary>
public sealed class RewardPanel : Plate
{
    /// <param name="prize">Stands on the card's right end, at its own size.</param>
    public RewardPanel(Text.Text title, Element prize) : base(Moulds.OutlinedCard, "Reward panel")
    {
        Size = new(850, 208);
        var room = prize.Size.X - 24;
        Title = new(title, "Title") { Inset = new(36, room, 20, 118), Style = Lettering.Heavy(50), Color = Palette.Caption };
        Bar = new() { Inset = new(36, room - 36, 96, 42) };
        (prize.Anchor, prize.Offset) = (Side.Right, new(12 - prize.Size.X / 2, 14));
        Content = [Title, Bar, prize];
    }

    public Label Title { get; }

    public ProgressBar Bar { get; }
}
