using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.Tournaments;

/// <summary>What a player can see or press of an event.</summary>
public enum TournamentAnalyticTriggerType
{
    TournamentActivated = 0,
    BadgeAppeared = 1,
    BadgeClicked = 2,
    InfoPopupAppeared = 3,
    JoinPopupAppeared = 4,
    FtuePopupAppeared = 5,
    EndPopupAppeared = 6,
    CompetitorsPopupAppeared = 7,
    LeaderboardPopupAppeared = 8,
    InfoPopupClosed = 9,
    FtuePopupClosed = 10,
    JoinPopupClosed = 11,
    CompetitorsPopupClosed = 12,
    EndPopupClosed = 13,
    LeaderboardPopupClosed = 14,
    JoinXButtonClicked = 15,
    JoinPlayButtonClicked = 16,
    LeaderboardInfoButtonClicked = 17,
    LeaderboardXButtonClicked = 18,
    EndPopupClaimButtonClicked = 19,
    EndPopupContinueButtonClicked = 20,
    EndPopupXButtonClicked = 21,
    AreYouSurePopupDisplayed = 22,
    PreLevelBannerDisplayed = 23,
    PreLevelBannerClicked = 24,
    FtueHandShown = 25,
    FtueHandRemoved = 26,
    FtueInfoClicked = 27,
    FtueInfoClosed = 28,
    StreakQuestFtueStepAppeared = 29,
    StreakQuestFtueStepClosed = 30,
}

/// <param name="ImpressionSource">Where it happened; empty when that is of no interest.</param>
public record TournamentAnalyticTriggerPayload(string EventId, TournamentAnalyticTriggerType TriggerType, string ImpressionSource);

/// <summary>Asks an event to report what the player saw or pressed.</summary>
public sealed class TournamentAnalyticTriggerSignal : Signal<TournamentAnalyticTriggerPayload>;

public static class TournamentAnalyticTriggers
{
    /// <summary>Tells the event what the player saw or pressed.</summary>
    public static void Raise(this TournamentAnalyticTriggerType trigger, string eventId, string? source = "") =>
        SignalBus.Get<TournamentAnalyticTriggerSignal>().Invoke(new(eventId, trigger, source ?? ""));
}
