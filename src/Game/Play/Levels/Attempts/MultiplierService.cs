using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards.Multiplier;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Levels.Attempts;

/// <summary>How many times over the level that was just won pays.</summary>
public interface IMultiplierService
{
    int GetMultiplier();
}

public sealed class MultiplierService(IRewardMultiplierService rewards) : IMultiplierService, ILevelRecoveryStateCustomData
{
    public const string Domain = "RewardMultiplier";

    public string LevelRecoveryDomain => Domain;

    public JToken? Serialize() => new JValue(rewards.GetMultiplier() > 1);

    public int GetMultiplier() => rewards.GetMultiplier();
}

[RootInstaller]
public sealed class LevelAttemptTrackingServiceMigrationInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<MultiplierService>().AsInterfaces();
}
