namespace Oravine.Game.Play.Leaving;

/// <summary>A heart of the fail screen that counts down without showing it.</summary>
public sealed class FailingHearthController : Component
{
    private Tween? _coolDownTweener;

    /// <summary>Seconds.</summary>
    public float CoolDownTime { get; init; } = 5;

    public void StartCoolDown()
    {
        _coolDownTweener?.Kill();
        _coolDownTweener = Tween.To(0f, 1f, CoolDownTime, static _ => { }).LinkTo(this);
    }
}
