/*
 * Swaps a chest's picture between closed and open, with short tweens for motion. Closing and
 * opening both go through Pose, which ends running motion and resets angle and scale; Shake only
 * adds a wobble to the picture that is there.
 */
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A chest that stands closed, shakes and opens.</summary>
public sealed class ChestAnimationController : Picture
{
    public const string ClosedIdleAnim = "Chest_ClosedIdle";
    public const string OpenAnim = "Chest_Open";
    public const string ClosedIdleShakeAnim = "Chest_ClosedIdleShake";

    private readonly string _closedArt;
    private readonly string _openArt;

    public ChestAnimationController(float size, string closedArt = "icons/chest", string openArt = "icons/chest-wood-open") : base(closedArt, "Chest") =>
        (Size, Shadow, _closedArt, _openArt) = (new(size), size / 24, closedArt, openArt);

    /// <summary>The animation that was asked for last.</summary>
    public string Animation { get; private set; } = ClosedIdleAnim;

    public void PlayCloseAnimation() => Pose(ClosedIdleAnim, _closedArt);

    public void Shake()
    {
        Animation = ClosedIdleShakeAnim;
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        // The swing fades out: at t = 0.5 it is sin(15) × 9 × 0.5, about 2.9 degrees, and at t = 1
        // the chest stands straight.
        Tween.To(0f, 1f, 0.5f, t => EulerAngles = new(0, 0, MathF.Sin(t * 30) * 9 * (1 - t))).Of(this).Unscaled();
    }

    public void PlayOpenAnimation()
    {
        Pose(OpenAnim, _openArt);
        this.PunchScale(new(0.3f), 0.5f, swings: 4).Unscaled();
    }

    private void Pose(string animation, string art)
    {
        // Comes before the reset, because the end values of a running shake or punch would
        // otherwise overwrite the new pose.
        Tweens.Kill(this, complete: true);
        (Animation, Art, EulerAngles, Scale) = (animation, art, default, Vector3.One);
    }
}
