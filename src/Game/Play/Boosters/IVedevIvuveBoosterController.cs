using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>Lets the running board use a booster. What it costs is the business of whoever asks.</summary>
public interface IVedevIvuveBoosterController
{
    /// <summary>
    /// True when the booster did its work at once. A claw or propeller that waits for the player's choice answers false
    /// and tells of its success by signal; so does one that can't be used now, of its refusal.
    /// </summary>
    bool TryUseBooster(BoosterType boosterKind, float duration = 0);

    /// <summary>It has done all that it can do in this level.</summary>
    bool IsUsedUp(BoosterType boosterKind);

    /// <summary>A shooter is being chosen for the propeller, or flies with it.</summary>
    bool IsPropellerActive();
}
