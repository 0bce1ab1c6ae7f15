/*
 * Lends icons out of one pool per reward type. Get takes an icon, activates it and subscribes
 * Return to its landing, so callers initialize and start it but needn't hand it back. A pool comes
 * into being on first use, or in Enable for the types in the table, and its generator builds,
 * injects and places new icons.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.Typed;

namespace Oravine.Game.Economy.Rewards.LobbyQueue;

/// <summary>Hands out the icons of rewards, and takes them back when they have landed.</summary>
public interface IRewardAnimationViewFactory
{
    /// <summary>Fills the pools now; else each is filled when it is first used.</summary>
    void Enable();

    /// <summary>Fails for a type without an icon.</summary>
    RewardAnimationView Get(IRewardType reward);

    void Return(RewardAnimationView view);
}

public sealed class RewardAnimationViewFactory(Container container) : IRewardAnimationViewFactory
{
    private const int PoolSize = 5;

    /// <summary>
    /// Holds functions, so that each pooled icon is an object of its own. A type needs an entry
    /// here before Get can serve it.
    /// </summary>
    private static readonly Dictionary<RewardType, Func<RewardAnimationView>> RewardAnimationViews = new()
    {
        [RewardType.Coin] = () => new CoinRewardAnimationView(),
        [RewardType.Lotus] = () => new LotusRewardAnimationView(),
        [RewardType.LimitlessLife] = () => new LimitlessLifeAmountRewardAnimationView(),
        [RewardType.BasicTile] = () => new AmountRewardAnimationView("icons/token"),
        [RewardType.Chest] = () => new AmountRewardAnimationView("icons/chest"),
        [RewardType.QiroPassCup] = () => new AmountRewardAnimationView("icons/cup"),
        [RewardType.QiroMasterCrown] = () => new AmountRewardAnimationView("icons/crown"),
        [RewardType.GoldenTournamentTile] = () => new AmountRewardAnimationView("icons/golden-tile"),
        [RewardType.BoosterPropeller] = () => new BoosterRewardAnimationView(),
        [RewardType.BoosterClaw] = () => new BoosterRewardAnimationView(),
        [RewardType.BoosterMerger] = () => new BoosterRewardAnimationView(),
        [RewardType.BoosterAddSlot] = () => new AmountRewardAnimationView(BoosterRewardAnimationView.ArtOf(BoosterType.AddSlot)),
        [RewardType.MultiplierBy2] = () => new TimeBasedRewardAnimationView("icons/double"),
        [RewardType.LimitedBoosterPropeller] = () => FreeUse(BoosterType.Propeller),
        [RewardType.LimitedBoosterClaw] = () => FreeUse(BoosterType.Claw),
        [RewardType.LimitedBoosterMerger] = () => FreeUse(BoosterType.Merger),
        [RewardType.LimitedBoosterAddSlot] = () => FreeUse(BoosterType.AddSlot),
    };

    /// <summary>
    /// Keyed by type, not by class: the three boosters that share BoosterRewardAnimationView still
    /// have a pool each.
    /// </summary>
    private readonly Dictionary<RewardType, Pool<RewardAnimationView>> _pools = [];

    public void Enable()
    {
        foreach (var type in RewardAnimationViews.Keys)
            PoolOf(type);
    }

    public RewardAnimationView Get(IRewardType reward)
    {
        var view = PoolOf(reward.GetRewardType()).Get();
        view.Active = true;
        // Added per loan and removed in Return; one left over would return the icon twice after
        // its next flight.
        view.OnRecycleEndEvent += Return;
        return view;
    }

    public void Return(RewardAnimationView view)
    {
        view.OnRecycleEndEvent -= Return;
        view.Active = false;
        // Finds the pool by the Arguments, so the icon must have been initialized, and with a
        // reward of the type it was taken for.
        PoolOf(view.Arguments.RewardType.GetRewardType()).Return(view);
    }

    private static TimeBasedRewardAnimationView FreeUse(BoosterType booster) => new(GiftLook.IconOf(new(1, (int)booster, GiftType.LimitedBooster)));

    /// <summary>
    /// An unknown type throws in the table's lookup, before a pool is stored for it.
    /// </summary>
    private Pool<RewardAnimationView> PoolOf(RewardType type) => _pools.TryGetValue(type, out var pool)
        ? pool
        : _pools[type] = new(new RewardAnimationViewGenerator(RewardAnimationViews[type], container), PoolSize);

    private sealed class RewardAnimationViewGenerator(Func<RewardAnimationView> template, Container container) : IGenerator<RewardAnimationView>
    {
        public RewardAnimationView Generate()
        {
            var view = template();
            view.Active = false;
            // Has to come before the first flight, since the default times are read from the
            // injected service.
            container.Inject(view);
            // Needs the manager's Instance, so no icon can be made before that exists.
            CollectibleAnimationManager.Instance.Sky.Add(view);
            return view;
        }
    }
}
