namespace Oravine.Game.Puzzle.Rules.Queue;

/// <summary>Moves the queue's columns up and uses the keys in them.</summary>
public interface IVedevIvuveMachineQueueViewController
{
    /// <summary>Sends a key to what it opens and takes it out of its column.</summary>
    Task HandleKeyActivationAsync(int keyEntityId, int columnIndex, bool fromShooterPicker);
}
