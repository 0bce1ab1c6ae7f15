using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Shows the text of a key in a bubble above an element.</summary>
public sealed class CreateTextBubbleDisplayerCommand(string localizationKey, Element element) : ICommand
{
    public void Execute() => SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(BubbleDisplayerInfo.GetBubbleDisplayerInfoWithLocalizationId(
        localizationKey, Vector2.Zero, element, Vector2.UnitY, BubbleTextDisplayKind.TextBubbleDisplayer));
}

/// <summary>Shows a text in a bubble beside an element.</summary>
public sealed class CreateTextBubbleDisplayerWithLocalizedTextCommand(string localizedText, Element element, Vector2 anchoredPosition, Vector2 bubbleAnchor) : ICommand
{
    public CreateTextBubbleDisplayerWithLocalizedTextCommand(string localizedText, Element element) : this(localizedText, element, Vector2.Zero, Vector2.UnitY) { }

    /// <inheritdoc cref="BubbleAnchors.AwayFromEdges"/>
    public static CreateTextBubbleDisplayerWithLocalizedTextCommand CreateDynamicBubbleDisplayer(string localizedText, Element element, int heightLimit, int widthLimit) =>
        new(localizedText, element, Vector2.Zero, BubbleAnchors.AwayFromEdges(element, heightLimit, widthLimit));

    public void Execute() => SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(
        new(localizedText, anchoredPosition, element, bubbleAnchor, BubbleTextDisplayKind.TextBubbleDisplayer));
}

/// <summary>The same in the bubble that explains the double reward.</summary>
public sealed class CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand(string localizedText, Element element, Vector2 anchoredPosition, Vector2 bubbleAnchor) : ICommand
{
    public CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand(string localizedText, Element element) : this(localizedText, element, Vector2.Zero, Vector2.UnitY) { }

    /// <inheritdoc cref="BubbleAnchors.AwayFromEdges"/>
    public static CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand CreateDynamicBubbleDisplayer(string localizedText, Element element, int heightLimit, int widthLimit) =>
        new(localizedText, element, Vector2.Zero, BubbleAnchors.AwayFromEdges(element, heightLimit, widthLimit));

    public void Execute() => SignalBus.Get<DisplayDynamicX2BubbleMessageSignal>().Invoke(
        new(localizedText, anchoredPosition, element, bubbleAnchor, BubbleTextDisplayKind.TextBubbleDisplayer));
}

internal static class BubbleAnchors
{
    /// <summary>Lets the bubble lie away from the nearest edges of the display. The limits cut it into bands, of which the outermost count as near.</summary>
    public static Vector2 AwayFromEdges(Element element, int heightLimit, int widthLimit)
    {
        var place = element.WorldRect.Center + Display.Size / 2;
        return new(AwayFromEdge(place.X, (int)Display.Size.X, widthLimit), AwayFromEdge(place.Y, (int)Display.Size.Y, heightLimit));
    }

    private static int AwayFromEdge(float place, int length, int bands) => place < length / bands ? 1 : place > length * (bands - 1) / bands ? -1 : 0;
}
