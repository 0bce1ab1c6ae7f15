/*
 * Decides whether an invitation is due from the configuration, the saved counts and one flag that
 * lives in memory. ShouldShowAtSessionStart has to run first in a session: it counts the saved
 * cooldown down and sets the flag that ShouldShowAtLobbyReturn needs. Whoever shows the invitation
 * then calls the matching Save method, which raises that occasion's count, restarts the cooldown
 * and reports the showing.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Home.Profile.Community;

/// <summary>The occasions on which a player is invited to the group.</summary>
public enum CommunityPopUpOpenLocation { SessionStart = 0, LobbyReturn = 1 }

/// <summary>Decides when the player is invited to the players' group.</summary>
public interface ICommunityService
{
    /// <summary>Counts the cooldown down, so ask once a session.</summary>
    bool ShouldShowAtSessionStart();

    void SaveAtSessionStart();

    bool ShouldShowAtLobbyReturn();

    void SaveAtLobbyReturn();

    /// <summary>The sessions from one invitation to the next.</summary>
    int GetPopUpShowCoolDown();

    int GetTotalPopUpDisplayCount();

    string GetCommunityLink();

    void PlayerClickedJoin();

    /// <summary>Lets a shorter cooldown count for those who wait already.</summary>
    void EnsureCurrentCoolDownNotGreaterThanConfigCoolDown();
}

/// <inheritdoc cref="ICommunityService"/>
public sealed class CommunityService(
    ISaveLoadData<CommunityDataModel> dataSaveLoad, ISaveLoadData<CommunityConfigDataModel> configSaveLoad, IReadOnlyPlayerProgress player,
    Lazy<ILevelAnalyticsService> analytics) : ICommunityService
{
    private bool _shouldShownPopUpInSameSessionForLobbyReturn;

    /// <summary>
    /// Methods change a field here and then pass Data to Save, which loads again, so they count on
    /// Load returning the same object each time.
    /// </summary>
    private CommunityDataModel Data => dataSaveLoad.Load();

    private CommunityConfigDataModel Config => configSaveLoad.Load();

    private bool IsEligible => Config.enabled && !string.IsNullOrEmpty(Config.communitylink) && player.Progress >= Config.firstLevelToShow;

    /// <summary>
    /// Kept apart from IsEligible so that the cooldown also runs down for a player who has joined.
    /// </summary>
    private bool IsWanted => !Data.isPlayerClickedJoin || Config.showIfClickedJoin;

    public bool ShouldShowAtSessionStart()
    {
        if (!IsEligible)
            return false;
        // Set before the limit is checked: when the invitations at session start are used up, the
        // return to the lobby can still have its turn.
        _shouldShownPopUpInSameSessionForLobbyReturn = Data.popupShownCooldown == 0;
        if (_shouldShownPopUpInSameSessionForLobbyReturn)
            return Data.numberOfTimeCommunityPopupAppearAtSessionStart < Config.showAtSessionStartCount && IsWanted;
        // A stored 10 gives ten sessions without an invitation, going from 10 to 0, and the
        // eleventh may show one. The floor brings a negative value back to 0.
        SaveCooldown(Math.Max(0, Data.popupShownCooldown - 1));
        return false;
    }

    public void SaveAtSessionStart()
    {
        // Raised before RecordShowing, so that its save stores the new count and its report
        // includes this showing.
        Data.numberOfTimeCommunityPopupAppearAtSessionStart++;
        RecordShowing(CommunityPopUpOpenLocation.SessionStart);
    }

    /// <summary>
    /// The cooldown is tested again because an invitation at session start has restarted it. Unless
    /// the configured cooldown is 0, one session therefore doesn't invite on both occasions.
    /// </summary>
    public bool ShouldShowAtLobbyReturn() => _shouldShownPopUpInSameSessionForLobbyReturn && IsEligible && IsWanted
        && Data.popupShownCooldown == 0 && Data.numberOfTimeCommunityPopupAppearAtLobbyReturn < Config.showAtLobbyReturnCount;

    public void SaveAtLobbyReturn()
    {
        Data.numberOfTimeCommunityPopupAppearAtLobbyReturn++;
        RecordShowing(CommunityPopUpOpenLocation.LobbyReturn);
    }

    public int GetPopUpShowCoolDown() => Config.popupShownCooldown;

    public int GetTotalPopUpDisplayCount() => Data.numberOfTimeCommunityPopupAppearAtSessionStart + Data.numberOfTimeCommunityPopupAppearAtLobbyReturn;

    public string GetCommunityLink() => Config.communitylink;

    public void PlayerClickedJoin()
    {
        Data.isPlayerClickedJoin = true;
        dataSaveLoad.Save(Data);
    }

    public void EnsureCurrentCoolDownNotGreaterThanConfigCoolDown()
    {
        // With 10 sessions left and a configured 3, the player now waits 3. A longer configured
        // cooldown leaves the current wait alone.
        if (Config.popupShownCooldown < Data.popupShownCooldown)
            SaveCooldown(Config.popupShownCooldown);
    }

    private void RecordShowing(CommunityPopUpOpenLocation location)
    {
        SaveCooldown(Config.popupShownCooldown);
        // The occasion is sent as the enum member's name, so renaming a member changes what is
        // reported.
        analytics.Value.SendCommunityPopUpDisplayedStat($"{location}", GetPopUpShowCoolDown(), GetTotalPopUpDisplayCount());
    }

    private void SaveCooldown(int sessions)
    {
        Data.popupShownCooldown = sessions;
        dataSaveLoad.Save(Data);
    }
}
