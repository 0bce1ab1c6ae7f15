using Oravine.Game.Base.Localization;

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

    public static BubbleDisplayerInfo GetBubbleDisplayerInfoWithLocalizationId(
        string localizationId, Vector2 anchoredPosition, SceneObject transform, Vector2 bubbleAnchor, BubbleTextDisplayKind kind) =>
        new(LocalizationUtil.GetTranslation(localizationId), anchoredPosition, transform, bubbleAnchor, kind);

    /// <summary>A text with another text in the place of a word.</summary>
    public static BubbleDisplayerInfo GetBubbleDisplayerInfoWithLocalizationPlaceHolder(
        string localizationId, string placeHolderTextKey, string placeHolder,
        Vector2 anchoredPosition, SceneObject transform, Vector2 bubbleAnchor, BubbleTextDisplayKind kind) =>
        new(LocalizationUtil.GetTranslation(localizationId).Replace(placeHolder, LocalizationUtil.GetTranslation(placeHolderTextKey)),
            anchoredPosition, transform, bubbleAnchor, kind);

    public override int GetHashCode() => HashCode.Combine(text, transform, bubbleAnchor, bubbleTextDisplayKind);
}
