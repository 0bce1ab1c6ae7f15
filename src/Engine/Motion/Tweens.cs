using Oravine.Engine.Scenes;

namespace Oravine.Engine.Motion;

/// <summary>All tweens of the running world.</summary>
public static class Tweens
{
    private static readonly List<Tween> All = [];

    static Tweens()
    {
        Phases.Motion.Add(static () => Step(late: false));
        Phases.LateMotion.Add(static () => Step(late: true));
        Stage.Closed += All.Clear;
    }

    /// <summary>The tweens that move now: neither paused nor inside a sequence.</summary>
    public static IEnumerable<Tween> Playing => All.Where(tween => tween.IsPlaying).ToList();

    /// <summary>Fills a list that is kept by the caller, for those who ask each frame.</summary>
    public static void CollectPlaying(List<Tween> playing)
    {
        foreach (var tween in All)
        {
            if (tween.IsPlaying)
                playing.Add(tween);
        }
    }

    /// <summary>Kills, or completes, all tweens of a target; tells how many there were.</summary>
    public static int Kill(object target, bool complete = false) => End(tween => tween.Target == target, complete);

    public static int KillAll(bool complete = false) => End(static _ => true, complete);

    internal static void Add(Tween tween) => All.Add(tween);

    private static int End(Predicate<Tween> isMeant, bool complete)
    {
        var meant = All.FindAll(tween => tween is { IsActive: true, IsNested: false } && isMeant(tween));
        foreach (var tween in meant)
        {
            if (complete)
                tween.Complete();
            else
                tween.Kill();
        }

        return meant.Count;
    }

    private static void Step(bool late)
    {
        // What a callback begins now moves from the next frame on.
        var count = All.Count;
        for (var i = 0; i < count && i < All.Count; i++)
        {
            var tween = All[i];
            if (!tween.IsPlaying || tween.IsLate != late)
                continue;
            try
            {
                tween.Advance(tween.IsUnscaled ? Stage.Clock.UnscaledDelta : Stage.Clock.Delta);
            }
            catch (Exception e)
            {
                Log.Exception(e);
                tween.Kill();
            }
        }

        if (late)
            All.RemoveAll(static tween => !tween.IsActive || tween.IsNested);
    }
}
