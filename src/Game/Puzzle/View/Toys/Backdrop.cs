namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>Fills everything behind the toys with a sky that runs from one colour at the top to another below.</summary>
public sealed class Backdrop : Renderer
{
    public Backdrop() => Order = short.MinValue;

    public Color Top { get; set; } = Color.Hex("#8CCBFF");

    public Color Bottom { get; set; } = Color.Hex("#C3B2F7");

    /// <summary>The camera that looks at the toys.</summary>
    public required Camera Camera { get; init; }

    public override void Draw(Painter painter)
    {
        var depth = Camera.Far * 0.99f;
        painter.Quad(null,
            new Vertex2D(Camera.ViewportToWorld(new(0, 0, depth)), Vector2.Zero, Bottom),
            new Vertex2D(Camera.ViewportToWorld(new(0, 1, depth)), Vector2.Zero, Top),
            new Vertex2D(Camera.ViewportToWorld(new(1, 1, depth)), Vector2.Zero, Top),
            new Vertex2D(Camera.ViewportToWorld(new(1, 0, depth)), Vector2.Zero, Bottom));
    }
}
