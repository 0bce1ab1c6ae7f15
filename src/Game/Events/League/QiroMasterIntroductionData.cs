/*
 * Decides whether the league's introduction popup may be shown again, from configured limits and
 * from counts kept for the player. The stored counts tell how often it was shown at session start
 * and on lobby return, and how many attempts were counted since the last show. IsInCooldown weighs
 * them against the limits, SetPopupShownCount records a show, and
 * AttemptToShowPopupOnSessionStartCount moves the cooldown on. The counts belong to one block and
 * start again from zero when IsInCooldown is given another id.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.LiveOps.Inbox;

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

    public void SetNewBlockId(string? blockId)
    {
        BlockId = blockId;
        PopupShownAtSessionStartCount = PopupShownAtLobbyReturnCount = AttemptToShowPopupOnSessionStartCount = 0;
    }
}

/// <summary>How often it has.</summary>
public sealed class QiroMasterIntroductionPopupData : BaseData<QiroMasterIntroductionPopupDataModel, QiroMasterIntroductionPopupData>
{
    private static QiroMasterIntroductionConfigDataModel Config => QiroMasterIntroductionConfigData.Instance.model;

    /// <summary>Each block has its own counts. After a show, so many starts go by without another.</summary>
    public static bool IsInCooldown(string? blockId, DisplayType displayType)
    {
        if (Model.BlockId != blockId)
        {
            // A change of block answers false straight after the reset, before the cooldown or the
            // limits are looked at.
            Model.SetNewBlockId(blockId);
            SaveData();
            return false;
        }

        // With a cooldown of 3, attempt counts 0, 1 and 2 still hold the popup back; from 3 on the
        // limit for the display type decides.
        if (Model.AttemptToShowPopupOnSessionStartCount < Config.popupShownCooldown)
            return true;
        return displayType == DisplayType.SessionStart
            ? Model.PopupShownAtSessionStartCount >= Config.showAtSessionStartCount
            : Model.PopupShownAtLobbyReturnCount >= Config.showAtLobbyReturnCount;
    }

    public static void SetPopupShownCount(DisplayType displayType)
    {
        if (displayType == DisplayType.SessionStart)
            Model.PopupShownAtSessionStartCount++;
        else
            Model.PopupShownAtLobbyReturnCount++;
        // Starts the cooldown anew, whichever place the popup was shown at.
        Set(ref Model.AttemptToShowPopupOnSessionStartCount, 0);
    }

    public static void AttemptToShowPopupOnSessionStartCount() =>
        Set(ref Model.AttemptToShowPopupOnSessionStartCount, Model.AttemptToShowPopupOnSessionStartCount + 1);
}
