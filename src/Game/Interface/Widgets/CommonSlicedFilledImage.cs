namespace Oravine.Game.Interface.Widgets;

/// <summary>The way in which a fill grows.</summary>
public enum FillDirection
{
    Right = 0,
    Left = 1,
    Up = 2,
    Down = 3,
}

/// <summary>A sliced picture that is filled along a direction; its round ends keep their shape.</summary>
public sealed class CommonSlicedFilledImage(Sprite sprite) : GenericSlicedFilledImage(sprite)
{
    public FillDirection FillDirection
    {
        get => FillMethod == FillMethod.Horizontal
            ? FillOrigin == 0 ? FillDirection.Right : FillDirection.Left
            : FillOrigin == 0 ? FillDirection.Up : FillDirection.Down;
        set => (FillMethod, FillOrigin) = value switch
        {
            FillDirection.Left => (FillMethod.Horizontal, 1),
            FillDirection.Up => (FillMethod.Vertical, 0),
            FillDirection.Down => (FillMethod.Vertical, 1),
            _ => (FillMethod.Horizontal, 0),
        };
    }
}
