using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>The toy explorer: five views of one figure, of which its clips show one and move the limbs.</summary>
internal static class ExplorerTemplate
{
    private const float Size = 1.4f;

    /// <summary>The views with the angles at which they are seen. All look to the right; the other side is mirrored.</summary>
    private static readonly (string View, int Angle)[] Views = [("front", 180), ("half", 225), ("side", 270), ("halfback", 315), ("back", 360)];

    [Template("Expedition/Explorer")]
    public static SceneObject Make()
    {
        var figure = new SceneObject("Figure") { Scale = new(Size), Content = [.. Views.Select(view => ExplorerFigure.MakeView(view.View))] };
        var skeleton = new ClipSkeleton();
        foreach (var (index, (view, _)) in Views.Index())
            ExplorerClips.AddTo(skeleton, index, view);
        figure.Add(skeleton);

        var (leave, arrive, sparkles) = MakeWarp(figure);
        var (target, agent, head) = (new CameraTarget(), new NavMeshAgent(), new SceneObject("Head") { Position = new(0, 3.3f, 0) });
        return new("Explorer")
        {
            MakeShadow(), figure, sparkles, head, target, agent, new DepthOrder { Moves = true }, leave, arrive,
            new ExpeditionCharacterHolder
            {
                Skeleton = skeleton, CameraTarget = target, PositionIndicatorTarget = head, NavMeshAgent = agent, AnimatorConfig = MakeAnimations(),
                FreeMoveConfig = new() { MinInteractionTeleportDistance = 1.2f, SampleOriginOffsetFromSpawn = 1.6f, PreTeleportScenario = leave, PostTeleportScenario = arrive },
            },
        };
    }

    /// <summary>It vanishes in sparkles, and jumps out of others where it wants to go.</summary>
    private static (Scenario Leave, Scenario Arrive, SceneObject Sparkles) MakeWarp(SceneObject figure)
    {
        var particles = EffectTemplates.Sparkles();
        var (leave, arrive) = (new Scenario(), new Scenario());
        leave.Add(_ => particles.Play());
        leave.Add(_ => figure.ScaleTo(new Vector3(0.05f, Size * 1.6f, 1), 0.2f).Ease(Ease.InQuad));
        arrive.Add(_ =>
        {
            Tweens.Kill(figure);
            particles.Play();
        });
        arrive.Add(_ => figure.ScaleTo(Size, 0.35f).Ease(Ease.OutBack));
        return (leave, arrive, new("Sparkles") { Position = new(0, 1.4f, 0), Content = [particles, new ParticleRenderer()] });
    }

    private static SceneObject MakeShadow() => new("Shadow")
    {
        new SpriteRenderer(new(Texture.Spot)) { Size = new(2, 0.7f), Color = Palette.Night.WithAlpha(0.45f) },
    };

    private static CharacterAnimatorConfig MakeAnimations()
    {
        var config = new CharacterAnimatorConfig();
        foreach (var clip in ExplorerClips.All)
        {
            var directions = new AnimationDirectionConfigDictionary();
            foreach (var (view, angle) in Views)
                directions[angle] = new(clip.Loops, $"{clip.Name}-{view}", HorizontalReverse: false, Duration: 0);
            config.AnimationConfigs[clip.Name] = directions;
            foreach (var action in clip.Actions)
                config.DefaultAnimationConfigsByActions[action] = new() { [clip.Name] = new() };
        }

        return config;
    }
}

/// <summary>Puts a view of the figure together. The measures are those of the drawings.</summary>
internal static class ExplorerFigure
{
    private const float Hips = 36;
    private const float Shoulders = 76;
    private const float Neck = 92;
    private const float Hand = 36;

    public static SceneObject MakeView(string view)
    {
        var (hip, shoulder, leg, head) = view switch
        {
            "half" => (10f, 22f, "leg-front", "head-half"),
            "side" => (5f, 3f, "leg-side", "head-side"),
            "halfback" => (10f, 24f, "leg-back", "head-halfback"),
            "back" => (14f, 30f, "leg-back", "head-back"),
            _ => (14f, 30f, "leg-front", "head-front"),
        };
        var (far, near) = (Limb("FarArm", "arm-far", shoulder, Shoulders), Limb("NearArm", "arm", -shoulder, Shoulders));
        var spade = Limb("Spade", "spade", 0, -Hand);
        (spade.EulerAngles, spade.Active) = (new(0, 0, 180), false);
        near.Add(spade);
        List<SceneObject> parts =
            [Limb("FarLeg", leg, hip, Hips), Limb("NearLeg", leg, -hip, Hips), Limb("Body", $"body-{view}", 0, Hips), Limb("Head", head, 0, Neck), near];

        // From behind, both arms are before the body.
        parts.Insert(view is "back" or "halfback" ? 3 : 0, far);
        return new(view) { Active = false, Content = [.. parts] };
    }

    private static SceneObject Limb(string name, string drawing, float x, float y)
    {
        var limb = WorldPicture.Make($"explorer/{drawing}", name: name);
        limb.Position = new Vector3(x, y, 0) / WorldArt.UnitsPerWorldUnit;
        return limb;
    }
}
