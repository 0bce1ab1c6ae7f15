using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.ContentBlocks;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.Service;
using static Oravine.Game.Home.Profile.Statistics.UserStatsConst;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>Counts what the player can be proud of.</summary>
public sealed class UserStatsReporter(
    IUserStatsStore store,
    ILevelResultService levelResults,
    IGeneralLevelWinStreakService winStreak,
    ILevelAttemptNumberService attempts,
    IContentBlockService contentBlocks) : IService
{
    private readonly Subscriptions _subscriptions = new();
    private bool _isSubscribed;

    public Task InitializeAsync()
    {
        _subscriptions.On<OnAuthenticationFinishedSignal>(OnAuthenticationFinished);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _isSubscribed = false;
        return Task.CompletedTask;
    }

    private static int Capped(long value) => (int)Math.Min(value, int.MaxValue);

    // By now the backend's copy of the figures has been fetched.
    private void OnAuthenticationFinished()
    {
        if (_isSubscribed)
            return;
        _isSubscribed = true;
        store.EnsureDefaults();
        if (contentBlocks.IsAlreadyEnteredEGT)
            store.EnsureEgtDefaults();
        ReportWinStreak();

        _subscriptions
            .On<IReadonlyLevelResultData>(levelResults.Register, levelResults.Unregister, OnLevelResult)
            .On(SignalBus.Get<PreLevelWinSignal>(), (_, _, difficulty) => CountIf(difficulty == LevelDifficulty.Expert, ExpertLevelWins))
            .On(SignalBus.Get<CardMilestoneFinishedSignal>(), (type, _) => CountIf(type == CompletionPopupType.AlbumCompleted, CollectionsCompleted))
            .On<ExpeditionEventCompletedSignal>(() => Count(GeneralCategory, ExpeditionsCompleted))
            .On<TeamLivesHelpedSignal>(() => Count(GeneralCategory, HelpsMade))
            .On<EnterEGTSignal>(store.EnsureEgtDefaults)
            .OnAny(SignalBus.Get<TournamentPushReceivedSignal>(), OnTournamentPush);
    }

    private void OnLevelResult(IReadonlyLevelResultData result)
    {
        if (result.LevelResultKind is LevelResultKind.Win or LevelResultKind.Lose)
            ReportWinStreak();
        CountIf(result is { LevelResultKind: LevelResultKind.Win, LevelKind: LevelKind.Normal } && attempts.GetPreviousLevelAttemptNumber() == 1, FirstTryWins);
    }

    private void OnTournamentPush(string eventId, TournamentPushReceivedPayload push)
    {
        if (push is { EventSubType: EgtCategory, LeaderboardUserStateData: { } user })
            ProcessEgtPush($"{eventId}:{user.Round}:{user.PlayedRounds}", user);
    }

    private void ProcessEgtPush(string run, LeaderboardUserStateData user)
    {
        Raise(EgtCategory, MaxRoundTrophies, Capped(user.Score));
        if (store.IsRunHistoryLost(run))
            RestoreBaseline(run, user);

        var gained = user.Score - store.GetRunLastScore(run);
        if (gained > 0)
            store.Report(EgtCategory, TotalTrophies, Capped(store.GetStat(EgtCategory, TotalTrophies) + (long)Capped(gained)));
        if (gained != 0)
            store.SetRunLastScore(run, user.Score);

        store.Report(EgtCategory, CurrentRunTrophies, user.IsFinal ? 0 : Capped(user.Score));
        if (user is { IsFinal: true, Rank: 1 } && store.TryMarkRunFinished(run))
            Count(EgtCategory, BrisenMasterWins);
    }

    // On a new device the replicated figure tells how much of this run was counted before.
    private void RestoreBaseline(string run, LeaderboardUserStateData user)
    {
        var counted = store.GetStat(EgtCategory, CurrentRunTrophies);
        var wasCountedWhole = counted == 0 && user.IsFinal;
        store.SetRunLastScore(run, wasCountedWhole ? user.Score : counted);
        if (wasCountedWhole)
            store.TryMarkRunFinished(run);
    }

    private void ReportWinStreak() => Raise(GeneralCategory, MaxWinStreak, winStreak.GetGeneralLevelWinStreak());

    private void Raise(string category, string statName, int value) => store.Report(category, statName, Math.Max(store.GetStat(category, statName), value));

    private void Count(string category, string statName) => store.Report(category, statName, store.GetStat(category, statName) + 1);

    private void CountIf(bool counts, string generalStat)
    {
        if (counts)
            Count(GeneralCategory, generalStat);
    }
}
