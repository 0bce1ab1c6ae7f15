using Oravine.Game.Events.Expedition.World.Fog;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>One bank of fog: a smooth bed on which large clouds drift a little. Shapes of the land behind look out of it.</summary>
internal sealed class FogBank(IReadOnlyList<FogCloud> clouds) : FogLayer("world/fog-1", "world/fog-2", "world/fog-3", "world/fir", "world/tree", "world/flag", "world/gate")
{
    private const int Kinds = 3;
    private const float Drift = 0.16f;

    private static readonly Color Shape = Color.Hex("#B9A3EE");

    /// <summary>From 1 to 0 as the fog lifts.</summary>
    public float Density { get; set; } = 1;

    public override void Draw(Painter painter)
    {
        if (!IsLoaded || Density <= 0)
            return;
        var time = (float)(Stage.Clock.Time % 1000);
        for (var i = 0; i < clouds.Count; i++)
        {
            var (place, size, color, shape) = clouds[i];
            if (shape >= 0)
            {
                var tones = painter.Tones;
                painter.Tones = (Shape, Shape);
                DrawOn(painter, Kinds + shape, place + new Vector2(0.5f, 0.9f), 1, Color.White.WithAlpha(Density));
                painter.Tones = tones;
            }

            // Lifting clouds part to both sides.
            var aside = (1 - Density) * (i % 2 == 0 ? -2.5f : 2.5f);
            DrawOn(painter, i % Kinds, place + new Vector2(MathF.Sin(time * 0.5f + i * 1.7f) * Drift + aside, (1 - Density) * 1.5f), size, color.WithAlpha(Density));
        }
    }
}

/// <param name="Shape">What looks out behind it; -1 for nothing.</param>
internal readonly record struct FogCloud(Vector2 Place, float Size, Color Color, int Shape);

/// <summary>The lilac ground of a bank, which thins out at its edge. It lies below the clouds of all banks.</summary>
internal sealed class FogBed(IReadOnlyList<Vector2> places, float far, FogBank bank) : FogLayer("world/fog-bed")
{
    private static readonly Color Near = Color.Hex("#CFC2F3");
    private static readonly Color Far = Color.Hex("#E6DDFB");

    public override void Draw(Painter painter)
    {
        if (!IsLoaded || bank.Density <= 0)
            return;
        for (var i = 0; i < places.Count; i++)
            DrawOn(painter, 0, places[i], 1, Color.Lerp(Near, Far, places[i].Y / far).WithAlpha(bank.Density));
    }
}

/// <summary>Draws some of the world's drawings over and over.</summary>
internal abstract class FogLayer(params string[] drawings) : Renderer
{
    private readonly Sprite?[] _sprites = new Sprite?[drawings.Length];
    private bool _isUsing;

    protected bool IsLoaded => _sprites[0] != null;

    protected void DrawOn(Painter painter, int drawing, Vector2 place, float scale, Color color)
    {
        if (_sprites[drawing] is not { } sprite)
            return;
        var size = sprite.Size * scale;
        painter.Sprite(sprite, Rect.Around(place + (new Vector2(0.5f) - sprite.Pivot) * size, size), color);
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
        for (var i = 0; i < drawings.Length; i++)
            _sprites[i] = sheet.Find(drawings[i]);
    }
}

/// <summary>Spreads the fog of a chapter: every place belongs to the road that is nearest to it, and is as hidden as that.</summary>
internal static class FogBanks
{
    /// <summary>So far the view reaches past the end of the land: what stands there needs room for its tooltip below the controls.</summary>
    public const float Beyond = 6.5f;

    private const float Across = 2.2f;
    private const float Along = 1.25f;

    // From cloud to cloud.
    private const float CloudsAcross = 3.4f;
    private const float CloudsAlong = 2.6f;

    /// <summary>What stands on a place reaches up so far.</summary>
    private const float Headroom = 3;

    /// <summary>Around the beginning of a road the fog is that of the road it leaves.</summary>
    private const float Junction = 2.5f;

    /// <summary>So far around what is hidden nothing is seen.</summary>
    private const float Cover = 2.4f;

    /// <summary>By so much a place counts as nearer to an item than to a bare road, for the fog's edge is soft.</summary>
    private const float Surroundings = 1.5f;

    /// <summary>By so much nearer than open land what is hidden must be for fog to lie between them.</summary>
    private const float Clearance = 5;

    private static readonly Color White = Color.White;
    private static readonly Color Lilac = Color.Hex("#EFE8FF");
    private static readonly Color Violet = Color.Hex("#D9CBF8");

    public static Dictionary<string, SceneObject> Make(ChapterLayout layout)
    {
        var sites = FindSites(layout);
        var size = layout.WorldSize;
        Dictionary<string, (List<Vector2> Bed, List<FogCloud> Clouds, SceneObject Bank)> banks =
            layout.Fogs.Keys.ToDictionary(name => name, name => (new List<Vector2>(), new List<FogCloud>(), new SceneObject(name)));

        // From the back to the front, so that near clouds lie over far ones.
        var row = 0;
        for (var y = size.Y; y > -Along; y -= Along, row++)
        {
            string? open = null;
            var from = 0f;
            for (var x = row % 2 * Across / 2 - Across / 2; x < size.X + Across; x += Across)
            {
                var fog = FogAt(sites, new(x, y));
                if (fog != null)
                    banks[fog].Bed.Add(new(x, y));
                if (fog == open)
                    continue;
                Close(open, from, x - Across / 2, y);
                (open, from) = (fog, x - Across / 2);
            }

            Close(open, from, size.X, y);
        }

        foreach (var place in CloudPlaces(size.X, 0, size.Y))
        {
            if (FogAt(sites, place) is { } fog)
                banks[fog].Clouds.Add(MakeCloud(place, isAtBorder: IsOpen(0, -CloudsAlong) || IsOpen(CloudsAcross, 0) || IsOpen(-CloudsAcross, 0)));

            bool IsOpen(float x, float y) => FogAt(sites, place + new Vector2(x, y)) == null;
        }

        foreach (var (bed, clouds, bank) in banks.Values)
            Fill(bank, bed, clouds, size.Y);
        return banks.ToDictionary(entry => entry.Key, entry => entry.Value.Bank);

        void Close(string? fog, float left, float right, float y)
        {
            if (fog != null && right > left)
                banks[fog].Bank.Add(MakeRow(new((left + right) / 2, y), new(right - left, Along)));
        }
    }

    /// <summary>The fog behind the end of the land. It never lifts.</summary>
    public static SceneObject MakeHorizon(Vector2 size)
    {
        List<Vector2> bed = [];
        for (var y = size.Y - 0.5f; y < size.Y + Beyond + Along; y += Along)
        {
            for (var x = 0f; x < size.X + Across; x += Across)
                bed.Add(new(x, y));
        }

        var horizon = new SceneObject("Horizon");
        Fill(horizon, bed, [.. CloudPlaces(size.X, size.Y - 0.5f, size.Y + Beyond).Select(place => MakeCloud(place, isAtBorder: place.Y < size.Y + CloudsAlong))], size.Y);
        return horizon;
    }

    private static void Fill(SceneObject bank, List<Vector2> bed, List<FogCloud> clouds, float far)
    {
        var drifting = new FogBank(clouds) { Order = DepthOrder.Above + 1 };
        bank.Add(new FogBed(bed, far, drifting) { Order = DepthOrder.Above });
        bank.Add(drifting);
    }

    private static IEnumerable<Vector2> CloudPlaces(float width, float near, float far)
    {
        var row = 0;
        for (var y = far; y > near - CloudsAlong / 2; y -= CloudsAlong, row++)
        {
            for (var x = row % 2 * CloudsAcross / 2; x < width + CloudsAcross; x += CloudsAcross)
                yield return new(x + MathF.Sin(x * 2.3f + y) * 0.7f, y + MathF.Sin(x * 1.7f + row) * 0.6f);
        }
    }

    private static FogCloud MakeCloud(Vector2 place, bool isAtBorder)
    {
        var sort = (int)MathF.Abs(place.X * 7 + place.Y * 13);
        var size = 0.8f + sort % 5 * 0.12f;
        return isAtBorder ? new(place, size, White, -1) : new(place, size, sort % 3 == 0 ? Violet : Lilac, sort % 4 == 0 ? sort / 4 % 4 : -1);
    }

    private static string? FogAt(List<Site> sites, Vector2 point)
    {
        var (place, fog, _) = sites.MinBy(site => MathF.Sqrt(DistanceSquared(site.Place, point)) - (site.IsItem ? Surroundings : 0));
        var distance = MathF.Sqrt(DistanceSquared(place, point));
        return fog == null || distance < Cover || !sites.Exists(site => site.Fog == null && DistanceSquared(site.Place, point) < (distance + Clearance) * (distance + Clearance)) ? fog : null;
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

    private static List<Site> FindSites(ChapterLayout layout)
    {
        var fogOf = layout.Fogs.SelectMany(fog => fog.Value.Hides.Select(spawn => (spawn, fog.Key))).ToDictionary(entry => entry.spawn, entry => entry.Key);
        List<Site> sites = [.. layout.Spawns.Select(spawn => new Site(layout.Place(spawn.Value, 0), fogOf.GetValueOrDefault(spawn.Key), IsItem: true))];
        sites.Add(new(layout.Place(layout.Start), null, IsItem: false));
        foreach (var (road, points) in layout.Roads)
        {
            string? fog = fogOf.FirstOrDefault(entry => entry.Key.StartsWith($"{road}_", StringComparison.Ordinal)).Value;

            var places = points.Select(layout.Place).ToList();
            sites.AddRange(places.SkipWhile(place => Vector2.Distance(place, places[0]) < Junction).Select(place => new Site(place, fog, IsItem: false)));
        }

        return sites;
    }

    private readonly record struct Site(Vector2 Place, string? Fog, bool IsItem);

    private static float DistanceSquared(Vector2 site, Vector2 point) =>
        Vector2.DistanceSquared(site with { Y = Math.Clamp(point.Y, site.Y, site.Y + Headroom) }, point);
}
