using Oravine.Game.Puzzle.Rules.Shooting;

namespace Oravine.Game.Play.Boosters.Propeller;

/// <summary>Stands by itself, since the rules that ask for it also do the propeller's damage.</summary>
public sealed class PropellerStateProvider : IActivePropellerProvider
{
    public const int Nobody = -1;

    public int ActivePropellerEntityId { get; set; } = Nobody;
    public bool PropellerBypassLockChecks { get; set; }
}
