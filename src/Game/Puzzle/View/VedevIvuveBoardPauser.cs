namespace Oravine.Game.Puzzle.View;

/// <summary>
/// Freezes everything that moves on the board: tweens, animators, clips and particles. What the animation scheduler
/// plays itself is left to it, and what belongs to a bullet moves on.
/// </summary>
internal sealed class VedevIvuveBoardPauser
{
    // Each frozen thing with what sets it going again.
    private readonly Dictionary<object, Action> _frozen = [];
    private readonly List<SceneObject> _excludedRoots = [];
    private readonly List<Tween> _playing = [];
    private IReadOnlyList<Tween> _scheduled = [];
    private IReadOnlyList<Tween> _excluded = [];

    public SceneObject? Root { get; set; }

    public bool IsPaused { get; private set; }

    public void Pause(IReadOnlyList<Tween> scheduledTweens, IReadOnlyList<Tween> excludedTweens)
    {
        if (IsPaused || !Root.Exists())
            return;

        IsPaused = true;
        (_scheduled, _excluded) = (scheduledTweens, excludedTweens);
        foreach (var tween in excludedTweens)
            if (TargetOf(tween) is { } target)
                _excludedRoots.Add(target);
        PauseTweens(includeThoseWithoutObject: true);
        PauseComponents();
    }

    /// <summary>Whatever has begun on the board since then freezes too.</summary>
    public void PauseNewlyStarted()
    {
        if (!IsPaused || !Root.Exists())
            return;
        PauseTweens(includeThoseWithoutObject: false);
        PauseComponents();
    }

    public void Resume()
    {
        IsPaused = false;
        foreach (var resume in _frozen.Values)
            resume();
        _frozen.Clear();
        _excludedRoots.Clear();
        (_scheduled, _excluded) = ([], []);
    }

    public bool IsBoardElement(SceneObject? target)
        => target.Exists() && Root.Exists() && target!.IsBelow(Root!) && !_excludedRoots.Exists(target.IsBelow);

    private void PauseTweens(bool includeThoseWithoutObject)
    {
        _playing.Clear();
        Tweens.CollectPlaying(_playing);
        foreach (var tween in _playing)
        {
            if (_scheduled.Contains(tween) || _excluded.Contains(tween))
                continue;
            var target = TargetOf(tween);
            if (target == null ? !includeThoseWithoutObject : !IsBoardElement(target))
                continue;
            tween.Pause();
            _frozen.TryAdd(tween, tween.Play);
        }
    }

    private void PauseComponents()
    {
        foreach (var animator in Root!.GetAllBelow<Animator>())
            if (animator.Speed != 0 && IsBoardElement(animator.Owner))
            {
                var speed = animator.Speed;
                animator.Speed = 0;
                _frozen.TryAdd(animator, () => animator.Speed = speed);
            }

        foreach (var player in Root!.GetAllBelow<ClipPlayer>())
            if (player.IsPlaying && IsBoardElement(player.Owner))
                foreach (var state in player.States)
                    if (state is { Enabled: true, Speed: not 0 })
                    {
                        var speed = state.Speed;
                        state.Speed = 0;
                        _frozen.TryAdd(state, () => state.Speed = speed);
                    }

        foreach (var particles in Root!.GetAllBelow<ParticleSystem>())
            if (particles is { IsPlaying: true, IsPaused: false } && IsBoardElement(particles.Owner))
            {
                particles.Pause(withChildren: false);
                _frozen.TryAdd(particles, () => Resume(particles));
            }
    }

    // Particles of an object that was put away meanwhile would hang in the air when it comes back.
    private static void Resume(ParticleSystem particles)
    {
        if (!particles.Exists() || !particles.IsPaused)
            return;
        if (particles.Owner.IsActive)
            particles.Play(withChildren: false);
        else
            particles.Stop(withChildren: false, clear: true);
    }

    private static SceneObject? TargetOf(Tween tween) => tween.Target switch
    {
        SceneObject target when target.Exists() => target,
        Component component when component.Exists() => component.Owner,
        _ => null,
    };
}
