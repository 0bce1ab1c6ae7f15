using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Popups;
using Oravine.Game.Events.Expedition.World.Fog;
using Oravine.Game.Events.Expedition.World.Items;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>Any chapter: the look of a theme brings its ground, and lays out what stands on it.</summary>
internal sealed class ChapterTemplate : Component, ILookReader
{
    private const float SoftMargin = 1.2f;

    // Half of the heights that the camera may show.
    private const float ClosestView = 5;
    private const float FarthestView = 15;

    // An item bars so much of the ground, and a gate all of its road.
    private static readonly Vector2 ItemFootprint = new(0.7f, 0.35f);
    private static readonly Vector2 GateFootprint = new(1.6f, 0.4f);

    [Template("Expedition/Chapter")]
    public static SceneObject Make() => new("Chapter")
    {
        Sight = ExpeditionLayers.World,
        Content = [new SceneObject("Ground") { new SpriteRenderer { Order = DepthOrder.Ground } }, new ChapterTemplate()],
    };

    public void Read(JObject values)
    {
        var layout = ChapterLayout.Read(values);
        var size = layout.WorldSize;
        var ground = Owner.Find("Ground")!;
        ground.Position = new(size / 2, 0);
        ground.Get<SpriteRenderer>()!.Size = size;

        Owner.Add(new WalkableArea(ChapterGround.Make(layout)));
        AddScenery(layout);
        var spawns = layout.Spawns.ToDictionary(spawn => spawn.Key, spawn => MakeSpawn(layout, spawn.Key, spawn.Value));
        var fogs = FogBanks.Make(layout).Select(bank => MakeFog(layout.Fogs[bank.Key], bank.Key, bank.Value, spawns)).ToList();
        Add(FogBanks.MakeHorizon(size));
        var shadow = new CameraTarget();
        Add(new SceneObject("Camera's shadow") { shadow });
        var character = Add(new("Character") { Position = new(layout.Place(layout.Start), 0) });
        var (enter, next) = (new Scenario { new Greeting(character) }, new Scenario { new Greeting(character) { WaitForComplete = true } });
        var holder = new ExpeditionChapterHolder
        {
            CharacterContainer = character,
            NavigationContainer = Add(new("Ways")),
            UiContainer = Add(new("Controls")),
            ChapterBounds = new(new(0, 0, size.X, size.Y + FogBanks.Beyond), SoftMargin),
            CameraSizeBounds = new(ClosestView, ClosestView + 1, MathF.Min(FarthestView, size.Y / 2) - 1, MathF.Min(FarthestView, size.Y / 2)),
            ShadowCameraTarget = shadow,
            FogHolders = fogs,
            EnterTheExpedition = enter,
            NextChapterExpedition = next,
            NonLinearSpawnHolders = spawns,
            ClickFx = Add(MakeClick()).Get<ExpeditionNonLinearClickEffect>(),
        };
        var painted = new Scenario { new WaitForArt() };
        foreach (var part in (Component[])[holder, enter, next, painted, new ExpeditionChapterPopup { ChapterHolder = holder, ShowScenario = painted }])
            Owner.Add(part);
    }

    private SceneObject Add(SceneObject part)
    {
        Owner.Add(part);
        return part;
    }

    private void AddScenery(ChapterLayout layout)
    {
        var scenery = Add(new("Scenery"));
        foreach (var thing in layout.Scenery)
        {
            var place = layout.Place(thing, 1);
            var picture = WorldPicture.Make($"world/{(string)thing[0]!}", DepthOrder.At(place.Y));
            (picture.Position, picture.Scale) = (new(place, 0), new((float)thing[3]));
            scenery.Add(picture);
        }
    }

    private NonLinearSpawnHolder MakeSpawn(ChapterLayout layout, string id, JArray entry)
    {
        var footprint = ((string?)entry[2])?.Contains("gate") == true ? GateFootprint : ItemFootprint;
        var (items, effects) = (new SceneObject("Item"), new SceneObject("Effects"));
        var block = new SceneObject("Road block") { new NavMeshObstacle(NavMeshObstacle.Ellipse(footprint)) };
        var spawn = new NonLinearSpawnHolder { ItemContainer = items, EffectContainer = effects, RoadBlock = block };
        Add(new(id) { Position = new(layout.Place(entry, 0), 0), Content = [items, effects, block, spawn] });
        return spawn;
    }

    private ExpeditionFogHolder MakeFog(ChapterLayout.Fog fog, string name, SceneObject bank, Dictionary<string, NonLinearSpawnHolder> spawns)
    {
        const float seconds = 1.2f;
        var clouds = bank.Get<FogBank>()!;
        var lifting = new Scenario();
        lifting.Add(_ => Tween.To(1f, 0f, seconds, density => clouds.Density = density).Ease(Ease.InOutSine).Of(clouds));
        var holder = new ExpeditionFogHolder
        {
            FogName = name, FogRemovalScenario = lifting,
            HiddenSpawns = [.. fog.Hides.Select(id => spawns.GetValueOrDefault(id))], RevealSpawns = [.. fog.LiftedBy.Select(id => spawns.GetValueOrDefault(id))],
        };
        bank.Add(lifting);
        bank.Add(holder);
        Add(bank);
        return holder;
    }

    /// <summary>The curtain stays closed until there is something to see.</summary>
    private sealed class WaitForArt : BaseCommand
    {
        public WaitForArt() => WaitForComplete = true;

        public override async Task Execute()
        {
            await WorldArt.Use();
            WorldArt.Release();
        }
    }

    /// <summary>The explorer is glad to be here. Whoever sends it somewhere meanwhile needs not wait.</summary>
    private sealed class Greeting(SceneObject character) : BaseCommand
    {
        private const double CurtainSeconds = 0.35;

        public override async Task Execute()
        {
            await Wait.Seconds(CurtainSeconds);
            if (character.Exists() && character.GetBelow<ExpeditionCharacterHolder>()?.Skeleton is { Current: { } resting } skeleton)
                await ExplorerClips.Cheer(skeleton, resting);
        }
    }

    private static SceneObject MakeClick()
    {
        var mark = WorldPicture.Make("world/click", DepthOrder.OnGround);
        var (reachable, unreachable) = (new Scenario(), new Scenario());
        reachable.Add(_ => Ripple(mark, Color.White));
        unreachable.Add(_ => Ripple(mark, Palette.Red));
        mark.Get<SpriteRenderer>()!.Color = Color.White.WithAlpha(0);
        return new("Click")
        {
            mark, reachable, unreachable, new ExpeditionNonLinearClickEffect { ReachablePointScenario = reachable, UnreachablePointScenario = unreachable },
        };
    }

    private static Tween Ripple(SceneObject mark, Color color)
    {
        const float seconds = 0.5f;
        var renderer = mark.Get<SpriteRenderer>()!;
        Tweens.Kill(mark);
        return Tween.To(0f, 1f, seconds, part =>
        {
            mark.Scale = new(0.4f + 0.6f * part);
            renderer.Color = color.WithAlpha(1 - part);
        }).Ease(Ease.OutQuad).Of(mark);
    }
}
