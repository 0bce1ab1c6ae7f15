using Oravine.Game.Base.Common;

namespace Oravine.Game.Interface.Screens.Bubbles;

public enum BubbleChestDisplayKind
{
    None = 0,
    BubbleChestDisplayer = 1,
    ChestToolTip = 2,
}

/// <summary>A bubble with a chest's contents: the gifts, where it hangs, and which of its sides points at the chest (-1, 0 or 1 each way).</summary>
public sealed record BubbleChestDisplayerInfo(
    List<GiftData> giftList, Vector2 anchoredPosition, SceneObject transform, Vector2 bubbleAnchor, BubbleChestDisplayKind bubbleChestDisplayKind)
{
    /// <summary>The same gifts at the same chest: position and look don't count.</summary>
    public bool Equals(BubbleChestDisplayerInfo? other) =>
        other is not null && (giftList, transform, bubbleAnchor) == (other.giftList, other.transform, other.bubbleAnchor);

    public override int GetHashCode() => HashCode.Combine(giftList, transform, bubbleAnchor);
}
