using Oravine.Engine.Graphics;
using Oravine.Engine.Interface.Kit;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;

namespace Oravine.Game.Puzzle.View;

/// <summary>Paper in all colours, thrown up from the board.</summary>
public sealed class Confetti(IReadOnlyList<ParticleSystem> colors) : Component
{
    private const int PiecesOfEach = 22;

    private static readonly Color[] Colors = [Palette.Red, Palette.Yellow, Palette.Green, Palette.Blue, Palette.Pink, Palette.Purple];

    public static SceneObject Build()
    {
        var systems = Array.ConvertAll(Colors, color => new ParticleSystem
        {
            PlaysOnEnable = false, Maximum = PiecesOfEach, Shape = new ConeShape(42, 3.5f), Life = (1.4f, 2.4f), StartSpeed = (9f, 19f),
            StartSize = (0.28f, 0.5f), StartTurn = (0, 360), TurnSpeed = (-500, 500), Gravity = new(0, -15, -4), Drag = 0.8f,
            StartColor = color, SizeOverLife = Curve.Through((0, 1), (0.8f, 1), (1, 0)),
        });
        return new SceneObject("Confetti")
        {
            Content =
            [
                new Confetti(systems),
                .. systems.Select(system => new SceneObject("Color") { system, new ParticleRenderer { Sprite = Pictures.Get("toys/crumb", 32), Order = 3 } }),
            ],
        };
    }

    public void Throw()
    {
        foreach (var color in colors)
            color.Emit(PiecesOfEach);
    }
}
