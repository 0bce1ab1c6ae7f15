using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Paths;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Play.Boosters.Buttons;

namespace Oravine.Game.Play.Boosters.FreeTime;

/// <summary>The picture of one free booster, which springs up on the pop-up and then flies to its button.</summary>
public sealed class LimitedTimeBoosterTutorialButtonController : Picture
{
    private const float FlightSeconds = 0.6f;

    private readonly BezierCurveComponent _curve = Curve(new(0, 520, 0), new(0, -260, 0));
    private readonly BezierCurveComponent _straightCurve = Curve(default, default);
    private readonly BezierMoveComponent _mover = new();

    public LimitedTimeBoosterTutorialButtonController(BoosterType type) : base(GiftLook.IconOf(new(1, (int)type, GiftType.Booster)), $"Free {type}")
    {
        (Type, Size, Shadow, Tappable, Active) = (type, new(150), 10, false, false);
        Content = [_curve, _straightCurve, _mover];
    }

    public BoosterType Type { get; }

    public void SetButtonPositionAndTarget(Vector3 start, Vector3 target, bool shouldBeStraight)
    {
        (WorldPosition, Scale, Active) = (start, Vector3.Zero, true);
        _mover.BezierCurveComponent = shouldBeStraight ? _straightCurve : _curve;
        UpdateTargetPosition(target);
    }

    public void UpdateTargetPosition(Vector3 target)
    {
        _curve.SetStartEndWorldPoints(WorldPosition, target);
        _straightCurve.SetStartEndWorldPoints(WorldPosition, target);
    }

    public Task PlayAppearAnimation(float delay) => this.ScaleTo(1, 0.35f).Delay(delay).Ease(Ease.OutBack).Unscaled().Finished();

    /// <summary>Flies, and tells the button when it has arrived.</summary>
    public async Task PlayAnimation(float delay)
    {
        Tweens.Kill(this, complete: true);
        _mover.MoveTransform = this;
        this.ScaleTo(1.3f, FlightSeconds / 2).Delay(delay).Ease(Ease.OutQuad).Loops(2, LoopKind.Yoyo).Unscaled();
        await Tween.To(0f, 1f, FlightSeconds, progress => _mover.Progress = progress).Delay(delay).Ease(Ease.InOutQuad).Unscaled().Of(this).Finished();
        // The level may have ended meanwhile; the booster is then shown in the next one.
        if (IsDestroyed)
            return;
        Deactivate();
        SoundManager.Instance?.PlaySoundFx(SoundFxType.GiftSound);
        SignalBus.Get<PlayBoosterButtonTimerTutorialAnimationSignal>().Invoke(Type);
    }

    public void Deactivate() => Active = false;

    private static BezierCurveComponent Curve(Vector3 leaving, Vector3 arriving) =>
        new() { IsWorldSpaceMode = true, Curve = new(new(default, leaving), new(default, arriving)) };
}

/// <summary>From left to right.</summary>
public sealed class LimitedBoosterTutorialTransformComparer : IComparer<SceneObject>
{
    public int Compare(SceneObject? x, SceneObject? y) => Nullable.Compare(x?.WorldPosition.X, y?.WorldPosition.X);
}
