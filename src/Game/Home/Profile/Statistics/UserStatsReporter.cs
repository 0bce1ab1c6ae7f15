using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using static Oravine.Game.Home.Profile.Statistics.UserStatsConst;

namespace Oravine.Game.Home.Profile.Statistics;

/// <summary>Counts what the player can be proud of.</summary>
public sealed class UserStatsReporter(IUserStatsStore store, ILevelAttemptNumberService attempts, IGeneralLevelWinStreakService winStreak) : IService
{
    private readonly Subscriptions _subscriptions = new();

    public Task InitializeAsync()
    {
        _subscriptions.On(SignalBus.Get<PreLevelWinSignal>(), OnLevelWin);
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    private void OnLevelWin(int progress, int newProgress, LevelDifficulty difficulty)
    {
        var isFirstTry = attempts.GetLevelAttemptNumber() <= 1;
        var streak = winStreak.GetGeneralLevelWinStreak();
        store.Report(GeneralCategory, MaxWinStreak, Math.Max(store.GetStat(GeneralCategory, MaxWinStreak), streak));
        if (isFirstTry)
            Count(FirstTryWins);
        if (difficulty == LevelDifficulty.Expert)
            Count(ExpertLevelWins);
    }

    private void Count(string statName) => store.Report(GeneralCategory, statName, store.GetStat(GeneralCategory, statName) + 1);
}
