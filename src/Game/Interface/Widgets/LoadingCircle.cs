namespace Oravine.Game.Interface.Widgets;

/// <summary>Turns its object round and round while something loads, also while the game's time stands still.</summary>
public sealed class LoadingCircle : Component
{
    private Tween? _rotation;

    public bool PlaysOnEnable { get; init; }

    public void Activate()
    {
        Owner.Active = true;
        Play();
    }

    public void Play()
    {
        StopAnimation();
        _rotation = Owner.TurnBy(new Vector3(0, 0, 360), 3).Ease(Ease.Linear).Loops(-1).Unscaled();
    }

    public void Deactivate()
    {
        Owner.Active = false;
        StopAnimation();
    }

    public void StopAnimation()
    {
        _rotation?.Kill();
        _rotation = null;
    }

    protected override void OnEnable()
    {
        if (PlaysOnEnable)
            Play();
    }

    protected override void OnDisable() => StopAnimation();
}
