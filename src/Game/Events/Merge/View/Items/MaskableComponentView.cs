namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Decides whether an item ends at the edges of a tall board's window, or may be carried across them.</summary>
public sealed class MaskableComponentView : ComponentView
{
    private IReadOnlyList<Element>? _graphics;

    public override void Reset() => SetMaskable(false);

    public void SetMaskable(bool isMaskable)
    {
        foreach (var graphic in _graphics ??= Owner.GetAllBelow<Element>(inactive: true))
            graphic.IsClipped = isMaskable;
    }
}
