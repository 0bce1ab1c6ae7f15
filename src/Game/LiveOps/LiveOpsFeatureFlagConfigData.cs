using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.LiveOps;

/// <summary>Which quest for golden tiles there is. Stored by number.</summary>
public enum GaeKind
{
    Disabled = 0,
    UserTriggeredGae = 1,
    CalendricGae = 2,
    ImprovedCalendricGae = 3,
}

public sealed class LiveOpsFeatureFlagConfigDataModel : DataModel
{
    public bool storeSaleConfigEnabled;
    public bool calendricGoldenTileEnabled;
    public GaeKind gaeKind;
    public WinStreakKind winStreakKind;
}

/// <summary>Which kind of each event is on.</summary>
public sealed class LiveOpsFeatureFlagConfigData : ConfigurationData<LiveOpsFeatureFlagConfigDataModel, LiveOpsFeatureFlagConfigData>
{
    public static void InitializeCalendricGoldenTileEnabled(bool isEnabled) => Set(ref Model.calendricGoldenTileEnabled, isEnabled);

    public static void InitializeStoreSaleConfigEnabled(bool isEnabled) => Set(ref Model.storeSaleConfigEnabled, isEnabled);

    public static void InitializeGaeFeatureToggle(GaeKind kind) => Set(ref Model.gaeKind, kind);

    public static void InitializeWinStreakFeatureToggle(WinStreakKind kind) => Set(ref Model.winStreakKind, kind);
}
