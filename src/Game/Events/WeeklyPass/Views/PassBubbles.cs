using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The explanations that the parts of the main pop-up give when they are tapped.</summary>
internal static class PassBubbles
{
    /// <param name="side">On which side of its pointer the bubble lies: -1, 0 or 1 each way.</param>
    public static void Explain(SceneObject part, string text, Vector2 side, Vector2 offset = default) =>
        SignalBus.Get<DisplayBubbleMessageSignal>().Invoke(new(text, offset, part, side, BubbleTextDisplayKind.TextBubbleDisplayer));
}
