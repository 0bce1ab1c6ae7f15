using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Economy.Rewards.Typed;
using Oravine.Game.Events.VanityIsland;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Economy.Rewards.Collectibles;

/// <summary>Collects the gifts that wait to be shown, and lets each fly to its counter or button. They are the player's already.</summary>
public sealed partial class CollectibleAnimationManager : MonoSingleton<CollectibleAnimationManager>
{
    private const int CoinPieces = 7;
    private const int PoolSize = 10;

    public readonly CollectibleChestManager collectibleChestManager = new();

    private List<CollectibleParams> _willSpawnCollectibles = [];
    private IReadOnlyList<GiftData> _leftToFeature = [];

    internal PoolController GoldPool => field ??= MakePool(GetCollectiblePrefab(GiftType.Coin)!, "GoldPool");

    internal PoolController AmountPool => field ??= MakePool(PrefabContainerManager.PrefabContainers.CollectiblePrefabContainer.AmountPrefab, "AmountPool");

    /// <summary>Parent of all that flies, above screens and pop-ups.</summary>
    internal Slot Sky => field ??= MakeSky();

    private List<CollectibleController> InTheAir => [.. Sky.Children.OfType<CollectibleController>().Where(piece => piece.IsFlying)];

    private static CollectibleAnimationOptions Options => CollectibleAnimationOptions.Shipped;

    /// <summary>Schedules a flight, or adds to the one that carries the same.</summary>
    public void AddToWillSpawnCollectibles(CollectibleParams flight)
    {
        if (GetCollectiblePrefab(flight.giftData.giftType) == null)
            return;
        if (_willSpawnCollectibles.Find(scheduled => CarryTheSame(scheduled, flight)) is { } alike)
            alike.giftData.amount += flight.giftData.amount;
        else
            _willSpawnCollectibles.Add(flight);
    }

    /// <summary>Keeps queued gifts out of the lobby's flights until the next level, as a feature shows them itself. Replaces those of the last call.</summary>
    public void LeaveToFeature(IReadOnlyList<GiftData> gifts) => _leftToFeature = gifts;

    public int GetAmountLeftToFeature(GiftType kind) => _leftToFeature.Where(gift => gift.giftType == kind).Sum(gift => gift.amount);

    public bool IsCollectibleWaiting() => _willSpawnCollectibles.Count > 0;

    /// <summary>Whether <see cref="GiveAllUnseenGifts"/> would show anything.</summary>
    public bool HasUnseenGifts()
    {
        FollowQueues();
        return IsCollectibleWaiting() || !collectibleChestManager.IsAllGiftGiven();
    }

    public void ClearWillSpawnCollectibles() => _willSpawnCollectibles.Clear();

    /// <summary>Lets all fly that is scheduled.</summary>
    /// <returns>The seconds until the callback.</returns>
    public float StartToAnimate(Action? onCompleteCallback = null)
    {
        CalculatePositionsAndWorldCorners();
        var flights = _willSpawnCollectibles;
        _willSpawnCollectibles = [];

        var delay = 0f;
        foreach (var flight in flights)
        {
            var start = Math.Max(0, delay);
            if (Launch(flight, start) is var (seconds, pause))
                delay = start + seconds + pause;
        }

        var total = flights.Count == 0 ? 0 : Math.Max(0, delay + Options.DelayAfterCollect);
        // Ours by name: a level that pauses would freeze what belongs to nobody, and the queues wait for this callback.
        Tween.Call(total, onCompleteCallback).Unscaled().Of(this);
        return total;
    }

    /// <summary>Opens every waiting chest, then lets all fly that is scheduled.</summary>
    public void GiveAllGiftsRecursive(Action? onCompleteAction) => OpenChests(() => FlyIfWaiting(onCompleteAction));

    public void BlockScreensAndGiveAllGiftsRecursive(Action? onCompleteAction) => GiveAllGiftsRecursive(onCompleteAction);

    /// <summary>As <see cref="GiveAllGiftsRecursive"/>, with exactly the coins and limitless lives that the player has not seen arrive.</summary>
    public void GiveAllUnseenGifts(Action? onCompleteAction = null) => OpenChests(() =>
    {
        FollowQueues();
        FlyIfWaiting(onCompleteAction);
    });

    public Func<CollectibleController>? GetCollectiblePrefab(GiftType giftType) => PrefabContainerManager.GetCollectiblePrefab(giftType);

    public bool IsCollectibleValid(CollectibleParams flight) => flight.giftData.giftType != GiftType.LimitedBooster
        || (!IsInLevel && QiroApplication.RootContainer.Resolve<IBoosterInventoryService>().IsBoosterRewardTimeLimitedRemaining(flight.giftData));

    public float SpawnGold(CollectibleParams flight, float delay)
    {
        ShowAmount(flight, delay);
        Tween.Call(delay, () => SoundManager.Instance?.PlaySoundFx(SoundFxType.CoinAppear)).Unscaled().Of(this);
        return SpawnCurrency(flight, GoldPool, delay, CoinPieces);
    }

    /// <summary>Splits the gift into so many pieces; the last one brings what the others leave.</summary>
    public float SpawnCurrency(CollectibleParams flight, PoolController pool, float delay, int visualAmount)
    {
        var (amount, pieces) = (flight.giftData.amount, Math.Max(1, visualAmount));
        var longest = 0f;
        for (var i = 0; i < pieces && amount != 0; i++)
        {
            var share = new CollectibleParams(flight) { order = pieces > 1 ? i : 1 };
            share.giftData.amount = i < pieces - 1 ? amount / pieces : amount - amount / pieces * (pieces - 1);
            longest = Math.Max(longest, Fly((CollectibleController)pool.CreateObject(Sky), share, delay));
        }

        return longest;
    }

    public float SpawnCollectibles(CollectibleParams flight, float delay)
    {
        // A time would read as a bare number of seconds or minutes; the collectible tells it in words.
        if (flight.showAmountText && !flight.giftData.giftType.IsTime())
            ShowAmount(flight, delay);
        var piece = GetCollectiblePrefab(flight.giftData.giftType)!();
        Sky.Add(piece);
        return Fly(piece, flight, delay);
    }

    public void ShowAmount(CollectibleParams flight, float delay)
    {
        var text = (AmountAnimation)AmountPool.CreateObject(Sky);
        text.SetPosition(flight.screenPositionStart);
        text.StartAnimation(flight.screenPositionEnd, 1, flight.giftData.amount, delay);
    }

    protected override void OnCreate() =>
        Subscriptions.Of(this).On<LevelEntranceDetails>(
            handler => EventManager.LevelInitializeEvent += handler, handler => EventManager.LevelInitializeEvent -= handler, _ => LandAll());

    /// <summary>How long the flight takes, and how long after its end the next one starts; null when it doesn't fly.</summary>
    private (float Seconds, float Pause)? Launch(CollectibleParams flight, float delay)
    {
        var gift = flight.giftData;
        switch (gift.giftType)
        {
            case GiftType.DynamicCurrency:
                if (flight is not DynamicCurrencyCollectibleParams { currencyName: var name } || Panel?.IsDynamicCurrencyAnimationRegistered(name) != true)
                    return null;
                SignalBus.Get<DynamicCurrencyCollectionSignal>().Invoke(new(name, gift.amount));
                return (SpawnCollectibles(flight, delay), Options.DelayBeforeCreateNextGift);
            case GiftType.Coin:
                return (SpawnGold(flight, delay), -Options.DelayBeforeCreateNextGift);
            case GiftType.VanityTokenCurrency:
                SignalBus.Get<VanityIslandStartTokensCollectionSignal>().Invoke(gift.amount);
                return (0, Options.VanityTokensDelay);
            default:
                return IsCollectibleValid(flight) ? (SpawnCollectibles(flight, delay), -Options.DelayBeforeCreateNextGift) : null;
        }
    }

    private void OpenChests(Action then)
    {
        if (collectibleChestManager.IsAllGiftGiven())
            then();
        else
            collectibleChestManager.GiveNextChest(() => OpenChests(then), autoPlayCollectedCurrencies: true);
    }

    private void FlyIfWaiting(Action? then)
    {
        if (IsCollectibleWaiting())
            StartToAnimate(then);
        else
            then?.Invoke();
    }

    private void LandAll()
    {
        InTheAir.ForEach(piece => piece.Complete());
        _leftToFeature = [];
        FollowQueues();
    }

    // The queues are saved and the schedule is not, and entering a level empties only the queues. So they have the last word.
    private void FollowQueues()
    {
        var lobbyQueue = QiroApplication.RootContainer.Resolve<LobbyRewardQueue>();
        Reschedule(GiftType.Coin, PlayerData.Instance.model.coinQueue - lobbyQueue.GetUnshownAmount(RewardType.Coin));
        Reschedule(GiftType.LimitlessLife, LifeSystemData.Instance.model.lifeQueue - lobbyQueue.GetUnshownAmount(RewardType.LimitlessLife));
    }

    private void Reschedule(GiftType kind, int queued)
    {
        var unseen = queued - GetAmountLeftToFeature(kind) - InTheAir.Select(piece => piece.Params.giftData).Where(gift => gift.giftType == kind).Sum(gift => gift.amount);
        if (unseen <= 0)
            _willSpawnCollectibles.RemoveAll(flight => flight.giftData.giftType == kind);
        else if (_willSpawnCollectibles.Find(flight => flight.giftData.giftType == kind) is { } scheduled)
            scheduled.giftData.amount = unseen;
        else
            GiftManager.QueueGiftAnimation(new(unseen, 0, kind));
    }

    private PoolController MakePool(Func<SceneObject> template, string name)
    {
        var container = new Slot(name);
        Sky.Add(container);
        return new(template, PoolSize, container);
    }

    private Slot MakeSky()
    {
        var sky = new Slot("Collectibles")
        {
            Inset = default,
            Content = [new Canvas { OverrideSorting = true, Layer = SortingLayers.Rewards, CatchesTaps = false }],
        };
        Owner.Add(sky);
        return sky;
    }

    private static float Fly(CollectibleController piece, CollectibleParams flight, float delay)
    {
        piece.Initialize(flight, Options);
        return piece.StartAnimation(delay);
    }

    private static bool CarryTheSame(CollectibleParams one, CollectibleParams other) => one.giftData.giftType switch
    {
        GiftType.TileType => false,
        GiftType.DynamicCurrency => (one, other) is (DynamicCurrencyCollectibleParams a, DynamicCurrencyCollectibleParams b) && a.currencyName == b.currencyName,
        _ => one.giftData.GetGiftDataKey() == other.giftData.GetGiftDataKey(),
    };
}

/// <summary>The flights as a task.</summary>
public static class CollectibleAnimationExtensions
{
    public static Task<bool> PlayClaimAnimation(this CollectibleAnimationManager manager)
    {
        var arrived = new TaskCompletionSource<bool>();
        manager.StartToAnimate(() => arrived.SetResult(true));
        return arrived.Task;
    }
}
