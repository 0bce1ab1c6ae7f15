namespace Oravine.Game.Base.PlayerData;

/// <summary>
/// What one area of the player's data holds. Members bear the names under which they are stored, and the class's
/// name is the key of the whole, so neither may change.
/// </summary>
public abstract class DataModel
{
    public string Version = "0";

    /// <summary>False for stored values with which the area cannot work; it then begins anew, as after any other damage.</summary>
    public virtual bool IsSound() => true;
}
