using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>Explains the double reward in a bubble beside an element.</summary>
public sealed class CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand(string localizedText, Element element, Vector2 bubbleAnchor) : ICommand
{
    /// <summary>Lets the bubble lie away from the nearest edges of the display.</summary>
    /// <param name="heightLimit">Into how many bands the height is cut; the outermost count as near.</param>
    public static CreateTextDynamicBubbleDisplayerWithLocalizedTextCommand CreateDynamicBubbleDisplayer(
        string localizedText, Element element, int heightLimit, int widthLimit)
    {
        var place = element.WorldRect.Center + Display.Size / 2;
        return new(localizedText, element, new(AwayFromEdge(place.X, Display.Size.X, widthLimit), AwayFromEdge(place.Y, Display.Size.Y, heightLimit)));
    }

    public void Execute() => SignalBus.Get<DisplayDynamicX2BubbleMessageSignal>().Invoke(
        new(localizedText, Vector2.Zero, element, bubbleAnchor, BubbleTextDisplayKind.TextBubbleDisplayer));

    private static int AwayFromEdge(float place, float length, int bands) =>
        place < length / bands ? 1 : place > length * (bands - 1) / bands ? -1 : 0;
}
