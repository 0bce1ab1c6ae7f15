namespace Oravine.Engine.Interface.Kit;

/// <summary>Violet rays in a golden frame, for the one thing that a pop-up is about.</summary>
public sealed class PrizeShowcase : Plate
{
    public PrizeShowcase(float height = 560) : base(Moulds.GoldFrame, "Showcase")
    {
        Size = MinSize = new(820, height);
        var rise = height / 560;
        Content =
        [
            new Plate(Moulds.VioletRays) { Inset = new(18, 18, 18, 34) },
            Marks.Sparkle(-280, 160 * rise, 84), Marks.Sparkle(290, 110 * rise, 60), Marks.Sparkle(250, -140 * rise, 72), Marks.Sparkle(-260, -120 * rise, 48),
        ];
    }
}
