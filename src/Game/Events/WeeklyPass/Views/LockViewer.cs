/*
 * Shows the lock on a paid gift and the tick on a claimed one, each with a resting look and short
 * animations. The Activate methods stop running tweens and set the resting look, so a reused gift
 * does not keep a half-finished animation. In the lock, IsUnlocked decides whether a tap shakes
 * it, while SetAnimation changes only what is seen.
 */
namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The lock on a gift that only buyers get. It springs open once the track is bought.</summary>
public sealed class LockViewer : Component
{
    private const float OpenSeconds = 0.4f;

    public Plate Lock { get; } = Marks.Lock();

    public bool IsUnlocked { get; set; }

    public void Activate(bool isUnlocked)
    {
        IsUnlocked = isUnlocked;
        SetAnimation(isUnlocked);
    }

    /// <summary>
    /// Resets opacity, scale and angle as well as visibility, since a stopped tween leaves them
    /// wherever it was.
    /// </summary>
    public void SetAnimation(bool isUnlocked)
    {
        Tweens.Kill(Lock);
        (Lock.Active, Lock.Alpha, Lock.Scale, Lock.EulerAngles) = (!isUnlocked, 1, Vector3.One, Vector3.Zero);
    }

    public void PlayUnlockAnimation()
    {
        IsUnlocked = true;
        // A lock that is already hidden stays hidden, instead of appearing just to spring open.
        if (!Lock.Active)
            return;
        SetAnimation(isUnlocked: false);
        Lock.PunchScale(new(0.35f), OpenSeconds, 4).OnComplete(() => Lock.PopOut().OnComplete(() => SetAnimation(isUnlocked: true)));
    }

    public void PlayLockAnimation() => SetAnimation(isUnlocked: false);

    public void Vibrate()
    {
        SetAnimation(isUnlocked: false);
        // Three full swings that fade out: at t = 1/12 the sine is 1 and the angle 16 × 11/12,
        // about 14.7 degrees; at t = 1 it is back at 0.
        Tween.To(0f, 1f, 0.4f, t => Lock.EulerAngles = new(0, 0, 16 * MathF.Sin(t * 6 * MathF.PI) * (1 - t))).Ease(Ease.Linear).Of(Lock);
    }

    public void OnClick()
    {
        if (!IsUnlocked)
            Vibrate();
    }
}

/// <summary>The tick on a claimed gift, which is drawn from left to right.</summary>
public sealed class CheckMarkViewer : Component
{
    private readonly CheckMarkViewerSo _checkMarkViewerSo = new();

    public CheckMarkViewer()
    {
        TickImage = Marks.Tick(92);
        (TickImage.Mode, TickImage.FillMethod) = (PictureMode.Filled, FillMethod.Horizontal);
    }

    public Picture TickImage { get; }

    public void Activate(bool isClaimed)
    {
        Tweens.Kill(TickImage);
        (TickImage.Active, TickImage.FillAmount) = (isClaimed, isClaimed ? 1 : 0);
    }

    /// <summary>
    /// Fills from the present amount, so the tick is drawn only after Activate(false) has set it to
    /// 0; from 1 there is nothing left to draw.
    /// </summary>
    public void PlayCheckAnimation()
    {
        TickImage.Active = true;
        TickImage.FillTo(1, _checkMarkViewerSo.TickCheckAnimationDuration);
    }
}
