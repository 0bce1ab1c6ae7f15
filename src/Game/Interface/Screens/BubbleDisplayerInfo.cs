using System.Numerics;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Interface.Screens;

public enum BubbleTextDisplayKind
{
    None = 0,
    TextBubbleDisplayer = 1,
    BoosterButtonToolTip = 2,
    PreBoosterButtonToolTip = 3,
}

/// <summary>A text bubble to show: its words, where it hangs, and on which side of its pointer the body lies (-1, 0 or 1 each way).</summary>
public readonly record struct BubbleDisplayerInfo(
    string text, Vector2 anchoredPosition, SceneObject transform, Vector2 bubbleAnchor, BubbleTextDisplayKind bubbleTextDisplayKind)
{
    /// <summary>The position may differ: a bubble that moved with its button is still the same bubble.</summary>
    public bool Equals(BubbleDisplayerInfo other) =>
        (text, transform, bubbleAnchor, bubbleTextDisplayKind) == (other.text, other.transform, other.bubbleAnchor, other.bubbleTextDisplayKind);

    public override int GetHashCode() => HashCode.Combine(text, transform, bubbleAnchor, bubbleTextDisplayKind);
}
