using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Glow;
using Oravine.Game.Events.Expedition.World.Items;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>
/// One state of any item. Its look names the drawing as "art"; "isActivity" marks an obstacle that asks for what treasures
/// hold, "isGate" one through which the character leaves.
/// </summary>
internal sealed class ItemTemplate : Component, ILookReader
{
    [Template("Expedition/Item")]
    public static SceneObject Make() => new("Item") { new ItemTemplate() };

    public void Read(JObject values)
    {
        var art = (string?)values["art"] ?? throw new InvalidDataException("The item names no art");
        if (!Pictures.Has(art))
            throw new InvalidDataException($"There is no drawing '{art}' for the item");

        var frame = Pictures.ReadFrame(art);
        var size = frame.Size / WorldArt.UnitsPerWorldUnit;
        var middle = new Vector2(frame.Center.X, -frame.Center.Y) / WorldArt.UnitsPerWorldUnit;
        var (picture, ring) = (WorldPicture.Make(art, name: "Picture"), MakeRing(size.X));
        var (glows, glow) = MakeGlow(middle, size);
        var tooltip = new SceneObject("Tooltip") { Position = new(0, middle.Y + size.Y * 0.4f, 0) };
        foreach (var part in (SceneObject[])[glow, picture, ring, tooltip])
            Owner.Add(part);
        Owner.Add(new HitBox(new(size * 0.9f, 1), new(middle, 0)));
        Owner.Add(new DepthOrder());
        ring.Get<SpriteRenderer>()!.Order = DepthOrder.OnGround;

        var animations = (bool?)values["isGate"] == true ? GateMovements.Make(Owner) : null;
        Owner.Add(glows);
        Owner.Add(new ExpeditionItemStateHolder
        {
            InState = Play(_ => Come(picture)), OutState = Play(_ => Go(picture)), LockedState = Play(_ => Shake(picture)),
            ActiveState = Play(_ => Fade(ring, 1)), InactiveState = Play(_ => Fade(ring, 0)),
            ToolTipContainer = tooltip, GlowInteractionController = glows, InteractionAnimationsHolder = animations,
            IsActivityObstacleItem = (bool?)values["isActivity"] == true,
        });
    }

    private Scenario Play(Func<SceneObject, Tween> play)
    {
        var scenario = new Scenario();
        scenario.Add(play);
        Owner.Add(scenario);
        return scenario;
    }

    private static SceneObject MakeRing(float width)
    {
        var ring = WorldPicture.Make("world/chosen", name: "Ring");
        ring.Scale = new(MathF.Max(0.7f, width / 2.9f));
        ring.Get<SpriteRenderer>()!.Color = Color.White.WithAlpha(0);
        return ring;
    }

    private static (GlowInteractionController, SceneObject) MakeGlow(Vector2 middle, Vector2 size)
    {
        var objects = new GlowEffectTypeDictionary();
        var root = new SceneObject("Glow") { Position = new(middle, 0) };
        foreach (var (type, color) in ((GlowType, Color)[])
                 [(GlowType.Achievements, Palette.Yellow), (GlowType.Key, Palette.Orange), (GlowType.ActivityObstacle, Palette.Pink)])
        {
            var light = new SceneObject($"{type}") { Active = false, Content = [new SpriteRenderer(new(Texture.Spot)) { Size = size * 1.7f, Color = color.WithAlpha(0.75f) }] };
            objects[type] = light;
            root.Add(light);
        }

        return (new(objects), root);
    }

    private static Tween Come(SceneObject picture)
    {
        picture.Scale = new(0.5f);
        return picture.ScaleTo(1, 0.3f).Ease(Ease.OutBack);
    }

    private static Tween Go(SceneObject picture) => picture.ScaleTo(new Vector3(1.15f, 0, 1), 0.2f).Ease(Ease.InBack);

    private static Tween Shake(SceneObject picture) =>
        Tween.To(0f, 1f, 0.35f, part => picture.Position = new(MathF.Sin(part * MathF.PI * 6) * 0.1f * (1 - part), 0, 0)).Of(picture);

    private static Tween Fade(SceneObject ring, float to)
    {
        var renderer = ring.Get<SpriteRenderer>()!;
        Tweens.Kill(ring);
        return Tween.To(() => renderer.Color.A, to, 0.2f, alpha => renderer.Color = Color.White.WithAlpha(alpha)).Of(ring);
    }
}

/// <summary>How the character goes into a gate and comes out of one.</summary>
internal static class GateMovements
{
    private const float Seconds = 0.5f;

    public static ExpeditionItemInteractionAnimationsHolder Make(SceneObject gate)
    {
        var (inside, before, back) = (Point(gate, "Inside", 0.35f), Point(gate, "Before", -0.9f), Point(gate, "Back", -0.9f));
        var holder = new ExpeditionItemInteractionAnimationsHolder
        {
            EnterMovementConfig = To(inside),
            DynamicMovementConfig = To(back),
            Sequences = new Dictionary<string, ExpeditionInteractionItemSequence>
            {
                ["teleport_in"] = new([new(CharacterAction.MOVE, To(inside)), new(CharacterAction.TELEPORT, Stay())]),
                ["teleport_out"] = new([new(CharacterAction.TELEPORT_OUT, Stay()), new(CharacterAction.MOVE, To(before))]) { StartPositionTransform = inside },
            },
        };
        gate.Add(holder);
        return holder;
    }

    private static SceneObject Point(SceneObject gate, string name, float height)
    {
        var point = new SceneObject(name) { Position = new(0, height, 0) };
        gate.Add(point);
        return point;
    }

    private static ExpeditionMovementConfig To(SceneObject point) => new()
    {
        MovementPointConfigs = [new() { TargetPoint = point, Duration = Seconds, ForceTimeBasedMovement = true }],
    };

    private static ExpeditionMovementConfig Stay() => new() { MovementPointConfigs = [new() { Duration = Seconds, WithoutMoving = true }] };
}
