using System.ComponentModel.DataAnnotations;

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>How shooters move. Durations are in seconds, places in the units of the board's world.</summary>
public sealed class VedevIvuveShooterAnimationsConfiguration
{
    public required Vector3 QueueItemBaseScale { get; init; }

    /// <summary>Seconds between two bullets of a shooter.</summary>
    [Range(0.01, 10)]
    public required float ShootingInterval { get; init; }

    /// <summary>From the queue or the holder onto the treadmill.</summary>
    public required Flight JumpToConveyor { get; init; }

    /// <summary>One place forward in the queue.</summary>
    public required Flight ProgressInQueue { get; init; }

    /// <summary>The delay from one queue item to the next as the queue moves up.</summary>
    public required float ProgressInQueueNextDelay { get; init; }

    /// <summary>How long a key's column waits for the key to be off.</summary>
    public required float KeyActivationQueueUnlockDelay { get; init; }

    /// <summary>How long an opened lock takes to leave its column.</summary>
    public required float QueueLockRemovalDuration { get; init; }

    public required Flight ReturnToHolder { get; init; }

    /// <summary>The part of the flight to the holder after which the shooter can be tapped.</summary>
    public required float ReturnToHolderClickableThreshold { get; init; }

    /// <summary>A further wait before it can be tapped; counts only when the threshold is 1.</summary>
    public required float ReturnToHolderClickableDelay { get; init; }

    /// <summary>How long a freed tray cannot take the next shooter.</summary>
    public required int SkateboardReturnAvailabilityDelayMs { get; init; }

    /// <summary>From the landing place onto the tray.</summary>
    public required Flight TrayAssignment { get; init; }

    public required Curve TrayAssignmentRotationCurve { get; init; }
    public required Curve TrayAssignmentScaleCurve { get; init; }

    /// <summary>Where shooters wait for a tray, seen from their final place.</summary>
    public required Vector3 QueueIntermediatePositionOffset { get; init; }

    public required Flight QueueIntermediateToTreadmill { get; init; }

    /// <summary>The delay from one glued shooter to the next as they leave together.</summary>
    public required float QueueConnectedShootersDelay { get; init; }

    /// <summary>How long the claw takes to grip a shooter that the player picked from the queue.</summary>
    public required float ClawLiftDuration { get; init; }

    /// <summary>The delay of the move onto the treadmill in the fast loop at the end.</summary>
    public required float LastLoopAnimationMoveToTreadmillDelay { get; init; }

    /// <summary>The arc of a shooter under the propeller.</summary>
    public required Flight Propeller { get; init; }

    /// <summary>The heights of that arc's middle and end.</summary>
    public required float PropellerMiddlePointY { get; init; }

    public required float PropellerFinalPointY { get; init; }
    public required Quaternion PropellerTargetRotation { get; init; }

    /// <summary>How fast it turns towards its target.</summary>
    public required float PropellerLookAtSpeed { get; init; }

    public required float PropellerBulletShootingDuration { get; init; }

    /// <summary>From one holder slot to another, with a little jump.</summary>
    public required Flight HolderSlotReposition { get; init; }

    public required Vector3 HolderSlotRepositionJumpScale { get; init; }
    public required float HolderSlotRepositionJumpScaleDuration { get; init; }
    public required float HolderSlotRepositionSettleScaleDuration { get; init; }

    /// <summary>Into the shooter that takes the bullets.</summary>
    public required Flight MergeInHolder { get; init; }

    public required Curve MergeInHolderScaleCurve { get; init; }
    public required Vector3 MergeInHolderTargetScale { get; init; }

    /// <summary>The delay before the merge's last effect.</summary>
    public required float MergeInHolderPlayFinishDelay { get; init; }

    /// <summary>How long the halves of a pair are one before they vanish.</summary>
    public required float PairMeetDuration { get; init; }

    /// <summary>One half of a pair to the other.</summary>
    public required Flight PairMeetTravel { get; init; }
}
