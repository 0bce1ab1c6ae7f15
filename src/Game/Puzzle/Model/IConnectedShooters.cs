namespace Oravine.Game.Puzzle.Model;

/// <summary>Knows which shooters are glued together.</summary>
public interface IConnectedShooters
{
    bool IsConnected(int machineId);

    /// <summary>A new list of all members of the shooter's group, wherever they stand; of the shooter alone when it is in none.</summary>
    List<int> GetConnectedMachines(int machineId);
}
