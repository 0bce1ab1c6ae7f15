/*
 * Decides, for each state of the weekly pass, whether the lobby shows its icon and badge, whether
 * a screen opens by itself, and which screen that is. The handler builds one displayer per state
 * and swaps the current one whenever the publisher announces a state, so callers ask the handler's
 * current displayer. The displayers for joining, new steps and results share one count object,
 * which reads the week from the player's data. A caller asks a ShouldDisplay method first and
 * calls OpenScreensAccordingToState after it; asking with true can spend one of the week's shows.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>What the lobby shows of an event in one of its states.</summary>
public interface ILiveEventDisplayer
{
    bool ShouldDisplayLobbyIcon();

    /// <param name="willTryDisplayAutomatically">The caller opens the event's screen if the answer is true.</param>
    bool ShouldDisplayAtSessionStart(bool willTryDisplayAutomatically);

    /// <inheritdoc cref="ShouldDisplayAtSessionStart"/>
    bool ShouldDisplayAtLobbyReturn(bool willTryDisplayAutomatically);

    bool ShouldDisplayNotificationIcon();

    /// <param name="onCompleteAction">Called once when all has closed.</param>
    void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby);
}

/// <summary>Holds the displayer of the published state, and has it ready before others hear of that state.</summary>
public sealed class QiroPassDisplayerHandler : IDisposable
{
    private readonly QiroPassStateInfoPublisher _publisher;
    /// <summary>
    /// Needs an entry for every QiroPassState: the lookup in OnInfoChanged throws on a missing key,
    /// and Notify would then not reach its OnInfoChanged listeners.
    /// </summary>
    private readonly Dictionary<QiroPassState, ILiveEventDisplayer> _displayers;

    public QiroPassDisplayerHandler(
        QiroPassConfigDataModel config, IDataSave dataSave, QiroPassStateInfoPublisher publisher, ISaveLoadData<QiroPassDataModel> data,
        IInternetReachabilityService internet)
    {
        var counts = new QiroPassShowCounts(config, dataSave, data, internet);
        _displayers = new()
        {
            [QiroPassState.NotActive] = new QiroPassNotActiveDisplayer(),
            [QiroPassState.JoinState] = new QiroPassJoinStateDisplayer(counts),
            [QiroPassState.UnlockedNewStep] = new QiroPassUnlockedNewStepDisplayer(counts),
            [QiroPassState.ResultState] = new QiroPassResultStateDisplayer(counts),
            [QiroPassState.Active] = new QiroPassActiveDisplayer(),
        };
        // Stands until the first Notify, so that callers have a displayer to ask from the start.
        LiveEventDisplayer = _displayers[QiroPassState.NotActive];
        _publisher = publisher;
        _publisher.PreOnInfoChanged += OnInfoChanged;
    }

    public ILiveEventDisplayer LiveEventDisplayer { get; private set; }

    /// <summary>
    /// The publisher's event keeps this handler referenced until it is removed here. Afterwards the
    /// displayer stays that of the last state heard.
    /// </summary>
    public void Dispose() => _publisher.PreOnInfoChanged -= OnInfoChanged;

    private void OnInfoChanged(QiroPassStateInfo info) => LiveEventDisplayer = _displayers[info.qiroPassState];
}

/// <summary>Counts how often the pass has opened by itself in this week. Offline it never does.</summary>
internal sealed class QiroPassShowCounts(
    QiroPassConfigDataModel config, IDataSave dataSave, ISaveLoadData<QiroPassDataModel> data, IInternetReachabilityService internet)
{
    /// <summary>
    /// Loaded again at each use, so that no week is held here once the player's data has moved on
    /// to another.
    /// </summary>
    public QiroPassWeeklyUserHistory Week => data.Load().qiroPassWeeklyUserHistory;

    /// <summary>
    /// The comparison is strict: with a limit of 2, counts of 0 and 1 leave a show and a count of 2
    /// does not. A limit of 0 allows none.
    /// </summary>
    public bool HasSessionStartLeft => internet.IsConnected && Week.currentShownCountAtSessionStart < config.nTimesShowAtSessionStartPerEvent;

    public bool HasLobbyReturnLeft => internet.IsConnected && Week.currentShownCountAtLobbyReturn < config.nTimesShowAtLobbyReturnPerEvent;

    /// <summary>The week is over, and the player has not collected it yet.</summary>
    public bool HasResult => !Week.isCompleted;

    /// <summary>
    /// No count limits this: while online, a result is due at each session start and each lobby
    /// return until isCompleted is set.
    /// </summary>
    public bool HasResultToShow => internet.IsConnected && HasResult;

    /// <summary>
    /// Raises the count before saving, since a save made first would leave this show out.
    /// </summary>
    public void CountSessionStart()
    {
        Week.currentShownCountAtSessionStart++;
        dataSave.Save();
    }

    public void CountLobbyReturn()
    {
        Week.currentShownCountAtLobbyReturn++;
        dataSave.Save();
    }
}

internal static class QiroPassScreens
{
    public const string Started = "QiroPassStartedPopUp";
    public const string Main = "QiroPassMainPopUp";
    public const string Info = "QiroPassInfoPopUp";

    /// <summary>
    /// Needs UIContainer.Instance to be set by now: the exclamation mark only quiets the compiler,
    /// and a null instance throws here.
    /// </summary>
    public static void Open(string screen, Action? onCompleteAction) => UIContainer.Instance!.ScreenManager.OpenScreen(screen, new(onCompleteAction));
}

public sealed class QiroPassNotActiveDisplayer : ILiveEventDisplayer
{
    public bool ShouldDisplayLobbyIcon() => false;

    public bool ShouldDisplayAtSessionStart(bool willTryDisplayAutomatically) => false;

    public bool ShouldDisplayAtLobbyReturn(bool willTryDisplayAutomatically) => false;

    public bool ShouldDisplayNotificationIcon() => false;

    /// <summary>
    /// Nothing opens in this state, so the callback runs at once; a caller that waits for it before
    /// going on would otherwise stay waiting.
    /// </summary>
    public void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) => onCompleteAction?.Invoke();
}

/// <summary>
/// A joined week with nothing new to tell: the pass is reached through its icon only, so no show is
/// counted here.
/// </summary>
public sealed class QiroPassActiveDisplayer : ILiveEventDisplayer
{
    public bool ShouldDisplayLobbyIcon() => true;

    public bool ShouldDisplayAtSessionStart(bool willTryDisplayAutomatically) => false;

    public bool ShouldDisplayAtLobbyReturn(bool willTryDisplayAutomatically) => false;

    public bool ShouldDisplayNotificationIcon() => false;

    public void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) => QiroPassScreens.Open(QiroPassScreens.Main, onCompleteAction);
}

/// <summary>Until the next week begins, one that was collected waits quietly.</summary>
internal sealed class QiroPassResultStateDisplayer(QiroPassShowCounts counts) : ILiveEventDisplayer
{
    public bool ShouldDisplayLobbyIcon() => true;

    /// <summary>
    /// The flag plays no part, because shows of a result are not counted.
    /// </summary>
    public bool ShouldDisplayAtSessionStart(bool willTryDisplayAutomatically) => counts.HasResultToShow;

    public bool ShouldDisplayAtLobbyReturn(bool willTryDisplayAutomatically) => counts.HasResultToShow;

    /// <summary>
    /// Asks HasResult and not HasResultToShow, so the badge stays on offline, when the screen does
    /// not open by itself.
    /// </summary>
    public bool ShouldDisplayNotificationIcon() => counts.HasResult;

    public void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) => QiroPassScreens.Open(QiroPassScreens.Main, onCompleteAction);
}

/// <summary>
/// Asking with false only looks, while asking with true also spends a show if one is left. Session
/// starts and lobby returns have separate counts and limits, so using up one leaves the other
/// untouched.
/// </summary>
internal sealed class QiroPassJoinStateDisplayer(QiroPassShowCounts counts) : ILiveEventDisplayer
{
    public bool ShouldDisplayLobbyIcon() => true;

    public bool ShouldDisplayAtSessionStart(bool willTryDisplayAutomatically)
    {
        // Read before counting: with a limit of 1 and a count of 0 the answer is true and the
        // count becomes 1. Read afterwards it would be false, and the show would be spent without
        // a screen.
        var isDue = counts.HasSessionStartLeft;
        if (isDue && willTryDisplayAutomatically)
            counts.CountSessionStart();
        return isDue;
    }

    public bool ShouldDisplayAtLobbyReturn(bool willTryDisplayAutomatically)
    {
        var isDue = counts.HasLobbyReturnLeft;
        if (isDue && willTryDisplayAutomatically)
            counts.CountLobbyReturn();
        return isDue;
    }

    /// <summary>
    /// Depends on neither connection nor counts, so the badge still invites the player to join once
    /// the automatic shows are used up.
    /// </summary>
    public bool ShouldDisplayNotificationIcon() => true;

    public void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) => QiroPassScreens.Open(QiroPassScreens.Started, onCompleteAction);
}

internal sealed class QiroPassUnlockedNewStepDisplayer(QiroPassShowCounts counts) : ILiveEventDisplayer
{
    // In the bank there is nothing new to tell after the first time.
    private bool HasNews => counts.Week.qiroPassUserHistory is not { stepsCompleted: true, qiroPassBankUserHistory.isPopUpOpenedWhenStartQiroBankProgress: true };

    public bool ShouldDisplayLobbyIcon() => true;

    /// <summary>Counts each show, whatever the caller says.</summary>
    public bool ShouldDisplayAtSessionStart(bool willTryDisplayAutomatically)
    {
        var isDue = counts.HasSessionStartLeft;
        if (isDue || willTryDisplayAutomatically)
            counts.CountSessionStart();
        return isDue;
    }

    /// <summary>
    /// Needs a connection, a show left and news. When the steps are done and the bank's pop-up has
    /// been opened, the answer is false and no show is spent, however many are left.
    /// </summary>
    public bool ShouldDisplayAtLobbyReturn(bool willTryDisplayAutomatically)
    {
        var isDue = counts.HasLobbyReturnLeft && HasNews;
        if (isDue && willTryDisplayAutomatically)
            counts.CountLobbyReturn();
        return isDue;
    }

    /// <summary>
    /// Limits and connection do not matter here. A week whose qiroPassUserHistory is null also
    /// counts as news, since the pattern matches only an existing history.
    /// </summary>
    public bool ShouldDisplayNotificationIcon() => HasNews;

    public void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) => QiroPassScreens.Open(QiroPassScreens.Main, onCompleteAction);
}
