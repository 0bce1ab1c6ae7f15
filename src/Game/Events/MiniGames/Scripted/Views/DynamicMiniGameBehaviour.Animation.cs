/*
 * Carries out a script's calls on skeletons, animators, sounds and particles, and subscribes it to
 * skeleton events. TryCallAnimation picks the operation by name, finds the component through its
 * binding key and checks the arguments with small helpers that throw on a bad value. Skeletons are
 * reached through SpineState, which first has the view remember their state and then unfreezes
 * them, so code that changes one should get it from there.
 */
using Newtonsoft.Json.Linq;

namespace Oravine.Game.Events.MiniGames.Scripted.Views;

public sealed partial class DynamicMiniGameBehaviour
{
    private const int MaxTracks = 32;
    private const int MaxParticles = 10000;

    /// <summary>
    /// False means only that the operation isn't one of these, so that the caller can look
    /// elsewhere. A known operation returns true, with a null result if it has nothing to tell, or
    /// throws.
    /// </summary>
    private bool TryCallAnimation(string operation, JObject args, out object? result)
    {
        var key = (string?)args["key"];
        result = null;
        switch (operation)
        {
            case "spine.play" or "spine.queue":
                result = PlaySpine(key, args, isQueued: operation == "spine.queue");
                return true;
            case "spine.clear":
                SpineState(key).ClearTrack(TrackOf(args), AtLeastZero(args, "mix"));
                return true;
            case "spine.speed":
                var skeleton = SpineState(key);
                // Called only for its check: the speed applies to the whole skeleton, but a track
                // out of range is still refused.
                TrackOf(args);
                // The pattern also refuses NaN, which is not >= 0.
                skeleton.TimeScale = ScriptValues.Float(args["value"]) is >= 0 and var speed ? speed : throw new ArgumentOutOfRangeException("speed");
                return true;
            case "animator.play":
                PlayAnimator(GetBinding<Animator>(key), args);
                return true;
            case "animator.read":
                result = ReadAnimator(GetBinding<Animator>(key), args);
                return true;
            case "audio.oneShot":
                // A call without a volume plays at full volume, 1.
                var volume = args["volume"] == null ? 1 : ScriptValues.Float(args["volume"]);
                if (volume is < 0 or > 1)
                    throw new ArgumentOutOfRangeException(nameof(volume));
                ScriptSounds.PlayOnce(GetBinding<AudioSource>(key), GetBinding<AudioClip>((string?)args["clip"]), volume);
                return true;
            case "audio.clip":
                var source = GetBinding<AudioSource>(key);
                // Goes through the view, like the properties in the table, instead of setting the
                // clip directly.
                WriteRememberedProperty(source, "clip", GetBinding<AudioClip>((string?)args["clip"]), () => source.Clip!, clip => source.Clip = clip);
                return true;
            case "particles.emit":
                var count = ScriptValues.Int(args["count"]);
                // Both 0 and 10000 are allowed.
                if (count is < 0 or > MaxParticles)
                    throw new ArgumentOutOfRangeException(nameof(count));
                GetBinding<ParticleSystem>(key).Emit(count);
                return true;
            default:
                return false;
        }
    }

    private object PlaySpine(string? key, JObject args, bool isQueued)
    {
        var (skeleton, track, animation) = (SpineState(key), TrackOf(args), (string?)args["animation"]);
        // Checked before the skeleton is asked to play, so an unknown name leaves its tracks as
        // they are.
        if (string.IsNullOrEmpty(animation) || !skeleton.AnimationNames.Contains(animation))
            throw new ArgumentException($"Unknown skeletal animation: {animation}");
        var (mix, loops) = (AtLeastZero(args, "mix"), (bool?)args["loop"] ?? false);
        // A queued animation is added to its track and may have a delay, 0 if none is given;
        // otherwise it is set on the track at once, and a delay is ignored.
        var entry = isQueued
            ? skeleton.AddAnimation(track, animation, loops, args["delay"] == null ? 0 : ScriptValues.Float(args["delay"]), mix)
            : skeleton.SetAnimation(track, animation, loops, mix);
        return new { track, animation, duration = entry.AnimationEnd };
    }

    /// <summary>The figure of a binding, awake. How it stood and what it played comes back when the view detaches.</summary>
    private ClipSkeleton SpineState(string? key)
    {
        var skeleton = GetBinding<SceneObject>(key).Get<ClipSkeleton>() ?? throw new ArgumentException("Binding needs a skeleton component.");
        // The outer lambda takes the snapshot and returns the one that restores it. It has to be
        // handed over before IsFrozen changes below, or the figure would be remembered as awake.
        RememberProperty(skeleton, "spine", () =>
        {
            var (speed, isFrozen) = (skeleton.TimeScale, skeleton.IsFrozen);
            // ToList copies names, loops and times now; a lazy query would run at the restoring
            // and find what the script left playing.
            var played = skeleton.Playing.Select(playing => (playing.Track, playing.Entry.Name, playing.Entry.Loops, playing.Entry.TrackTime)).ToList();
            return () =>
            {
                // The figure may have been destroyed before its state is put back.
                if (!skeleton.Exists())
                    return;
                // Runs over a copy, because clearing a track changes what is playing.
                foreach (var (track, _) in skeleton.Playing.ToList())
                    skeleton.ClearTrack(track);
                // The rest pose comes before the old animations, so that parts which these don't
                // move keep nothing of the script's pose.
                skeleton.ShowRest();
                foreach (var (track, name, loops, time) in played)
                    skeleton.SetAnimation(track, name, loops).TrackTime = time;
                (skeleton.TimeScale, skeleton.IsFrozen) = (speed, isFrozen);
            };
        });
        skeleton.IsFrozen = false;
        return skeleton;
    }

    /// <summary>
    /// Returns the action that ends the subscription. It removes the same local function from the
    /// same skeleton, so the caller must keep it and run it once the script stops listening. An
    /// unknown event name throws without subscribing anything.
    /// </summary>
    private Action SubscribeSpine(string? key, string? eventName, int subscription)
    {
        var skeleton = SpineState(key);
        // The subscription's number goes along with each event to tell which listener it is for.
        void OnEntry(int track, SkeletonEntry entry) => EmitComponentEvent(subscription, new { track, animation = entry.Name });
        void OnTold(int track, SkeletonEntry entry, ClipEvent told) => EmitComponentEvent(
            subscription, new { track, animation = entry.Name, name = told.Method, intValue = told.Whole, floatValue = told.Number, stringValue = told.Text });
        switch (eventName)
        {
            case "event":
                skeleton.Told += OnTold;
                return () => skeleton.Told -= OnTold;
            case "complete":
                skeleton.Completed += OnEntry;
                return () => skeleton.Completed -= OnEntry;
            case "start":
                skeleton.Started += OnEntry;
                return () => skeleton.Started -= OnEntry;
            case "end":
                skeleton.Ended += OnEntry;
                return () => skeleton.Ended -= OnEntry;
            default:
                throw new ArgumentException($"Unsupported skeletal animation event: {eventName}");
        }
    }

    private static void PlayAnimator(Animator animator, JObject args)
    {
        var state = (string?)args["state"] ?? "";
        // Layer 0 is the only one accepted, and it is also the default. A missing state becomes an
        // empty name, which must pass Has like the others.
        if (((int?)args["layer"] ?? 0) != 0 || !animator.Has(state))
            throw new ArgumentException($"Unknown animator state or layer: {state}");
        var (time, mix) = (args["time"] == null ? 0 : ScriptValues.Float(args["time"]), args["mix"] == null ? 0 : ScriptValues.Float(args["mix"]));
        // Both numbers are checked before the animator is touched, so a refused call leaves it
        // playing as before.
        if (time < 0 || mix < 0)
            throw new ArgumentOutOfRangeException(null, "Animation time and mix must be nonnegative.");
        // Without a mix the state starts at once. CrossFade takes the mix before the time.
        if (mix == 0)
            animator.Play(state, time);
        else
            animator.CrossFade(state, mix, time);
    }

    private static object ReadAnimator(Animator animator, JObject args)
    {
        if (((int?)args["layer"] ?? 0) is var layer && layer != 0)
            throw new ArgumentOutOfRangeException(nameof(layer));
        // Null if there is no state; the answer then has the hash of an empty name, zero times and
        // no loop. HashOf serves here because string.GetHashCode differs from one process to the
        // next.
        var state = animator.State;
        return new
        {
            hash = HashOf(state?.Name ?? ""), time = state?.NormalizedTime ?? 0, duration = state?.Length ?? 0, loop = state?.Loops ?? false,
            transitioning = animator.IsBlending,
        };
    }

    /// <summary>The same number for the same name, in each run.</summary>
    private static int HashOf(string name) => name.Aggregate(unchecked((int)2166136261), static (hash, letter) => unchecked((hash ^ letter) * 16777619));

    /// <summary>
    /// A missing track is 0; 0 to 31 pass, while -1 and 32 throw.
    /// </summary>
    private static int TrackOf(JObject args) => ((int?)args["track"] ?? 0) is >= 0 and < MaxTracks and var track ? track : throw new ArgumentOutOfRangeException(nameof(track));

    /// <summary>
    /// A missing argument counts as 0. A negative one or NaN throws, with the argument's name in
    /// the exception.
    /// </summary>
    private static float AtLeastZero(JObject args, string name) => args[name] == null ? 0
        : ScriptValues.Float(args[name]) is >= 0 and var value ? value : throw new ArgumentOutOfRangeException(name);
}
