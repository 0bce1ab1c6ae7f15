namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Waits for animations in game time; while one is held at speed 0, so is the wait.</summary>
public static class AnimatorExtensions
{
    /// <summary>Seconds of the first clip of that name, 0 when there is none.</summary>
    public static float AnimationLength(this Animator animator, string animationName, bool applyAnimatorSpeed = false)
    {
        var length = animator.ClipLength(animationName);
        return applyAnimatorSpeed && animator.Speed != 0f ? length / animator.Speed : length;
    }

    /// <summary>Plays a state and waits until its length has passed.</summary>
    public static async Task PlayAsync(this Animator animator, string stateAndAnimationName, float normalizedTime = 0f)
    {
        animator.Play(stateAndAnimationName, normalizedTime);
        var remaining = Math.Clamp(1f - normalizedTime, 0f, 1f) * animator.StateLength(stateAndAnimationName);
        if (remaining >= 0.001f)
            await animator.WaitForAnimationAsync(remaining);
        else
            animator.Update(0f);
    }

    public static async Task WaitForAnimationAsync(this Animator animator, float timeLeft)
    {
        do
        {
            await Wait.NextFrame();
            if (!animator.Exists())
                return;
            if (animator.Speed != 0f)
                timeLeft -= Stage.Clock.Delta;
        }
        while (timeLeft > 0f);
    }

    /// <summary>Plays a clip and waits for a time of its state.</summary>
    public static Task PlayAsync(this ClipPlayer animation, string clipName, float duration)
    {
        animation.Play(clipName);
        return animation.WaitForStateAsync(animation[clipName], duration);
    }

    /// <summary>A state that is missing or held from the start does not hold the wait.</summary>
    public static async Task WaitForStateAsync(this ClipPlayer animation, ClipState? state, float duration)
    {
        var countsAlways = state is null or { Speed: 0f };
        do
        {
            await Wait.NextFrame();
            if (!animation.Exists())
                return;
            if (countsAlways || state!.Speed != 0f)
                duration -= Stage.Clock.Delta;
        }
        while (duration > 0f);
    }
}
