using Oravine.Game.Puzzle.View.Blockers;

namespace Oravine.Game.Puzzle.View.Queue;

public partial class VedevIvuveMachineView
{
    // Nearer than this, a target lies right below.
    private const float Below = 0.05f;

    private Vector3 _tookOffFrom;
    private Quaternion _lookedTo;

    /// <summary>The propeller has it: neither the treadmill nor a row moves it until it is back.</summary>
    public override bool IsAloft => _isAloft;

    private bool _isAloft;

    /// <summary>Takes off with the propeller, to a place over the board.</summary>
    public void TakeOff(Vector3 over, Vector3? firstTarget)
    {
        _isAloft = true;
        CleanTween();
        (_tookOffFrom, _lookedTo) = (Owner.WorldPosition, RotationPivot.WorldRotation);
        toy.IsAwake = true;
        SetTrayActive(false);
        PlayBoosterEffect("PropellerEffectView").Forget();
        Breaking.Sound("planeActivation");

        var flight = Level.Timing.Propeller;
        over.Y = Level.Timing.PropellerFinalPointY;
        var middle = flight.ControlPointFrom(_tookOffFrom, over) with { Y = Level.Timing.PropellerMiddlePointY };
        var path = new MotionPath([_tookOffFrom, middle, over]);
        Level.Animations.PlayUnpausableByBoosters(
            Tween.To(0f, 1f, flight.Duration, t => Owner.WorldPosition = path.At(t)).Delay(flight.PrepareDelay).Ease(flight.Curve).Of(Owner));
        if (firstTarget is { } target)
            TurnTo(target - over, flight.PrepareDelay + flight.Duration);
    }

    /// <summary>Turns to a place on the board that it is about to hit.</summary>
    public void AimAt(Vector3 target) => TurnTo(target - Owner.WorldPosition, Level.Timing.PropellerLookAtSpeed);

    /// <summary>Flies back to where it took off.</summary>
    public void FlyBack(float seconds)
    {
        Level.Animations.PlayUnpausableByBoosters(Owner.MoveTo(_tookOffFrom, seconds).Ease(Ease.InQuad));
        SetRotationSmooth(_lookedTo, seconds, rotateRoot: false, Ease.InQuad);
        HideBoosterEffect().Forget();
    }

    /// <summary>Stands on its own again.</summary>
    public void EndFlight()
    {
        _isAloft = false;
        SetTrayActive(true);
    }

    private void TurnTo(Vector3 way, float seconds)
    {
        way.Y = 0;
        if (way.Length() > Below)
            SetRotationSmooth(Rotations.Look(way) * Level.Timing.PropellerTargetRotation, seconds, rotateRoot: false, Ease.Linear);
    }
}
