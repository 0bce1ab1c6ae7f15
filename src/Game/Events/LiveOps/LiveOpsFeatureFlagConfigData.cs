using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.LiveOps;

/// <summary>Which quest for golden tiles there is. Stored by number.</summary>
public enum GaeKind
{
    Disabled = 0,
    UserTriggeredGae = 1,
    CalendricGae = 2,
    ImprovedCalendricGae = 3,
}

/// <summary>Which reward for levels won one after another there is. Stored by number.</summary>
public enum WinStreakKind
{
    None = 0,
    Default = 1,
    Calendric = 3,
}

public sealed class LiveOpsFeatureFlagConfigDataModel : DataModel
{
    public bool storeSaleConfigEnabled;
    public bool calendricGoldenTileEnabled;
    public GaeKind gaeKind;
    public WinStreakKind winStreakKind;
}

/// <summary>Which kind of each event is on.</summary>
public sealed class LiveOpsFeatureFlagConfigData : ConfigurationData<LiveOpsFeatureFlagConfigDataModel, LiveOpsFeatureFlagConfigData>;
