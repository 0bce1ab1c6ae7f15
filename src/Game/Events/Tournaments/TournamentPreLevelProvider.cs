using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Profile;

namespace Oravine.Game.Events.Tournaments;

/// <summary>Knows the running events that may show a banner on the pop-up before a level.</summary>
public interface ITournamentPreLevelProvider
{
    /// <summary>The events of these types, the lowest priority first; null when there is none.</summary>
    List<PreLevelProviderData>? GetActiveEvents(string[] eventTypes);

    PreLevelProviderData? GetEventById(string eventId);

    void Register(
        string eventId, string eventType, int priority, ITournamentViewDataController tournamentViewDataController, TournamentLiveOpViewController viewController,
        TournamentLiveOpModel tournamentLiveOpModel);

    void UnRegister(string eventId);
}

/// <summary>One such event.</summary>
/// <param name="ShouldShowAction">Whether it wants its banner shown now.</param>
public sealed record PreLevelProviderData(
    string EventId, string EventType, int Priority, ITournamentViewDataController TournamentViewDataController, TournamentLiveOpViewController ViewController,
    TournamentLiveOpModel TournamentLiveOpModel, Func<bool> ShouldShowAction);

/// <inheritdoc cref="ITournamentPreLevelProvider"/>
public sealed class TournamentPreLevelProvider(IPlayerUIPublicInfoService playerInfo, ITimeProvider timeProvider, ILogger logger, IOfflineService offline)
    : ITournamentPreLevelProvider
{
    public const string Source = "PreLevel";

    private readonly List<PreLevelProviderData> _activeEvents = [];

    public List<PreLevelProviderData>? GetActiveEvents(string[] eventTypes) =>
        _activeEvents.Where(entry => eventTypes.Contains(entry.EventType)).OrderBy(entry => entry.Priority).ToList() is { Count: > 0 } found ? found : null;

    public PreLevelProviderData? GetEventById(string eventId) => _activeEvents.Find(entry => entry.EventId == eventId);

    public void Register(
        string eventId, string eventType, int priority, ITournamentViewDataController tournamentViewDataController, TournamentLiveOpViewController viewController,
        TournamentLiveOpModel tournamentLiveOpModel) => _activeEvents.Add(new(
        eventId, eventType, priority, tournamentViewDataController, viewController, tournamentLiveOpModel,
        () => viewController.PreLevelAsset != null && ShouldShowPreLevel(tournamentViewDataController)));

    public void UnRegister(string eventId)
    {
        if (GetEventById(eventId) is { } entry)
            _activeEvents.Remove(entry);
        else
            logger.Warning($"Can't unregister {eventId} as its not the last linked event, {eventId}", TournamentLiveOpConst.Tournament);
    }

    private bool ShouldShowPreLevel(ITournamentViewDataController controller) => !offline.IsOffline && controller.CreateLeaderboardPopupViewData(Source) switch
    {
        { EventType: TournamentLiveOpConst.Race } race => WantsRaceBanner(race),
        { EventType: TournamentLiveOpConst.StreakQuest } quest => WantsStreakQuestBanner(quest),
        _ => false,
    };

    private bool WantsRaceBanner(TournamentLeaderboardViewData race) =>
        (race.ForceJoinToggle || (race.UserCurrentStatus == LeaderboardUserStatus.Started ? race.PreLevelLeaderboardToggle : race.PreLevelStartToggle))
        && (playerInfo.CredentialsIsUpdated || race.EventSubType == TournamentLiveOpConst.RushRace) && race.UserCurrentStatus != LeaderboardUserStatus.Completed;

    private bool WantsStreakQuestBanner(TournamentLeaderboardViewData quest) =>
        quest is { ForceJoinToggle: false, PreLevelStartToggle: true, UserCurrentStatus: LeaderboardUserStatus.PreEnroll, ViewData.IsWaitForEnroll: false }
        && playerInfo.CredentialsIsUpdated && quest.LeaderboardUserStateData.CooldownExpireTime < timeProvider.ServerTimeInMilliseconds;
}
