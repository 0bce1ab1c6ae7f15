using System.Globalization;

namespace Oravine.Game.Base.Configuration;

/// <summary>
/// The number under which this device writes the player's state, and the one that was in force when it read that state. The backend
/// gives both, and takes nothing from a device that hasn't read what another one has written since.
/// </summary>
public sealed record StateEdition(long Number, long Basis)
{
    /// <summary>Whether nobody else has written since, if the backend's state bears this number.</summary>
    public bool IsUpToDate(long current) => current == Number || current <= Basis;

    public Dictionary<string, string?> ToMetadata() => new()
    {
        ["state_edition"] = Number.ToString(CultureInfo.InvariantCulture),
        ["state_basis"] = Basis.ToString(CultureInfo.InvariantCulture),
    };
}
