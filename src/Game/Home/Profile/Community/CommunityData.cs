using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile.Community;

/// <summary>When players are invited to the group.</summary>
public sealed class CommunityConfigDataModel : DataModel
{
    public bool enabled = true;

    // How often players are invited, ever.
    public int showAtSessionStartCount;
    public int showAtLobbyReturnCount;

    public int firstLevelToShow = 30;

    /// <summary>The group's address. Without one nobody is invited.</summary>
    public string communitylink = "";

    /// <summary>The sessions from one invitation to the next.</summary>
    public int popupShownCooldown = 10;

    /// <summary>Also invite those who have joined.</summary>
    public bool showIfClickedJoin;
}

/// <summary>The players' own group.</summary>
public sealed class CommunityConfigData : ConfigurationData<CommunityConfigDataModel, CommunityConfigData>
{
    protected override string ConfigurationName => "CommunityPopUpConfigDataModel";
}

/// <summary>The invitations so far.</summary>
public sealed class CommunityDataModel : DataModel
{
    /// <summary>The sessions until the next invitation.</summary>
    public int popupShownCooldown;

    public bool isPlayerClickedJoin;
    public int numberOfTimeCommunityPopupAppearAtSessionStart;
    public int numberOfTimeCommunityPopupAppearAtLobbyReturn;
}

/// <summary>How often the player was invited to it.</summary>
public sealed class CommunityData : CloudSavedData<CommunityDataModel, CommunityData>;
