namespace Oravine.Game.Interface.Widgets;

public static class BasicDirections
{
    /// <summary>The sides of the screen, clockwise.</summary>
    public enum Directions
    {
        Up = 0,
        Right = 1,
        Down = 2,
        Left = 3,
    }
}
