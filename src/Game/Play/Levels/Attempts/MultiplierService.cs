using Oravine.Game.Economy.Rewards.Multiplier;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>How many times over the level that was just won pays.</summary>
public interface IMultiplierService
{
    int GetMultiplier();
}

public sealed class MultiplierService(IRewardMultiplierService rewards) : IMultiplierService
{
    public int GetMultiplier() => rewards.GetMultiplier();
}

[RootInstaller]
public sealed class LevelAttemptTrackingServiceMigrationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<MultiplierService>().AsInterfaces();
}
