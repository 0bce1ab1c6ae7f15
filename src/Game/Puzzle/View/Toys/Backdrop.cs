using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Puzzle.View.Toys;

/// <summary>Fills everything behind the toys with the valley and its clearing, by day or in the light of a theme.</summary>
public sealed class Backdrop : Renderer
{
    // How thickly a theme's colours lie over the valley, from the foot of the display up to its top.
    private static readonly (float Height, float Alpha)[] Veil = [(0, 0.16f), (0.68f, 0.24f), (0.8f, 0.62f), (1, 0.9f)];

    public Backdrop() => Order = short.MinValue;

    /// <summary>The colours of another time of day; none for daylight.</summary>
    public (Color Top, Color Bottom)? Sky { get; set; }

    /// <summary>A picture over the valley; none shows its own clearing.</summary>
    public BackdropScenery? Scenery { get; set; }

    /// <summary>The camera that looks at the toys.</summary>
    public required Camera Camera { get; init; }

    public override void Draw(Painter painter)
    {
        var corner = At(0, 0);
        Valley.Clearing.Draw(painter, corner, At(1, 0) - corner, At(0, 1) - corner);
        // A win follows, and should not find its valley bare.
        if (Valley.Clearing.IsReady)
            Valley.Festival.Prepare();
        if (Scenery is { Sprite: { Outer: var uv } scenery, Alpha: var alpha })
            painter.Quad(scenery.Texture, Edge(0, 0, uv, alpha), Edge(0, 1, uv, alpha), Edge(1, 1, uv, alpha), Edge(1, 0, uv, alpha));

        if (Sky is not var (top, bottom))
            return;
        for (var i = 1; i < Veil.Length; i++)
            painter.Quad(null, Corner(0, i - 1), Corner(0, i), Corner(1, i), Corner(1, i - 1));

        Vertex2D Corner(float x, int band) => new(At(x, Veil[band].Height), default, (band == Veil.Length - 1 ? top : bottom).WithAlpha(Veil[band].Alpha));
    }

    private Vertex2D Edge(int x, int y, Vector4 uv, float alpha) =>
        new(At(x, y), new(x == 0 ? uv.X : uv.Z, y == 0 ? uv.W : uv.Y), Color.White.WithAlpha(alpha));

    private Vector3 At(float x, float y) => Camera.ViewportToWorld(new(x, y, Camera.Far * 0.99f));
}

/// <summary>An event's picture for the <see cref="Backdrop"/>, which stretches it to the display.</summary>
public sealed class BackdropScenery(Picture picture) : Component
{
    internal Sprite? Sprite => picture.Sprite;

    internal float Alpha => ((Element)Owner).Alpha;

    [Template("Events/LevelScenery")]
    private static SceneObject Build()
    {
        var picture = new Picture(null, "Scenery") { Active = false };
        return new Slot("Level scenery") { Content = [picture, new BackdropScenery(picture), new BackGroundController()] };
    }
}
