using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Economy.Rewards.Chests;

/// <summary>A chest that shakes before it opens.</summary>
public sealed class ChestAnimationController : Picture
{
    public ChestAnimationController(float size) : base("icons/chest", "Chest") => (Size, Shadow) = (new(size), size / 24);

    public void PlayCloseAnimation()
    {
        Tweens.Kill(this);
        (Art, EulerAngles, Scale) = ("icons/chest", default, new(1));
    }

    public void Shake()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        Tween.To(0f, 1f, 0.5f, t => EulerAngles = new(0, 0, MathF.Sin(t * 30) * 9 * (1 - t))).Of(this).Unscaled();
    }

    public void PlayOpenAnimation()
    {
        Tweens.Kill(this);
        (Art, EulerAngles, Scale) = ("icons/chest-open", default, new(1));
        this.PunchScale(new(0.3f), 0.5f, swings: 4).Unscaled();
    }
}
