namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>Fills everything behind the toys with the valley and its clearing, by day or in the light of a theme.</summary>
public sealed class Backdrop : Renderer
{
    // How thickly a theme's colours lie over the valley, from the foot of the display up to its top.
    private static readonly (float Height, float Alpha)[] Veil = [(0, 0.16f), (0.68f, 0.24f), (0.8f, 0.62f), (1, 0.9f)];

    public Backdrop() => Order = short.MinValue;

    /// <summary>The colours of another time of day; none for daylight.</summary>
    public (Color Top, Color Bottom)? Sky { get; set; }

    /// <summary>The camera that looks at the toys.</summary>
    public required Camera Camera { get; init; }

    public override void Draw(Painter painter)
    {
        var corner = At(0, 0);
        Valley.Clearing.Draw(painter, corner, At(1, 0) - corner, At(0, 1) - corner);
        // A win follows, and should not find its valley bare.
        if (Valley.Clearing.IsReady)
            Valley.Festival.Prepare();
        if (Sky is not var (top, bottom))
            return;
        for (var i = 1; i < Veil.Length; i++)
            painter.Quad(null, Corner(0, i - 1), Corner(0, i), Corner(1, i), Corner(1, i - 1));

        Vertex2D Corner(float x, int band) => new(At(x, Veil[band].Height), default, (band == Veil.Length - 1 ? top : bottom).WithAlpha(Veil[band].Alpha));
    }

    private Vector3 At(float x, float y) => Camera.ViewportToWorld(new(x, y, Camera.Far * 0.99f));
}
