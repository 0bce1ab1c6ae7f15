/*
 * Plays rewards that were granted earlier as icons flying to their counters. Rewards gather in
 * _rewardDictionary by their unique string; StartToAnimate takes the whole dictionary, flies
 * counted kinds one after the other and starts the others without waiting. Pending amounts are
 * found in the dictionary before a run and in _underWay during it. Release lowers _underWay and
 * the reward's own queue as icons land or are given up. A starting level clears the dictionary and
 * cancels the token that the run watches.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>The rewards that wait to fly to their counters, by kind. They are the player's already.</summary>
public sealed class LobbyRewardQueue(
    RewardAnimationViewScreenPositionCalculator positions, IRewardAnimationViewFactory rewardAnimationViewFactory, ILogger logger) : IService
{
    private const int MostIcons = 7;

    private readonly Subscriptions _subscriptions = new();

    // What has left the queue and has not landed yet.
    private readonly Dictionary<RewardType, int> _underWay = [];
    private OrderedDictionary<string, List<IReward>> _rewardDictionary = [];
    /// <summary>
    /// Stands for one stay in the lobby. A run keeps the token it began with, even after this is
    /// replaced.
    /// </summary>
    private CancellationTokenSource _lobbyVisit = new();

    public bool HasRewards => _rewardDictionary.Count > 0;

    public Task InitializeAsync()
    {
        _subscriptions.On<LevelEntranceDetails>(
            handler => EventManager.LevelInitializeEvent += handler, handler => EventManager.LevelInitializeEvent -= handler, _ => OnLevelInitialize());
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        _subscriptions.Clear();
        _lobbyVisit.Cancel();
        return Task.CompletedTask;
    }

    /// <summary>Grants the reward, and keeps it to be shown.</summary>
    public void AddToQueue(IReward reward)
    {
        // A reward with a data queue enters it instead of being applied, which leaves an amount
        // pending until Release takes it off.
        if (reward is IRewardDataQueue queued)
            queued.AddToQueue();
        else
            reward.Apply();
        AddToQueueOnlyAnimation(reward);
    }

    /// <summary>For a reward that was granted elsewhere.</summary>
    public void AddToQueueOnlyAnimation(IReward reward)
    {
        // Rewards with equal strings are played as one group, judged by its first member, so they
        // must be of one kind.
        var key = reward.GetRewardUniqString();
        _rewardDictionary.TryAdd(key, []);
        _rewardDictionary[key].Add(reward);
    }

    public void ClearRewards() => _rewardDictionary.Clear();

    /// <summary>How much of a counter's pending amount this queue will still show, so that nobody else does.</summary>
    public int GetUnshownAmount(RewardType type) =>
        _underWay.GetValueOrDefault(type) + (_rewardDictionary.GetValueOrDefault(type.ToString())?.Sum(PendingAmountOf) ?? 0);

    /// <summary>Lets one kind fly after the other. What is added meanwhile waits for the next time. Never fails.</summary>
    public async Task StartToAnimate()
    {
        // Values is a view of the old dictionary, which the next line lets go, so rewards added or
        // cleared during the run don't change what is being played.
        var (groups, token) = (_rewardDictionary.Values, _lobbyVisit.Token);
        _rewardDictionary = [];
        List<IReward> waiting = [.. groups.SelectMany(group => group)];
        // Happens before the first await, so GetUnshownAmount gives the same sum before and after
        // the move. What is counted here must be released once: by a landing, by the rest in
        // SpawnVisuallyDividedAmountRewards, or at the end of this method.
        waiting.ForEach(reward => CountUnderWay(reward, PendingAmountOf(reward)));
        try
        {
            foreach (var group in groups.TakeWhile(_ => !token.IsCancellationRequested))
            {
                if (group[0] is IAmountReward)
                    await PlayAmounts(group, waiting, token);
                else
                    group.ForEach(reward => PlayAlone(reward, waiting));
            }
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Exception(e, ErrorTags.Rewards);
        }

        // What did not get to fly shows in its counter at once.
        waiting.ForEach(reward => Release(reward, PendingAmountOf(reward)));
    }

    /// <summary>
    /// Counts units or seconds: a queued amount of 50 gives 50, a queued time of two minutes 120. A
    /// reward without a data queue gives 0, as Release has nothing to take off for it.
    /// </summary>
    private static int PendingAmountOf(IReward reward) => reward switch
    {
        IRewardDataQueue and IAmountReward counted => counted.GetTotalAmount(),
        IRewardDataQueue and ITimeBasedReward timed => timed.GetTotalSeconds(),
        _ => 0,
    };

    private static int GetTotalAmount(List<IReward> rewards) => rewards.Cast<IAmountReward>().Sum(reward => reward.GetTotalAmount());

    private static void SpawnAmountView(RewardAnimationSpawnInfo place, int total)
    {
        var collectibles = CollectibleAnimationManager.Instance;
        var text = (AmountAnimation)collectibles.AmountPool.CreateObject(collectibles.Sky);
        text.SetPosition(place.screenPositionStart);
        text.StartAnimation(place.screenPositionEnd, $"{total}");
        SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear);
    }

    private Task PlayAmounts(List<IReward> group, List<IReward> waiting, CancellationToken token)
    {
        var (first, total) = (group[0], GetTotalAmount(group));
        var place = positions.GetRewardAnimationSpawnInfo(first.GetRewardType());
        // Coin icons hide their own text, so one text shows the sum for the group.
        if (first.GetRewardType() == RewardType.Coin)
            SpawnAmountView(place, total);

        // From here the flights answer for these amounts. If a line above throws, they are still
        // waiting and StartToAnimate releases them.
        waiting.RemoveAll(group.Contains);
        return SpawnVisuallyDividedAmountRewards(first, place, total, token);
    }

    private async Task SpawnVisuallyDividedAmountRewards(IReward reward, RewardAnimationSpawnInfo place, int total, CancellationToken token)
    {
        List<Task> flights = [];
        // Drops as icons take off. If a level starts after the first icon of 10, which carries 4,
        // the finally block releases the other 6 at once. The same happens when a call in the loop
        // throws.
        var left = total;
        try
        {
            foreach (var amount in RewardAmountDivider.GetDividedAmounts(total, MostIcons).TakeWhile(_ => !token.IsCancellationRequested))
            {
                var view = GetAmountRewardView(reward, place, () => Release(reward, amount), $"{amount}");
                flights.Add(view.StartAnimation());
                left -= amount;
                await view.GetDelayBetweenSameRewardTypes();
            }
        }
        finally
        {
            if (left > 0)
                Release(reward, left);
        }

        await Task.WhenAll(flights);
    }

    /// <summary>
    /// StartToAnimate doesn't wait for this flight and may end before it lands; until then the
    /// amount stays in _underWay. The reward leaves the waiting list last, so one whose icon fails
    /// to start is still released.
    /// </summary>
    private void PlayAlone(IReward reward, List<IReward> waiting)
    {
        var place = positions.GetRewardAnimationSpawnInfo(reward.GetRewardType());
        GetAmountRewardView(reward, place, () => Release(reward, PendingAmountOf(reward)), reward.GetDisplayText()).StartAnimationNotAwaitable();
        waiting.Remove(reward);
    }

    private RewardAnimationView GetAmountRewardView(IRewardType reward, RewardAnimationSpawnInfo place, Action? onLanded, string displayText)
    {
        var view = rewardAnimationViewFactory.Get(reward);
        view.Initialize(new(displayText, place, onLanded, reward));
        return view;
    }

    private void Release(IReward reward, int amount)
    {
        if (reward is not IRewardDataQueue queue)
            return;

        CountUnderWay(reward, -amount);
        queue.RemoveFromQueue(amount);
    }

    private void CountUnderWay(IReward reward, int change) => _underWay[reward.GetRewardType()] = _underWay.GetValueOrDefault(reward.GetRewardType()) + change;

    // Entering a level shows all that was pending, so nothing of it may fly later.
    private void OnLevelInitialize()
    {
        ClearRewards();
        _lobbyVisit.Cancel();
        // A source stays cancelled for good, so the next visit needs a fresh one.
        _lobbyVisit = new();
    }
}

/// <summary>Shares an amount out among flying icons.</summary>
public static class RewardAmountDivider
{
    /// <summary>The first takes the remainder; an amount below the count flies as one.</summary>
    public static List<int> GetDividedAmounts(int totalAmount, int visualCount)
    {
        // For 23 and 7 icons the share is 3 and the remainder 2, giving one 5 and six times 3. An
        // amount of 5 has a share of 0 and flies whole; zero or less gives no icons.
        var share = visualCount > 0 ? totalAmount / visualCount : 0;
        if (share <= 0)
            return totalAmount > 0 ? [totalAmount] : [];

        return [share + totalAmount % visualCount, .. Enumerable.Repeat(share, visualCount - 1)];
    }
}
