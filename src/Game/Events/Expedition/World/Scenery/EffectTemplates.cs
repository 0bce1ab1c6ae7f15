using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.World.Items;
using Oravine.Game.Events.Expedition.World.Navigation;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>What is seen around an item while the character works on it, and the dots of a way.</summary>
internal static class EffectTemplates
{
    private const int Front = DepthOrder.Above - 1;

    /// <summary>Chips and dust fly off an obstacle.</summary>
    [Template("Expedition/Dust")]
    public static SceneObject Dust() => Effect("Dust", new ParticleSystem
    {
        PlaysOnEnable = false, Duration = 0.5f, Rate = 30, Shape = new ConeShape(50, 0.5f), Life = (0.4f, 0.8f), StartSpeed = (2, 4.5f), StartSize = (0.15f, 0.4f),
        Gravity = new(0, -9, 0), StartColor = new Gradient((0, Palette.Cream), (1, Palette.Haze)), ColorOverLife = new Gradient((0, Color.White), (1, Color.White.WithAlpha(0))),
    });

    /// <summary>A treasure sparkles as it opens.</summary>
    [Template("Expedition/Sparkle")]
    public static SceneObject Sparkle() => Effect("Sparkle", Sparkles());

    /// <summary>The way to something on the map.</summary>
    [Template("Expedition/Way")]
    public static SceneObject Way()
    {
        const float lastsForEver = 1e6f;
        var dots = new ParticleSystem { PlaysOnEnable = false, IsLocal = false, Maximum = 400, Life = lastsForEver, StartSpeed = 0, StartSize = 0.42f };
        var (renderer, pin) = (new ParticleRenderer(), WorldPicture.Make("world/flag", Front + 1, "Pin"));
        pin.Active = false;
        return new("Way")
        {
            new SceneObject("Dots") { dots, renderer, new WorldParticles("world/route", renderer) }, pin,
            new ExpeditionNavigationPathItem
            {
                PathParticle = dots, RendererComponent = renderer, NavigationPin = pin, LowerSortingOrder = DepthOrder.OnGround + 1, HigherSortingOrder = Front + 1,
            },
        };
    }

    /// <summary>Sparkles that don't follow when their object moves.</summary>
    public static ParticleSystem Sparkles() => new()
    {
        PlaysOnEnable = false, IsLocal = false, Duration = 0.7f, Rate = 40, Shape = new CircleShape(1), Life = (0.5f, 1), StartSpeed = (0.5f, 2.5f),
        StartSize = (0.15f, 0.35f), StartColor = new Gradient((0, Palette.Yellow), (1, Palette.Paper)),
        ColorOverLife = new Gradient((0, Color.White), (1, Color.White.WithAlpha(0))),
    };

    private static SceneObject Effect(string name, ParticleSystem particles)
    {
        var (begin, end) = (new Scenario(), new Scenario());
        begin.Add(_ => particles.Play());
        end.Add(new DelayCommand(0.3f));
        return new(name)
        {
            new SceneObject("Particles") { Position = new(0, 0.4f, 0), Content = [particles, new ParticleRenderer { Order = Front }] }, begin, end,
            new ExpeditionInteractionEffectHolder { InInteractionScenario = begin, OutInteractionScenario = end },
        };
    }

    /// <summary>Gives particles a drawing of the world.</summary>
    private sealed class WorldParticles(string drawing, ParticleRenderer renderer) : Component
    {
        protected override void OnCreate() => Load().Forget("Expedition");

        protected override void OnDestroy() => WorldArt.Release();

        private async Task Load() => renderer.Sprite = (await WorldArt.Use()).Find(drawing);
    }
}
