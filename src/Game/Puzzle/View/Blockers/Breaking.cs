using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Puzzle.View.Blockers;

/// <summary>How blockers answer a hit, and how they end.</summary>
internal static class Breaking
{
    // Turning on by this angle from part to part spreads any number of them evenly.
    private const float GoldenAngle = 2.4f;

    private const double LeastSecondsBetweenSounds = 0.04;

    private static readonly Mesh Piece = Meshes.RoundedBox(Vector3.One, 0.2f, steps: 1);

    /// <summary>Everything right below the object flies apart, tumbles and shrinks to nothing.</summary>
    public static Tween BreakApart(this SceneObject whole, float seconds = 0.5f, float width = 1.6f)
    {
        var parts = whole.Children.Where(static part => part.Exists()).Select(static part => (part, part.Position, part.Rotation, part.Scale)).ToArray();
        return Tween.To(0f, 1f, seconds, t =>
        {
            for (var i = 0; i < parts.Length; i++)
            {
                var (part, place, rotation, scale) = parts[i];
                var (sin, cos) = MathF.SinCos(i * GoldenAngle);
                part.Position = place + new Vector3(cos, 0, sin) * (width * t) + Vector3.UnitY * (5 * t * (1.1f - t));
                part.Rotation = rotation * Rotations.FromEuler(260 * t * cos, 180 * t, 260 * t * sin);
                part.Scale = scale * (1 - t * t * t);
            }
        }).Ease(Ease.OutSine).Of(whole);
    }

    /// <summary>Pieces of a surface fly away from a place on an object, and are gone by themselves.</summary>
    public static void Burst(this SceneObject place, Material surface, Vector3 from, float size = 0.34f, int count = 9)
    {
        var pieces = new SceneObject("Pieces") { Position = from };
        for (var i = 0; i < count; i++)
        {
            var (sin, cos) = MathF.SinCos(i * GoldenAngle);
            pieces.Add(PieceOf(surface, new(cos * size, i % 3 * size * 0.6f, sin * size), size * (0.7f + i % 3 * 0.25f)));
        }

        place.Add(pieces);
        pieces.BreakApart(0.55f, width: 1.3f).OnKill(pieces.Destroy);
    }

    public static SceneObject PieceOf(Material surface, Vector3 place, float size) =>
        new("Piece") { Position = place, Scale = new(size), Content = [new MeshRenderer(Piece, surface)] };

    /// <summary>Makes a system throw crumbs whenever it is asked to, and puts it on an object of its own.</summary>
    public static SceneObject Crumbs(ParticleSystem crumbs)
    {
        crumbs.PlaysOnEnable = false;
        crumbs.StartTurn = (0, 360);
        crumbs.TurnSpeed = (-400, 400);
        crumbs.SizeOverLife = Curve.Through((0, 1), (0.6f, 0.9f), (1, 0));
        return new("Crumbs") { crumbs, new ParticleRenderer { Sprite = Pictures.Get("toys/crumb", 32), Order = 2 } };
    }

    /// <summary>Rattles, as something that holds.</summary>
    public static Tween Rattle(this SceneObject shaken, float degrees = 6)
    {
        Tweens.Kill(shaken, complete: true);
        return Tween.To(0f, 1f, 0.4f, t => shaken.Rotation = Rotations.FromEuler(0, degrees * MathF.Sin(t * MathF.PI * 6) * (1 - t), 0))
            .Ease(Ease.Linear).Of(shaken);
    }

    /// <summary>Gives way under a hit and comes back.</summary>
    public static Tween Bump(this SceneObject hit, float much = 0.12f)
    {
        Tweens.Kill(hit, complete: true);
        return hit.PunchScale(new(much, -much, much), 0.3f, swings: 4);
    }

    /// <summary>Several that answer to the same hit sound as one: their loudness would add up.</summary>
    public static void Sound(string clip, float volume = 1)
    {
        var earliest = Stage.Clock.RealTime - LeastSecondsBetweenSounds;
        if (!Audio.Plays.Any(play => play.Clip == clip && play.Time > earliest))
            SoundManager.Instance?.PlaySoundFx(AudioClip.Get(clip), volume, isLooping: false);
    }
}
