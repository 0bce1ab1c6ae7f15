using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

/// <summary>Keeps the player's taps away while a pre-booster is being placed.</summary>
public interface IPreboosterInputLockToggleController
{
    void TryLockInput(PreBoosterKind kind);

    void TryUnLockInput(PreBoosterKind kind);
}
