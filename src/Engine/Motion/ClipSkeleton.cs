namespace Oravine.Engine.Motion;

/// <summary>
/// A figure made of scene objects, whose animations are clips. It plays one on each of its tracks; a higher track has the
/// last word on what both of them move.
/// </summary>
public sealed class ClipSkeleton : MovingComponent, ISkeleton
{
    private readonly Dictionary<string, Clip> _clips = [];
    private readonly List<Track> _tracks = [];
    private Pose? _rest;

    /// <summary>An animation has begun on a track.</summary>
    public event Action<int, SkeletonEntry>? Started;

    /// <summary>Another one, or none, has taken its place.</summary>
    public event Action<int, SkeletonEntry>? Ended;

    /// <summary>It has played out, for a loop each time.</summary>
    public event Action<int, SkeletonEntry>? Completed;

    /// <summary>It has come to one of its clip's events.</summary>
    public event Action<int, SkeletonEntry, ClipEvent>? Told;

    public IReadOnlyList<string> AnimationNames => [.. _clips.Keys];

    public SkeletonEntry? Current => On(0);

    public float TimeScale { get; set; } = 1f;

    /// <summary>Whether the figure stands still and keeps what it plays.</summary>
    public bool IsFrozen { get; set; }

    /// <summary>What plays, by the tracks.</summary>
    public IEnumerable<(int Track, SkeletonEntry Entry)> Playing => _tracks.Where(track => track.Entry != null).Select(track => (track.Index, track.Entry!));

    public ClipSkeleton Add(Clip clip)
    {
        _clips[clip.Name] = clip;
        return this;
    }

    public SkeletonEntry? On(int track) => _tracks.Find(played => played.Index == track)?.Entry;

    public SkeletonEntry SetAnimation(string name, bool loops) => SetAnimation(0, name, loops);

    /// <param name="mix">Seconds of blending over from how the figure stands now.</param>
    public SkeletonEntry SetAnimation(int track, string name, bool loops, float mix = 0f)
    {
        var entry = Make(name, loops, 0f, mix);
        var played = TrackOf(track);
        played.Queue.Clear();
        Begin(played, entry);
        return entry;
    }

    public SkeletonEntry AddAnimation(string name, bool loops, float delay = 0f) => AddAnimation(0, name, loops, delay);

    public SkeletonEntry AddAnimation(int track, string name, bool loops, float delay, float mix = 0f)
    {
        var entry = Make(name, loops, delay, mix);
        var played = TrackOf(track);
        if (played.Entry == null)
            Begin(played, entry);
        else
            played.Queue.Enqueue(entry);
        return entry;
    }

    public void ClearTrack() => ClearTrack(0);

    /// <param name="mix">Seconds in which the figure goes back to how it stood at first; at 0 it stays as it is.</param>
    public void ClearTrack(int track, float mix = 0f)
    {
        if (_tracks.Find(known => known.Index == track) is not { } played)
            return;
        played.Queue.Clear();
        Leave(played);
        played.State = null;
        (played.From, played.Mixed, played.MixDuration) = mix > 0f ? (new Pose(Owner), 0f, mix) : (null, 0f, 0f);
    }

    /// <summary>Puts the figure back to how it stood before its first animation.</summary>
    public void ShowRest() => _rest?.Blend(0f);

    protected override void Advance(float seconds)
    {
        if (IsFrozen)
            return;
        // A listener may begin another animation.
        for (var i = 0; i < _tracks.Count; i++)
            Advance(_tracks[i], seconds * TimeScale);
    }

    private void Advance(Track track, float left)
    {
        if (track.Entry is not { } entry || track.State is not { } state)
        {
            if (track.From != null)
                _rest?.Blend(0f);
            Mix(track, left);
            return;
        }

        if (entry.Delay > 0f)
        {
            entry.Delay -= left;
            left = -entry.Delay;
            if (left <= 0f)
                return;
        }

        var loops = state.NormalizedTime;
        state.Advance(left * entry.TimeScale);
        Mix(track, left);
        if (MathF.Floor(state.NormalizedTime) <= MathF.Floor(loops))
            return;

        // The last pose stays until something else plays.
        entry.RaiseEnded();
        Completed?.Invoke(track.Index, entry);
        if (entry == track.Entry && track.Queue.TryDequeue(out var next))
            Begin(track, next);
    }

    private static void Mix(Track track, float seconds)
    {
        if (track.From == null)
            return;
        track.Mixed += seconds;
        track.Entry?.MixTime = track.Mixed;
        if (track.Mixed >= track.MixDuration)
            track.From = null;
        else
            track.From.Blend(track.Mixed / track.MixDuration);
    }

    private Track TrackOf(int index)
    {
        if (_tracks.Find(known => known.Index == index) is { } track)
            return track;
        track = new(index);
        _tracks.Insert(_tracks.Count(known => known.Index < index), track);
        return track;
    }

    private SkeletonEntry Make(string name, bool loops, float delay, float mix) => _clips.TryGetValue(name, out var clip)
        ? new(name, clip.Length, loops, delay) { MixDuration = mix }
        : throw new ArgumentException($"'{Owner.Name}' has no animation '{name}'");

    private void Begin(Track track, SkeletonEntry entry)
    {
        _rest ??= new(Owner);
        Leave(track);
        track.Entry = entry;
        track.State = entry.State = new(entry.Name, _clips[entry.Name], Owner) { Loops = entry.Loops, Heard = told => Told?.Invoke(track.Index, entry, told) };
        (track.From, track.Mixed, track.MixDuration) = entry.MixDuration > 0f ? (new Pose(Owner), 0f, entry.MixDuration) : (null, 0f, 0f);
        Started?.Invoke(track.Index, entry);
    }

    private void Leave(Track track)
    {
        (var left, track.Entry) = (track.Entry, null);
        if (left != null)
            Ended?.Invoke(track.Index, left);
    }

    private sealed class Track(int index)
    {
        public int Index => index;

        public Queue<SkeletonEntry> Queue { get; } = new();

        public SkeletonEntry? Entry { get; set; }

        public ClipState? State { get; set; }

        public Pose? From { get; set; }

        public float Mixed { get; set; }

        public float MixDuration { get; set; }
    }
}
