using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

public sealed class GeneralLevelWinStreakService(ILevelRecoveryModeStateProvider recovery) : IGeneralLevelWinStreakService, IService
{
    private readonly Subscriptions _subscriptions = new();

    public int InitialProgress { get; set; }

    public Task InitializeAsync()
    {
        _subscriptions.On<GameDataLoadedSignal>(() =>
        {
            if (LevelWinStreakService.WasAttemptCutOff(recovery))
                ResetProgress();
        });
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        return Task.CompletedTask;
    }

    public int GetGeneralLevelWinStreak() => GeneralLevelWinStreakData.GeneralLevelWinStreak;

    public void IncrementStep() => GeneralLevelWinStreakData.GeneralLevelWinStreak++;

    public void ResetProgress() => GeneralLevelWinStreakData.GeneralLevelWinStreak = 0;
}
