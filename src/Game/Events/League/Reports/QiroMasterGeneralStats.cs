/*
 * Reads and writes three marks straight through Preferences.Current, with no copy held in this
 * class. The two OnPlayerEntered methods only ever write true, so repeated calls change nothing.
 */
namespace Oravine.Game.Events.League.Reports;

/// <summary>What the player has ever reached.</summary>
public static class QiroMasterGeneralStats
{
    /// <summary>
    /// The keys are the names under which the values are stored, so after a change of one the old
    /// value is no longer found.
    /// </summary>
    private const string InLeaderBoardKey = "IsInQiroLeaderBoardEver";
    private const string InQiroMasterKey = "IsInQiroMasterEver";
    private const string LastDateKey = "LastDateInQiroMasters";

    public static bool IsInLeaderBoardEver { get => Preferences.Current.GetBool(InLeaderBoardKey); set => Preferences.Current.Set(InLeaderBoardKey, value); }

    public static bool IsInQiroMasterEver { get => Preferences.Current.GetBool(InQiroMasterKey); set => Preferences.Current.Set(InQiroMasterKey, value); }

    /// <summary>-1 for never.</summary>
    public static long LastDateInQiroMasters { get => Preferences.Current.GetLong(LastDateKey, -1); set => Preferences.Current.Set(LastDateKey, value); }

    public static void OnPlayerEnteredQiroMaster() => IsInQiroMasterEver = true;

    public static void OnPlayerEnteredLeaderBoard() => IsInLeaderBoardEver = true;
}
