namespace Oravine.Game.Puzzle.View;

/// <summary>Paper in all colours, thrown up from the board.</summary>
public sealed class Confetti(ParticleSystem paper) : Component
{
    private const int Pieces = 130;

    /// <summary>Pure colours: a piece between two of them would look dirty.</summary>
    public static readonly Gradient Colors = StepsOf(Palette.Red, Palette.Yellow, Palette.Green, Palette.Blue, Palette.Pink, Palette.Purple);

    public static SceneObject Build()
    {
        var paper = new ParticleSystem
        {
            PlaysOnEnable = false, Maximum = Pieces, Shape = new ConeShape(42, 3.5f), Life = (1.4f, 2.4f), StartSpeed = (9f, 19f),
            StartSize = (0.28f, 0.5f), StartTurn = (0, 360), TurnSpeed = (-500, 500), Gravity = new(0, -15, -4), Drag = 0.8f,
            StartColor = Colors, SizeOverLife = Curve.Through((0, 1), (0.8f, 1), (1, 0)),
        };
        return new SceneObject("Confetti") { paper, new ParticleRenderer { Sprite = Pictures.Get("toys/crumb", 32), Order = 3 }, new Confetti(paper) };
    }

    public void Throw() => paper.Emit(Pieces);

    private static Gradient StepsOf(params Color[] colors) => new([.. colors.SelectMany((color, i) => new (float, Color)[]
    {
        ((float)i / colors.Length, color), ((i + 0.999f) / colors.Length, color),
    })]);
}
