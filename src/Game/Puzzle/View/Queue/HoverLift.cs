namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>Raises a toy a little while the mouse is over it.</summary>
public sealed class HoverLift : Component
{
    private const float Height = 0.35f;
    private const float Growth = 0.08f;

    private Tween? _moving;
    private float _lift;

    public void Show(bool isLifted)
    {
        _moving?.Kill();
        if (IsLive)
            _moving = Tween.To(_lift, isLifted ? 1 : 0, 0.12f, Place).Unscaled().LinkTo(this);
    }

    protected override void OnDisable()
    {
        _moving?.Kill();
        Place(0);
    }

    private void Place(float lift) => (_lift, Owner.Position, Owner.Scale) = (lift, new(0, Height * lift, 0), new(1 + Growth * lift));
}
