namespace Oravine.Game.Events.Expedition.World.Scenery;

/// <summary>What the explorer can do.</summary>
internal static class ExplorerClips
{
    private const float Unit = 1 / WorldArt.UnitsPerWorldUnit;

    /// <param name="Actions">Which it plays by default. Items ask for others by their names.</param>
    public sealed record Movement(string Name, float Length, bool Loops, Action<Clip, string, bool> Move, params IReadOnlyList<CharacterAction> Actions);

    public static readonly Movement[] All =
    [
        new("walk", 0.56f, true, Walk, CharacterAction.MOVE),
        new("idle", 2.4f, true, Rest, CharacterAction.IDLE),
        new("dig", 1.2f, false, Dig),
        new("open", 0.8f, false, Open),
        new("cheer", 1.1f, false, Cheer, CharacterAction.FINISH_CHAPTER, CharacterAction.COMPLETED, CharacterAction.FINISH_INTERACTION),
        new("vanish", 0.5f, false, (clip, view, _) => Shrink(clip, view, 1, 0), CharacterAction.TELEPORT),
        new("appear", 0.5f, false, (clip, view, _) => Shrink(clip, view, 0, 1), CharacterAction.TELEPORT_OUT),
    ];

    /// <param name="index">Of the view among its neighbours.</param>
    public static void AddTo(ClipSkeleton skeleton, int index, string view)
    {
        foreach (var movement in All)
        {
            var clip = new Clip($"{movement.Name}-{view}", movement.Length, movement.Loops);

            // Every clip begins from the pose at rest, whatever played before.
            clip.Track("", Level(index), static (figure, shown) => ShowView(figure, (int)shown));
            clip.Track(view, Level(1), static (body, scale) => (body.Scale, body.Position) = (new(scale), Vector3.Zero));
            foreach (var part in (string[])["FarLeg", "NearLeg", "FarArm", "NearArm", "Body", "Head"])
                clip.Turn($"{view}/{part}", Level(part == "FarArm" ? 14 : part == "NearArm" ? -14 : 0));
            clip.Track($"{view}/NearArm/Spade", Level(movement.Name == "dig" ? 1 : 0), static (spade, shown) => spade.Active = shown > 0.5f);
            movement.Move(clip, view, view is "side" or "half" or "halfback");
            skeleton.Add(clip);
        }
    }

    /// <summary>Ends when the figure rests again as before, or does something else.</summary>
    /// <param name="resting">What it plays now. One that is busy already is left alone.</param>
    public static Task Cheer(ISkeleton skeleton, SkeletonEntry resting)
    {
        if (!resting.Name.StartsWith("idle-", StringComparison.Ordinal))
            return Task.CompletedTask;
        var cheer = skeleton.SetAnimation(resting.Name.Replace("idle", "cheer"), loops: false);
        skeleton.AddAnimation(resting.Name, loops: true);
        return Wait.Until(() => skeleton.Current != cheer || skeleton is not Component { IsLive: true });
    }

    private static void ShowView(SceneObject figure, int shown)
    {
        for (var i = 0; i < figure.Children.Count; i++)
            figure.Children[i].Active = i == shown;
    }

    private static void Walk(Clip clip, string view, bool isFromTheSide)
    {
        var (step, swing) = isFromTheSide ? (30f, 26f) : (9f, 12f);
        clip.Turn($"{view}/FarLeg", Swing(clip, step)).Turn($"{view}/NearLeg", Swing(clip, -step));
        clip.Turn($"{view}/FarArm", Swing(clip, -swing, 10)).Turn($"{view}/NearArm", Swing(clip, swing, -10));
        clip.Turn($"{view}/Head", Swing(clip, 2));
        clip.Track(view, Hops(clip, 5), static (body, height) => body.Position = new(0, height * Unit, 0));
    }

    private static void Rest(Clip clip, string view, bool isFromTheSide)
    {
        clip.Turn($"{view}/Head", Swing(clip, 2.5f));
        clip.Track(view, Curve.Smooth((0, 1), (clip.Length / 2, 1.025f), (clip.Length, 1)), static (body, height) => body.Scale = new(2 - height, height, 1));
    }

    /// <summary>Three strokes with the spade.</summary>
    private static void Dig(Clip clip, string view, bool isFromTheSide)
    {
        var third = clip.Length / 3;
        clip.Turn($"{view}/NearArm", Curve.Smooth(
            (0, 20), (third * 0.6f, 115), (third, 40), (third * 1.6f, 115), (third * 2, 40), (third * 2.6f, 115), (clip.Length, 20)));
        clip.Turn($"{view}/Body", Curve.Smooth((0, 0), (third, -7), (third * 1.6f, 2), (third * 2, -7), (third * 2.6f, 2), (clip.Length, 0)));
        clip.Track(view, Hops(clip, 3), static (body, height) => body.Position = new(0, height * Unit, 0));
    }

    private static void Open(Clip clip, string view, bool isFromTheSide)
    {
        clip.Turn($"{view}/NearArm", Curve.Smooth((0, -14), (clip.Length * 0.4f, 100), (clip.Length, -14)));
        clip.Turn($"{view}/FarArm", Curve.Smooth((0, 14), (clip.Length * 0.4f, 110), (clip.Length, 14)));
    }

    private static void Cheer(Clip clip, string view, bool isFromTheSide)
    {
        clip.Turn($"{view}/NearArm", Curve.Smooth((0, -14), (0.2f, -150), (0.45f, -120), (0.7f, -150), (clip.Length, -14)));
        clip.Turn($"{view}/FarArm", Curve.Smooth((0, 14), (0.2f, 150), (0.45f, 120), (0.7f, 150), (clip.Length, 14)));
        clip.Track(view, Hops(clip, 34), static (body, height) => body.Position = new(0, height * Unit, 0));
    }

    private static void Shrink(Clip clip, string view, float from, float to) =>
        clip.Track(view, Curve.EaseInOut(0, from, clip.Length, to), static (body, scale) => body.Scale = new(scale, scale * (1.6f - 0.6f * scale), 1));

    private static Curve Level(float value) => new(new CurveKey(0, value));

    private static Curve Swing(Clip clip, float degrees, float around = 0) => Curve.Smooth(
        (0, around), (clip.Length / 4, around + degrees), (clip.Length / 2, around), (clip.Length * 0.75f, around - degrees), (clip.Length, around));

    /// <summary>Two to a clip.</summary>
    private static Curve Hops(Clip clip, float height) =>
        Curve.Smooth((0, 0), (clip.Length / 4, height), (clip.Length / 2, 0), (clip.Length * 0.75f, height), (clip.Length, 0));
}
