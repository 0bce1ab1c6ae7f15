using Oravine.Game.Base.Kits.Animation;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Tools.Gallery;

/// <summary>What moves: a scenario with its commands, particles, and every ease on its way.</summary>
internal static class MotionScenes
{
    private const float RunSeconds = 1.6f;

    /// <summary>A reward appears: its card pops up, confetti flies, the coin turns and the counter fills.</summary>
    [Template("scenario")]
    private static SceneObject Reward()
    {
        var confetti = new ParticleSystem
        {
            PlaysOnEnable = false, Bursts = [new(0, 140)], Shape = new CircleShape(300, 200), Life = (1.6f, 2.6f), StartSpeed = (600, 3200),
            StartSize = (18, 40), StartTurn = (0, 360), TurnSpeed = (-400, 400), Gravity = new(0, -1300, 0), Drag = 3,
            StartColor = new((0, Palette.Red), (0.25f, Palette.Yellow), (0.5f, Palette.Green), (0.75f, Palette.Blue), (1, Palette.Violet)),
            ColorOverLife = new((0, Color.White), (0.8f, Color.White), (1, Color.Clear)),
        };
        var animator = new VelmAnimator
        {
            Animations =
            {
                ["Swing"] = new Clip("Swing", 2, loops: true).Turn("Card/Coin", Curve.Smooth((0, -12), (1, 12), (2, -12))),
            },
        };
        var bar = new ProgressBar(0, "") { Size = new(560, 92), Dock = Side.Bottom, Offset = new(0, 70) };
        return new Picture(name: "scenario")
        {
            Inset = default, Color = Palette.Lilac,
            Content =
            [
                new ParticleElement(confetti) { Sprite = new(Texture.White) },
                new Panel
                {
                    Name = "Card", Size = new(760, 860), Scale = Vector3.Zero,
                    Content = [new Picture("icons/coin") { Name = "Coin", Size = new(380), Offset = new(0, 70) }, bar],
                },
            ],
        }.With(new ClipPlayer(), animator, new Scenario
        {
            view => view.Find("Card")!.ScaleTo(1, 0.45f).Ease(Ease.OutBack),
            new EmitParticlesCommand { ParticleSystem = confetti },
            new PlayVelmAnimation { Animator = animator, AnimationName = "Swing" },
            new DelayCommand(0.1f),
            _ => Tween.To(0f, 0.8f, 0.8f, value => bar.Value = value),
        }.AtOnce());
    }

    /// <summary>Every ease, each ball a little after the start of its way.</summary>
    [Template("eases")]
    private static SceneObject Eases() => new Picture(name: "eases")
    {
        Inset = default, Color = Palette.Deep, Content = [.. Enum.GetValues<Ease>().Skip(1).Select(Track)],
    };

    private static Element Track(Ease ease, int row)
    {
        var runner = new Plate(new(row % 2 == 0 ? Palette.Yellow : Palette.Green) { Radius = 26 }) { Size = new(52), Dock = Side.Left };
        runner.Add(new Scenario { _ => runner.SlideTo(new(560, 0), RunSeconds).Ease(ease) }.AtOnce());
        return new Slot($"{ease}")
        {
            Dock = Side.Top, Size = new(1000, 72), Offset = new(0, -60 - row * 75),
            Content =
            [
                new Label($"{ease}") { Dock = Side.Left, Size = new(340, 60), Style = Lettering.Plain(38) },
                new Slot { Dock = Side.Left, Offset = new(370, 0), Size = new(612, 52), Content = [runner] },
            ],
        };
    }

    private static Scenario AtOnce(this Scenario scenario)
    {
        scenario.PlayOnStart = true;
        return scenario;
    }

    private static Element With(this Element element, params Component[] components)
    {
        foreach (var component in components)
            element.Add(component);
        return element;
    }
}
