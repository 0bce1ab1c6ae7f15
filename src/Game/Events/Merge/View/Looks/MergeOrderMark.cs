namespace Oravine.Game.Events.Merge.View.Looks;

/// <summary>Shows on the line below an order how it stands: a tick when it is filled, gold when it is the next, and else a pale dot.</summary>
internal sealed class MergeOrderMark : Component, ILateUpdate
{
    private static readonly Mould Pale = Dot(Palette.Violet);
    private static readonly Mould Golden = Dot(Palette.Yellow);
    private static readonly Mould NextCard = Moulds.Card with { Radius = 34, Lip = 12, Outline = 9, OutlineColor = Palette.Yellow, Blur = 14, DropColor = Palette.Yellow.WithAlpha(0.6f) };

    private readonly Plate _card;
    private readonly Mould _later;
    private readonly Plate _dot = new(Pale, "Dot") { Anchor = Side.Bottom, Offset = new(0, -24), Size = new(34) };
    private readonly Badge _tick = Badge.WithIcon("icons/check", Palette.Green);

    public MergeOrderMark(Plate card, Mould later)
    {
        (_card, _later) = (card, later);
        (_tick.Anchor, _tick.Offset, _tick.Active) = (Side.Bottom, new(0, -24), false);
        Parts = new Slot("Mark") { Inset = default, Content = [_dot, _tick] };
    }

    public Element Parts { get; }

    public bool IsFilled { get; set; }

    // Orders are filled one after the other.
    private bool IsNext => !IsFilled && (Owner.SiblingIndex == 0 || Owner.Parent!.Children[Owner.SiblingIndex - 1].Get<MergeOrderMark>() is not { IsFilled: false });

    public void LateUpdate()
    {
        var isNext = IsNext;
        (_tick.Active, _dot.Active, _dot.Mould) = (IsFilled, !IsFilled, isNext ? Golden : Pale);
        if (!IsFilled)
            _card.Mould = isNext ? NextCard : _later;
    }

    private static Mould Dot(Color color) => new(color) { Radius = 100, Rim = 5, RimColor = Palette.Mist };
}
