using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters;

public interface IVedevIvuvePreBoostersController
{
    /// <summary>Whether the player took that helper along into the running level.</summary>
    bool IsActivePreBooster(PreBoosterKind kind);
}
