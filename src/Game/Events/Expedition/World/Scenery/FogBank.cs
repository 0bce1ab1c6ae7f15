using Oravine.Game.Events.Expedition.World.Fog;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>Draws one bank of fog: many clouds that drift a little.</summary>
internal sealed class FogBank(IReadOnlyList<Vector2> places) : Renderer
{
    private const float Drift = 0.12f;

    private static readonly string[] Clouds = ["world/fog-1", "world/fog-2"];

    private readonly Sprite?[] _sprites = new Sprite?[Clouds.Length];
    private bool _isUsing;

    /// <summary>From 1 to 0 as the fog lifts.</summary>
    public float Density { get; set; } = 1;

    public override void Draw(Painter painter)
    {
        if (_sprites[0] == null || Density <= 0)
            return;
        var color = Color.White.WithAlpha(Density);
        var time = (float)(Stage.Clock.Time % 1000);
        for (var i = 0; i < places.Count; i++)
        {
            var sprite = _sprites[i % Clouds.Length]!;

            // Lifting clouds part to both sides.
            var aside = (1 - Density) * (i % 2 == 0 ? -2.5f : 2.5f);
            var place = places[i] + new Vector2(MathF.Sin(time * 0.5f + i * 1.7f) * Drift + aside, (1 - Density) * 1.5f);
            var size = sprite.Size * (0.95f + i % 5 * 0.05f);
            painter.Sprite(sprite, Rect.Around(place + (new Vector2(0.5f) - sprite.Pivot) * size, size), color);
        }
    }

    protected override void OnShown()
    {
        if (_isUsing)
            return;
        _isUsing = true;
        Load().Forget("Expedition");
    }

    protected override void OnDestroy()
    {
        if (_isUsing)
            WorldArt.Release();
    }

    private async Task Load()
    {
        var sheet = await WorldArt.Use();
        for (var i = 0; i < Clouds.Length; i++)
            _sprites[i] = sheet.Find(Clouds[i]);
    }
}

/// <summary>Spreads the fog of a chapter: every place belongs to the road that is nearest to it, and is as hidden as that.</summary>
internal static class FogBanks
{
    /// <summary>So far the view reaches past the end of the land: what stands there needs room for its tooltip below the controls.</summary>
    public const float Beyond = 6.5f;

    private const float Across = 2.2f;
    private const float Along = 1.25f;

    /// <summary>What stands on a place reaches up so far.</summary>
    private const float Headroom = 3;

    /// <summary>Around the beginning of a road the fog is that of the road it leaves.</summary>
    private const float Junction = 2.5f;

    public static Dictionary<string, SceneObject> Make(ChapterLayout layout)
    {
        var sites = FindSites(layout);
        var size = layout.WorldSize;
        Dictionary<string, (List<Vector2> Clouds, SceneObject Bank)> banks =
            layout.Fogs.Keys.ToDictionary(name => name, name => (new List<Vector2>(), new SceneObject(name)));

        // From the back to the front, so that near clouds lie over far ones.
        var row = 0;
        for (var y = size.Y; y > -Along; y -= Along, row++)
        {
            string? open = null;
            var from = 0f;
            for (var x = row % 2 * Across / 2 - Across / 2; x < size.X + Across; x += Across)
            {
                var fog = sites.MinBy(site => DistanceSquared(site.Place, new(x, y))).Fog;
                if (fog != null)
                    banks[fog].Clouds.Add(new(x, y));
                if (fog == open)
                    continue;
                Close(open, from, x - Across / 2, y);
                (open, from) = (fog, x - Across / 2);
            }

            Close(open, from, size.X, y);
        }

        foreach (var (clouds, bank) in banks.Values)
            bank.Add(new FogBank(clouds) { Order = DepthOrder.Above });
        return banks.ToDictionary(entry => entry.Key, entry => entry.Value.Bank);

        void Close(string? fog, float left, float right, float y)
        {
            if (fog != null && right > left)
                banks[fog].Bank.Add(MakeRow(new((left + right) / 2, y), new(right - left, Along)));
        }
    }

    /// <summary>The clouds behind the end of the land. They never lift.</summary>
    public static SceneObject MakeHorizon(Vector2 size)
    {
        List<Vector2> clouds = [];
        var row = 0;
        for (var y = size.Y + Beyond; y > size.Y; y -= Along, row++)
        {
            for (var x = row % 2 * Across / 2; x < size.X + Across; x += Across)
                clouds.Add(new(x, y - Along / 2 + MathF.Sin(x * 0.6f) * 0.45f));
        }

        return new("Horizon") { new FogBank(clouds) { Order = DepthOrder.Above } };
    }

    /// <summary>A strip of fog that can be tapped, and not walked into.</summary>
    private static SceneObject MakeRow(Vector2 center, Vector2 size) => new("Row")
    {
        Position = new(center, 0),
        Content =
        [
            new NavMeshObstacle(new(-size.X / 2, -size.Y / 2), new(size.X / 2, -size.Y / 2), new(size.X / 2, size.Y / 2), new(-size.X / 2, size.Y / 2)),
            new SceneObject("Tap") { new HitBox(new(size, 1)), new ExpeditionFogClickHolder() },
        ],
    };

    private static List<(Vector2 Place, string? Fog)> FindSites(ChapterLayout layout)
    {
        var fogOf = layout.Fogs.SelectMany(fog => fog.Value.Hides.Select(spawn => (spawn, fog.Key))).ToDictionary(entry => entry.spawn, entry => entry.Key);
        List<(Vector2, string?)> sites = [.. layout.Spawns.Select(spawn => (layout.Place(spawn.Value, 0), fogOf.GetValueOrDefault(spawn.Key)))];
        sites.Add((layout.Place(layout.Start), null));
        foreach (var (road, points) in layout.Roads)
        {
            string? fog = fogOf.FirstOrDefault(entry => entry.Key.StartsWith($"{road}_", StringComparison.Ordinal)).Value;

            var places = points.Select(layout.Place).ToList();
            sites.AddRange(places.SkipWhile(place => Vector2.Distance(place, places[0]) < Junction).Select(place => (place, (string?)fog)));
        }

        return sites;
    }

    private static float DistanceSquared(Vector2 site, Vector2 point) =>
        Vector2.DistanceSquared(site with { Y = Math.Clamp(point.Y, site.Y, site.Y + Headroom) }, point);
}
