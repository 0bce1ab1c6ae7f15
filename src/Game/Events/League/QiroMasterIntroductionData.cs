using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Events.League;

public sealed class QiroMasterIntroductionConfigDataModel : DataModel
{
    public bool enabled;
    public int variant;
    public int firstLevelToShow;

    /// <summary>0 for no bound.</summary>
    public int maxLevelToShow;

    public int showAtSessionStartCount;
    public int showAtLobbyReturnCount;
    public int popupShownCooldown;
}

/// <summary>When the league introduces itself.</summary>
public sealed class QiroMasterIntroductionConfigData : ConfigurationData<QiroMasterIntroductionConfigDataModel, QiroMasterIntroductionConfigData>
{
    protected override string ConfigurationName => nameof(QiroMasterIntroductionConfigData);
}

public sealed class QiroMasterIntroductionPopupDataModel : DataModel
{
    public int PopupShownAtSessionStartCount;
    public int PopupShownAtLobbyReturnCount;
    public int AttemptToShowPopupOnSessionStartCount;

    /// <summary>The block to which the counts belong.</summary>
    public string? BlockId;
}

/// <summary>How often it has.</summary>
public sealed class QiroMasterIntroductionPopupData : BaseData<QiroMasterIntroductionPopupDataModel, QiroMasterIntroductionPopupData>;
