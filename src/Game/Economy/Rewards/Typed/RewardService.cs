using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Rewards.Typed;

/// <summary>Keeps one reward for each key.</summary>
public interface IRewardService
{
    List<IReward> GetQueuedRewards();

    /// <summary>A reward that is a command is executed first. A second one with the same key is an error.</summary>
    void QueueReward(IReward reward);

    void ApplyReward(IApplier applier);
}

public sealed class RewardService : IRewardService
{
    private readonly OrderedDictionary<string, IReward> _rewardQueue = [];

    public List<IReward> GetQueuedRewards() => [.. _rewardQueue.Values];

    public void QueueReward(IReward reward)
    {
        (reward as ICommand)?.Execute();
        _rewardQueue.Add(reward.GetRewardUniqString(), reward);
    }

    public void ApplyReward(IApplier applier) => applier.Apply();
}

[RootInstaller]
public sealed class RewardServiceInstaller : Installer
{
    protected override void Install(Container bind) => bind.Single<RewardService>().AsInterfaces();
}
