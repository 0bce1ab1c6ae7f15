using Oravine.Game.Base.Common;

namespace Oravine.Game.Puzzle.Model.Signals;

/// <summary>A press on the board, at this point of the screen.</summary>
public sealed class VedevIvuveBoardClickedSignal : Signal<Vector3>;

/// <summary>A shooter or key was tapped, whether or not it may go.</summary>
public sealed class VedevIvuveShooterClickedSignal : Signal;

/// <summary>A queue item was tapped while taps are taken.</summary>
public sealed class VedevIvuveQueueItemViewClickedSignal : Signal<int>;

/// <summary>A tapped shooter or key asks to go; whoever holds it answers. Last of the signals of one tap.</summary>
public sealed class VedevIvuveTryToPlaceMachineSignal : Signal<int>;

/// <summary>A shooter is to go to the treadmill, from where it stands.</summary>
public sealed class VedevIvuveMachineClickedSignal : Signal<VedevIvuveMachineClickedSignal.Source, int>
{
    public enum Source
    {
        Holder = 0,
        ExtraHolder = 1,
        Queue = 2,
        ShooterPicker = 3,
    }
}

/// <summary>A tapped shooter cannot go, and why.</summary>
public sealed class VedevIvuveMachineClickDeniedSignal : Signal<int, MachineClickDeniedReason>;

public enum MachineClickDeniedReason
{
    NotAtHead = 0,
    Locked = 1,
    TreadmillFull = 2,
    Other = 3,
}

/// <summary>The shooters that a booster lets the player pick; null ends the marking.</summary>
public sealed class VedevIvuveMarkSelectableMachinesSignal : Signal<IReadOnlySet<int>?>;
