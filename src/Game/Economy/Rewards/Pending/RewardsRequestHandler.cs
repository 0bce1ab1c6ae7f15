using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Realtime;

namespace Oravine.Game.Economy.Rewards.Pending;

/// <summary>Asks the backend for the rewards that it holds. They come as a state, not as the reply.</summary>
public interface IRewardsRequestHandler
{
    /// <summary>Ends with or without an answer.</summary>
    Task GetRewardsAsync();
}

public sealed class RewardsRequestHandler(IWebsocketRequestService requests, ILogger logger) : IRewardsRequestHandler, IListener
{
    public void Listen(Subscriptions signals) => signals
        .On<UpdateProfileConfigurationsSignal>(() => GetRewardsAsync().Forget())

        // A start without a line has asked for nothing.
        .On<OfflineModeSyncSignal>(() => GetRewardsAsync().Forget());

    public async Task GetRewardsAsync()
    {
        try
        {
            await requests.Request<JToken>(AccumulatedRewardsService.Topic, "getRewards", new JObject(), timeout: 2, retryCount: 2);
        }
        catch (OperationCanceledException)
        {
            // The game is closing.
        }
        catch (Exception e)
        {
            logger.Error($"{AccumulatedRewardsService.BaseErrorRequest}{e.Message}, The stacktrace is: {e.StackTrace}", "GetRewardRequest");
        }
    }
}
