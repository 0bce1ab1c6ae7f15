namespace Oravine.Game.Base.PlayerData;

/// <summary>How often a pop-up of an event may show by itself.</summary>
public sealed class PopUpVisibilityConfigData
{
    public int nTimesShowAtSessionStartPerEvent = 3;
    public int nTimesShowAtLobbyReturnPerEvent = 3;
}

/// <summary>How often it has.</summary>
public sealed class PopUpVisibilityData
{
    public int currentShownCountAtSessionStart;
    public int currentShownCountAtLobbyReturn;
}
