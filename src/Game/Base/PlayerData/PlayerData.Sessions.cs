/*
 * Tracks when the player's sessions began, and a window of free-ticket time that is stored as a
 * start and a length in seconds. StartNewSession shifts the session dates, counts the start and
 * may open the window; AddToFreeTicketAsSeconds can open or lengthen it at other times. The query
 * methods work out the elapsed and resting time from those two stored values on each call, so no
 * timer runs here.
 */
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Base.PlayerData;

public sealed partial class PlayerData
{
    private const int SecondsOfADay = 24 * 60 * 60;

    public static int SessionCount { get => Model.SessionCount; set => Set(ref Model.SessionCount, value); }

    // Sessions are told in the device's local time.
    public static DateTime LastSession { get => Model.lastSession; set => Set(ref Model.lastSession, value); }

    public static DateTime CurrentSession { get => Model.currentSession; set => Set(ref Model.currentSession, value); }

    public static DateTime FirstSession { get => Model.firstSession; set => Set(ref Model.firstSession, value); }

    public static DateTime SecondDayFirstSession { get => Model.secondDayFirstSession; set => Set(ref Model.secondDayFirstSession, value); }

    /// <summary>The client that runs now, once the start has told it.</summary>
    public static string Version { get => Model.Version; set => Set(ref Model.Version, value); }

    public static string PreviousVersion { get => Model.previousVersion; set => Set(ref Model.previousVersion, value); }

    /// <summary>Counts a start of the program. The first one on a later day brings free-ticket time.</summary>
    public static void StartNewSession()
    {
        var now = Stage.Clock.LocalNow;
        var player = Model;
        // The old current session has to move to lastSession before the next line overwrites it.
        player.lastSession = player.currentSession;
        player.currentSession = now;
        player.isItFirstSession = player.firstSession == default;
        // A default date means "not yet happened". The same test on secondDayFirstSession below
        // lets the bonus come only once. It needs more than 86,400 seconds, not a new calendar
        // date: a first start at 20:00 and another at 10:00 the next morning are 50,400 seconds
        // apart and bring nothing.
        if (player.isItFirstSession)
            player.firstSession = now;
        else if (player.secondDayFirstSession == default && Instants.SecondsSince(player.firstSession) > SecondsOfADay)
        {
            player.secondDayFirstSession = now;
            ExtendFreeTicketWindow(GameSettingsData.SecondDayFreeTicketAsSeconds);
        }

        player.SessionCount++;
        player.progressAtSessionStart = player.Progress;
        SaveData();
    }

    /// <summary>
    /// Includes exactly 86,400 seconds, where the second-day bonus does not yet apply. A first
    /// session that lies in the future gives false.
    /// </summary>
    public static bool IsInFirstDay() => Instants.SecondsSince(FirstSession) is >= 0 and <= SecondsOfADay;

    public static void UpdateClientVersion()
    {
        // Must run before Version is overwritten. A second call in the same run would make both
        // versions equal.
        Model.previousVersion = Model.Version;
        Version = PlatformApplication.Version;
    }

    public static void AddToFreeTicket(int amount) => Set(ref Model.freeTicket, Model.freeTicket + amount);

    /// <summary>Opens the window of free tickets, or makes the open one longer.</summary>
    public static void AddToFreeTicketAsSeconds(int amount)
    {
        if (amount <= 0)
            return;

        ExtendFreeTicketWindow(amount);
        SaveData();
    }

    public static int GetElapsedFreeTicketTimeAsSeconds() => Instants.WholeSecondsSince(Model.freeTicketStartTime);

    /// <summary>
    /// Both bounds are exclusive: with a length of 600, an elapsed time of 1 to 599 is inside, 0
    /// and 600 are not.
    /// </summary>
    public static bool IsInFreeTicketZone() => GetElapsedFreeTicketTimeAsSeconds() is var elapsed && elapsed > 0 && elapsed < Model.freeTicketAsSeconds;

    public static int GetRestingFreeTicketTimeAsSeconds() => Instants.Remaining(Model.freeTicketStartTime, Model.freeTicketAsSeconds);

    /// <summary>
    /// Changes the model without saving, so the caller has to save afterwards.
    /// </summary>
    private static void ExtendFreeTicketWindow(int amount)
    {
        // The rest is measured from the old start, so the length must be set before the start
        // moves. With 400 seconds left, adding 300 gives 700 seconds from now.
        Model.freeTicketAsSeconds = amount + Instants.Remaining(Model.freeTicketStartTime, Model.freeTicketAsSeconds);
        Model.freeTicketStartTime = Instants.Now;
    }
}
