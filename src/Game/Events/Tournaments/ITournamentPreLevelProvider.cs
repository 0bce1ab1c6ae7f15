using Oravine.Game.Base.Kits;

namespace Oravine.Game.Events.Tournaments;

/// <summary>Knows the running events that may show a banner on the pop-up before a level.</summary>
public interface ITournamentPreLevelProvider
{
    /// <summary>Those of these types, the lowest priority first; none when there is no such event.</summary>
    List<PreLevelProviderData>? GetActiveEvents(string[] eventTypes);

    void Register(PreLevelProviderData entry);

    void Unregister(string eventId);
}

/// <summary>One such event.</summary>
/// <param name="PreLevelAsset">Its banner.</param>
/// <param name="ShouldShowAction">Whether it wants its banner shown now.</param>
public sealed record PreLevelProviderData(
    string EventId, string EventType, int Priority, ITournamentViewDataController TournamentViewDataController, IAsset PreLevelAsset, Func<bool> ShouldShowAction);

/// <summary>Makes what an event's views show.</summary>
public interface ITournamentViewDataController
{
    TournamentLeaderboardViewData CreateLeaderboardPopupViewData(string source);
}

/// <summary>Where the player stands in an event.</summary>
public sealed record TournamentLeaderboardViewData(string EventSubType, long PlayerScore, int CurrentRank, int CurrentRound, int PlayedRounds);

/// <summary>The banner of a race: who takes part.</summary>
public interface IRacePreLevelParticipants
{
    Task HandleLeaderboardEntries(string tournamentId, TournamentLeaderboardViewData viewData);
}

/// <summary>The banner of a streak quest.</summary>
public interface ICrocPreLevelBanner
{
    void Initialize(string eventId);
}
