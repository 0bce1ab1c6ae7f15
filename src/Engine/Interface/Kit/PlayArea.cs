using Oravine.Engine.Graphics;

namespace Oravine.Engine.Interface.Kit;

/// <summary>
/// The middle of the display from top to bottom, as wide as the game is composed. Controls hang on its edges, so that
/// in a wide window they stay beside the play and leave the sides to the scenery.
/// </summary>
public sealed class PlayArea : Element
{
    public PlayArea(string name = "Play area") : base(name) => (AnchorMin, AnchorMax, Size) = (Side.Bottom, Side.Top, new(Display.Width, 0));
}
