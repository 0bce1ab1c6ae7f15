using Oravine.Game.Puzzle.Model.Configuration;
using Oravine.Game.Puzzle.View.Blockers;

namespace Oravine.Game.Puzzle.View.Queue;

public partial class VedevIvuveMachineView
{
    private const float AtHeadScale = 1.2f;
    private const float InConveyorScale = 1f;
    private const float InHolderScale = 1.04f;
    private const float InExtraHolderScale = 0.8f;

    // From here on a flight to the holder keeps its end.
    private const float LastCorrection = 0.75f;

    private Tween? _move;

    /// <summary>Stands on its slot of the holder, without having been seen to come there.</summary>
    public void StandInHolder(Vector3 place) => StandAt(place, InHolderScale);

    /// <summary>Stands in the extra row, as above.</summary>
    public void StandInExtraHolder(Vector3 place) => StandAt(place, InExtraHolderScale);

    /// <summary>Stands on the treadmill or above its start, as above.</summary>
    public void StandOnTreadmill(Vector3 place) => StandAt(place, InConveyorScale);

    /// <summary>Flies from where it stands to the treadmill, or to where it waits for its turn there.</summary>
    public void JumpToTreadmill(Vector3 target, Quaternion rotation)
    {
        if (IsBeingDestroyed)
            return;
        CleanTween();
        OnJumpedToTreadmill();
        toy.IsAwake = true;
        var jump = Level.Timing.JumpToConveyor;
        Turn(rotation, jump);
        Grow(InConveyorScale, jump);
        _move = Play(Owner.FlyTo(target, jump));
    }

    /// <summary>Goes down onto the treadmill.</summary>
    public void Descend(Vector3 target, float seconds)
    {
        _move?.Kill();
        _move = Play(Owner.FlyTo(target, Level.Timing.QueueIntermediateToTreadmill, seconds));
    }

    /// <summary>Stands on the treadmill from now on, and goes where it goes.</summary>
    public void Land()
    {
        _move?.Kill();
        _move = null;
        toy.Squash();
    }

    /// <summary>Flies back from the treadmill. Its place may change on the way: the function is asked again and again.</summary>
    public Tween ReturnToHolder(Func<Vector3> getTarget)
    {
        CleanTween();
        OnReturnedToHolder();
        var flight = Level.Timing.ReturnToHolder;
        var (start, end) = (Owner.WorldPosition, getTarget());
        Turn(Quaternion.Identity, flight);
        Grow(InHolderScale, flight);
        return _move = Play(Tween.To(0f, 1f, flight.Duration, t =>
        {
            var target = getTarget();
            if (t < LastCorrection && Vector3.DistanceSquared(target, end) > Nearness * Nearness)
            {
                start = StartThrough(Owner.WorldPosition, target, t, flight);
                end = target;
            }

            var control = flight.ControlPointFrom(start, end);
            Owner.WorldPosition = Vector3.Lerp(Vector3.Lerp(start, control, t), Vector3.Lerp(control, end, t), t);
        }).Delay(flight.PrepareDelay).Ease(flight.Curve).OnComplete(() => toy.Squash()).Of(Owner));
    }

    /// <summary>Moves over to another slot of the holder and stretches there. Pauses of the board don't stop it.</summary>
    public Tween AnimateRepositionToHolder(Vector3 target)
    {
        CleanTween();
        var (timing, from) = (Level.Timing, RotationPivot.WorldRotation);
        return _move = new Sequence()
            .Append(Owner.FlyTo(target, timing.HolderSlotReposition))
            // A shooter that was taken from the treadmill still looks where it rode.
            .Join(Tween.To(0f, 1f, timing.HolderSlotReposition.Duration, t => SetRotation(Quaternion.Slerp(from, Quaternion.Identity, t), rotateRoot: false)))
            .Append(Owner.ScaleTo(timing.HolderSlotRepositionJumpScale * InHolderScale, timing.HolderSlotRepositionJumpScaleDuration).Ease(Ease.OutQuad))
            .Append(Owner.ScaleTo(InHolderScale, timing.HolderSlotRepositionSettleScaleDuration).Ease(Ease.InQuad))
            .Of(Owner);
    }

    /// <summary>Moves to its place in the extra row.</summary>
    public Tween MoveToExtraHolder(Vector3 target)
    {
        HideBoosterEffectImmediate();
        CleanTween();
        OnEnteredExtraHolder();
        toy.IsAwake = true;
        Turn(Quaternion.Identity, Level.Timing.HolderSlotReposition);
        Grow(InExtraHolderScale, Level.Timing.HolderSlotReposition);
        return _move = Owner.FlyTo(target, Level.Timing.HolderSlotReposition);
    }

    /// <summary>Flies into the shooter that takes its bullets.</summary>
    public void PlayMergeAnimation(Vector3 target)
    {
        CleanTween();
        _isMerging = true;
        _landing?.Kill();
        toy.Show(_formerAmount);
        var merge = Level.Timing.MergeInHolder;
        Owner.ScaleTo(Level.Timing.MergeInHolderTargetScale, merge.Duration).Ease(Level.Timing.MergeInHolderScaleCurve);
        _move = Play(Owner.FlyTo(target, merge));
    }

    /// <summary>Shows, when the others have arrived, how many bullets it has now.</summary>
    public void PlayMergeFinishedAnimation()
    {
        _isMerging = true;
        var bulletsBefore = _formerAmount;
        toy.Show(bulletsBefore);
        _landing?.Kill();

        // The shooter may leave its slot meanwhile, which ends its movements; the number must follow all the same.
        _landing = Play(Tween.Call(Level.Timing.MergeInHolderPlayFinishDelay, () =>
        {
            toy.Squash(0.35f);
            Owner.Burst(Level.Configuration.ColorConfiguration.GetMachineColorDefinition(Level.ColorIdOf(ColorIndex)).Material, new(0, 0.1f, 0), 0.24f);
            _landing = Tween.To(0f, 1, 0.35f, part => toy.Show((int)float.Lerp(bulletsBefore, _shooter?.Amount.Value ?? 0, part)))
                .OnComplete(() => _isMerging = false).Of(this);
        }).Of(this));
    }

    /// <summary>Goes to the other half of its pair.</summary>
    public Task PlayTravelToPairPartnerAsync(Vector3 target)
    {
        if (IsBeingDestroyed)
            return Task.CompletedTask;
        CleanTween();
        _move = Play(Owner.FlyTo(target, Level.Timing.PairMeetTravel));
        return _move.Finished(CleanupToken);
    }

    protected virtual void OnJumpedToTreadmill() { }

    protected virtual void OnReturnedToHolder() { }

    protected virtual void OnEnteredExtraHolder() { }

    protected override void CleanTween()
    {
        base.CleanTween();
        _move = null;
        Tweens.Kill(Owner);
    }

    protected override void PlayProgressInQueue(Vector3 place)
    {
        base.PlayProgressInQueue(place);
        ShowAwake(IsAtHead && !_isHidden);
    }

    // With this start, the arc to the new end passes the place where the shooter is at this moment.
    private static Vector3 StartThrough(Vector3 place, Vector3 end, float t, Flight flight)
    {
        var u = 1 - t;
        var bend = 2 * u * t;
        var ofStart = u * u + bend * (1 - flight.ControlPointStep);
        var ofEnd = t * t + bend * flight.ControlPointStep;
        return ofStart > 0.0001f ? (place - end * ofEnd - flight.ControlPoint * bend) / ofStart : place;
    }

    private void StandAt(Vector3 place, float scale)
    {
        CleanTween();
        SetPosition(place);
        Owner.Scale = new(scale);
    }

    private T Play<T>(T tween) where T : Tween => Level.Animations.PlayScheduled(tween);

    private void Turn(Quaternion rotation, Flight flight)
    {
        var from = RotationPivot.WorldRotation;
        Play(Tween.To(0f, 1f, flight.Duration, t => SetRotation(Quaternion.Slerp(from, rotation, t), rotateRoot: false))
            .Delay(flight.PrepareDelay).Ease(flight.Curve).Of(Owner));
    }

    private void Grow(float scale, Flight flight) =>
        Play(Owner.ScaleTo(scale, flight.Duration).Delay(flight.PrepareDelay).Ease(flight.Curve));
}
