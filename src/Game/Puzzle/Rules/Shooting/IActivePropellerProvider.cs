namespace Oravine.Game.Puzzle.Rules.Shooting;

/// <summary>Tells which shooter the propeller carries.</summary>
public interface IActivePropellerProvider
{
    /// <summary>The shooter's entity id, or -1 while no propeller flies.</summary>
    int ActivePropellerEntityId { get; }

    /// <summary>True while the propeller fires at cells that may lie under locks.</summary>
    bool PropellerBypassLockChecks { get; }
}
