using Oravine.Engine.Graphics;
using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;

namespace Oravine.Engine.Interface.Kit;

/// <summary>Paper in all colours that falls over the whole display.</summary>
public sealed class ConfettiRain : Element
{
    private const int Colors = 6;
    private const int PiecesOfEach = 14;
    private const float FallSpeed = 330;

    private readonly List<ParticleSystem> _systems = [];

    public ConfettiRain() : base("Confetti")
    {
        Inset = default;
        for (var color = 1; color <= Colors; color++)
        {
            var system = new ParticleSystem
            {
                PlaysOnEnable = false, Loops = true, Rate = 1.5f, Maximum = PiecesOfEach * 2, Life = (8, 9),
                StartSpeed = (FallSpeed * 0.7f, FallSpeed * 1.2f), StartSize = (34, 58), StartTurn = (0, 360), TurnSpeed = (-160, 160),
            };
            _systems.Add(system);
            Add(new ParticleElement(system) { Dock = Side.Top, Sprite = Pictures.Get($"backgrounds/confetti-{color}", 64) });
        }
    }

    /// <summary>Falls for as long as it can be seen.</summary>
    public static ConfettiRain Falling()
    {
        var rain = new ConfettiRain();
        rain.Add(new PlaysWhileActive());
        return rain;
    }

    /// <summary>Begins with a display that is full of it.</summary>
    public void Play()
    {
        var display = Rect.Size;
        foreach (var system in _systems)
        {
            system.Stop(clear: true);
            system.Shape = new BoxShape(new(display.X, display.Y * 2, 0), new(0, -1, 0));
            system.Emit(PiecesOfEach);
            system.Shape = new BoxShape(new(display.X, 80, 0), new(0, -1, 0));
            system.Play();
        }
    }

    public void Stop() => _systems.ForEach(system => system.Stop(clear: true));

    private sealed class PlaysWhileActive : Component
    {
        protected override void OnEnable() => ((ConfettiRain)Owner).Play();

        protected override void OnDisable() => ((ConfettiRain)Owner).Stop();
    }
}
