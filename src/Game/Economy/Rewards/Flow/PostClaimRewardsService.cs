namespace Oravine.Game.Economy.Rewards.Flow;

/// <summary>A feature's work that follows each presentation of rewards.</summary>
public interface IPostClaimRewardHandler
{
    /// <summary>The lowest runs first.</summary>
    int Priority { get; }

    /// <summary>Reading it starts the work.</summary>
    Task PostRewardTask { get; }

    /// <summary>Whether the work would open a window.</summary>
    bool IsWindowComing => false;

    void OnPostRewardTaskComplete();
}

public interface IPostRewardsRegistrationService
{
    void Register(IPostClaimRewardHandler? handler);

    void UnRegister(IPostClaimRewardHandler handler);
}

public interface IPostClaimRewardsService
{
    /// <summary>A task that fails ends the run with its error.</summary>
    Task RunPostRewardsTasksSequentially();

    /// <summary>Whether the next run would open a window.</summary>
    bool IsWindowComing { get; }
}

/// <summary>Runs the features' post-claim tasks one after another.</summary>
public sealed class PostClaimRewardsService : IPostRewardsRegistrationService, IPostClaimRewardsService
{
    private readonly List<IPostClaimRewardHandler> _handlers = [];

    public bool IsWindowComing => _handlers.Exists(static handler => handler.IsWindowComing);

    public void Register(IPostClaimRewardHandler? handler)
    {
        if (handler != null && !_handlers.Contains(handler))
            _handlers.Add(handler);
    }

    public void UnRegister(IPostClaimRewardHandler handler) => _handlers.Remove(handler);

    public async Task RunPostRewardsTasksSequentially()
    {
        foreach (var handler in _handlers.OrderBy(handler => handler.Priority).ToList())
        {
            await handler.PostRewardTask;
            handler.OnPostRewardTaskComplete();
        }
    }
}
