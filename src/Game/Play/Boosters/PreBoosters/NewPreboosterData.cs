using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Play.Boosters.PreBoosters;

public sealed class PreboosterModel : DataModel
{
    /// <summary>An entry for each that there is, stored or not.</summary>
    public Dictionary<PreBoosterKind, PreboosterInventoryData> InventoryData = Enum.GetValues<PreBoosterKind>()
        .Where(kind => kind != PreBoosterKind.None)
        .ToDictionary(kind => kind, _ => new PreboosterInventoryData());
}

/// <summary>What the player owns of one helper that is chosen before a level.</summary>
public sealed class PreboosterInventoryData
{
    /// <summary>When time without limits began, by the server's clock in milliseconds; 0 while granted time waits.</summary>
    public long TimeLimitedActivationDateMs;

    public TimeSpan TimeLimitedDuration;
    public int Amount;
    public bool IsInitialInventoryClaimed;
}

/// <summary>The helpers for the beginning of a level that the player owns.</summary>
public sealed class NewPreboosterData : CloudSavedData<PreboosterModel, NewPreboosterData>;
