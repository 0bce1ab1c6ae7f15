namespace Oravine.Game.Puzzle.Rules;

/// <summary>Why the puzzle stands still. Every reason stops the shooters; the first three freeze the whole board.</summary>
public enum VedevIvuvePauseReason
{
    PauseButton = 0,
    OutOfSpace = 1,
    BlockerDeadlock = 2,
    LevelFailed = 3,
    WaitingForFirstMove = 4,
    ShooterPickerBooster = 5,
    PropellerBooster = 6,
    MovementSignal = 7,

    /// <summary>Something lies over the board; the one reason that stops bullets too.</summary>
    UiOverlay = 8,
}
