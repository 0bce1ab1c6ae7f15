using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Levels;

namespace Oravine.Game.Play.LevelEnd;

public sealed class GeneralLevelWinStreakService(
    IGeneralLevelWinStreakData data, ILevelWinStreakConfigData config, IPlayerProgress progress, ILevelRecoveryModeStateProvider recovery)
    : IGeneralLevelWinStreakService, IListener
{
    public int InitialProgress { get; set; }

    public void Listen(Subscriptions signals) => signals.On<GameDataLoadedSignal>(() =>
    {
        if (!recovery.IsSnapshotLoaded)
            data.GeneralLevelWinStreak = config.CheckLevelWinStreakCurrentStep(data.GeneralLevelWinStreak, progress.GetProgress());
    });

    public int GetGeneralLevelWinStreak() => data.GeneralLevelWinStreak;

    public void IncrementStep() => data.GeneralLevelWinStreak++;

    public void ResetProgress() => data.GeneralLevelWinStreak = 0;
}

[RootInstaller]
public sealed class GeneralLevelWinStreakServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<GeneralLevelWinStreakService>().AsInterfaces();
}
