using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Bullets;

/// <summary>A bullet on its way, stretched along it, with a trail that fades behind.</summary>
public sealed class VedevIvuveBulletView(MeshRenderer body, MeshRenderer trail) : Component
{
    private const float Stretch = 2.2f;
    private const float TrailWidth = 0.3f;
    private const float LongestTrail = 2.4f;

    private static readonly Dictionary<Material, Material> Trails = [];

    private Vector3 _from;
    private Vector3 _to;
    private float _seconds;
    private float _passed;

    [Template("Puzzle/BulletView")]
    public static SceneObject Build()
    {
        var body = new MeshRenderer(ToyMeshes.Bullet, ToyMaterials.Paper);
        var trail = new MeshRenderer(ToyMeshes.Ground, ToyMaterials.Shadow);
        return new("Bullet")
        {
            new SceneObject("Body") { Scale = new(1, 1, Stretch), Content = [body] },
            new SceneObject("Trail") { trail },
            new VedevIvuveBulletView(body, trail),
        };
    }

    public void Fire(Vector3 from, Vector3 to, Material color, float seconds)
    {
        (_from, _to, _seconds, _passed) = (from, to, seconds, 0);
        body.Material = color;
        trail.Material = TrailOf(color);
        Owner.Position = from;
        Owner.Rotation = Rotations.Look(to - from);
        DrawTrail(0);
    }

    /// <summary>Flies on for this time; false when it has arrived.</summary>
    public bool Fly(float seconds)
    {
        _passed += seconds;
        if (_passed >= _seconds)
            return false;
        Owner.Position = Vector3.Lerp(_from, _to, _passed / _seconds);
        DrawTrail(Vector3.Distance(_from, Owner.Position));
        return true;
    }

    private void DrawTrail(float flown)
    {
        var length = MathF.Min(flown, LongestTrail);
        trail.Owner.Position = new(0, 0, -length / 2);
        trail.Owner.Scale = new(TrailWidth, 1, length);
    }

    /// <summary>Made in advance for the colours of a level, since a first shot must not wait for its picture.</summary>
    public static Material TrailOf(Material color)
    {
        if (Trails.TryGetValue(color, out var known))
            return known;
        var trail = new Material("Trail", Color.Lerp(color.Color, Color.White, 0.2f), Shading.Flat) { IsTransparent = true };
        trail.Properties.Set("_MainTex", Pictures.Get("toys/trail", 64).Texture);
        return Trails[color] = trail;
    }
}
