using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters.Buttons;

/// <summary>Switches the booster's picture on its button.</summary>
public sealed class BoosterButtonImageActivator(Picture boosterImage)
{
    /// <param name="hasFoot">It makes room for a caption below.</param>
    public void ActivateAll(bool hasFoot = true) => (boosterImage.Active, boosterImage.Offset) = (true, new(0, hasFoot ? 16 : 7));

    public void DeactivateAll() => boosterImage.Active = false;
}

/// <summary>How a booster's countdown comes, stands and goes.</summary>
public sealed class BoosterButtonTimerAnimationController(Element button, Element countdown)
{
    /// <summary>The button takes the booster that has flown to it, and the countdown springs up.</summary>
    public Task PlayButtonAnimationWithTimerState()
    {
        PlayTimerIdleAnimation();
        countdown.PopIn();
        return Punch(0.2f, 0.5f).Finished();
    }

    /// <summary>It stands still: nothing on the bar should draw the eye from the board.</summary>
    public void PlayTimerIdleAnimation()
    {
        Tweens.Kill(countdown, complete: true);
        countdown.Scale = Vector3.One;
    }

    public void PlayTimerFinishedAnimation() => Punch(0.1f, 0.3f);

    public void PlayDisAppearAnimation() => Punch(-0.15f, 0.3f);

    private Tween Punch(float size, float seconds)
    {
        Tweens.Kill(button, complete: true);
        button.Scale = Vector3.One;
        return button.PunchScale(new(size), seconds, swings: 3).Unscaled();
    }
}

/// <summary>Lets a booster's button beat when the holder is nearly full.</summary>
public sealed class BoosterButtonAnimationController : Component
{
    private Tween? _pulse;

    public float AnimationTime { get; init; } = 1;

    /// <summary>Only for players who have the alarms on.</summary>
    public void Alarm(int emptySlotCount)
    {
        if (GameSettingsData.IsBoosterAlarms)
            PlayAnimation(emptySlotCount);
    }

    /// <summary>One beat; two stronger ones at the last free slot.</summary>
    public void PlayAnimation(int emptySlotCount)
    {
        var (beats, growth) = emptySlotCount <= 1 ? (2, 0.2f) : (1, 0.1f);
        KillAnimation();
        _pulse = Tween.To(0f, 1f, AnimationTime, t => Owner.Scale = new(1 + growth * MathF.Abs(MathF.Sin(t * beats * MathF.PI)))).Ease(Ease.Linear).Of(Owner);
    }

    public void KillAnimation()
    {
        _pulse?.Kill();
        Owner.Scale = Vector3.One;
    }

    public void Normalize() => KillAnimation();
}
