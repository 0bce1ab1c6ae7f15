/*
 * Shows offers inside group views taken from an object pool. InitializeOffers registers the pool,
 * adds a view for each group and only then lets the base class create the offers, since
 * CreateViews looks up each offer's group by its index. OnDestroy removes the pool again.
 */
using Oravine.Game.Base.Kits.Pools;

namespace Oravine.Game.Economy.Promotions.Views;

/// <summary>Where the offers of one display type stand inside a group.</summary>
public sealed record PromotionContainerData(int DisplayType, SceneObject Parent);

/// <summary>Holds the offers of one group.</summary>
public class GroupViewBase : Component
{
    private Dictionary<int, SceneObject> _containersDic = [];

    public List<PromotionContainerData> Containers { get; init; } = [];

    /// <summary>Follows every group but the last.</summary>
    public SceneObject? Separator { get; init; }

    public OffersGroup GroupData { get; private set; } = null!;

    public virtual void Initialize(OffersGroup groupData, bool isLastGroup)
    {
        GroupData = groupData;
        // Throws if two containers have the same display type.
        _containersDic = Containers.ToDictionary(container => container.DisplayType, container => container.Parent);
        Separator?.Active = !isLastGroup;
    }

    /// <summary>
    /// Null for a display type without a container, and before Initialize; the offer's view is then
    /// requested without a parent.
    /// </summary>
    public SceneObject? GetParent(int displayType) => _containersDic.GetValueOrDefault(displayType);
}

/// <summary>A pop-up that shows its offers in their groups, the newest group first.</summary>
public class GroupPromotionPopupView<T> : DynamicPromotionPopupView where T : GroupViewBase
{
    public const string GroupPoolIdFormat = "GroupPool_{0}";

    /// <summary>
    /// Keyed by OfferIndex, not by OfferId. An index belongs to one group at most.
    /// </summary>
    private readonly Dictionary<int, T> _offerIndexToGroup = [];
    private ObjectPoolContext<T>? _groupPool;

    public required PoolTemplate<T>? GroupPrefab { get; init; }

    public required SceneObject GroupContainer { get; init; }

    protected IObjectPool PoolService { get; private set; } = null!;

    /// <summary>In the order of the configuration.</summary>
    protected List<T> Groups { get; } = [];

    /// <summary>
    /// Built from the promotion's id, so Data must be set before the pool is registered and stay
    /// the same until it is removed.
    /// </summary>
    private string PoolId => string.Format(GroupPoolIdFormat, Data.Id);

    [Inject]
    public void Inject(IObjectPool poolService) => PoolService = poolService;

    protected override bool InitializeOffers()
    {
        var template = GroupPrefab ?? throw new InvalidOperationException("GroupPrefab cannot be null");
        _groupPool = PoolService.Register<T>(new() { Id = PoolId, PoolIsWarmOnStart = true, UseInjection = true, ActivateOnGet = true, PoolElements = [new() { Template = template }] });
        foreach (var group in Data.OffersGroups ?? [])
            AddGroup(_groupPool.Get(template.Name)!, group);
        return base.InitializeOffers();
    }

    protected override void CreateViews(List<PromotionOfferViewData> offersToDisplay)
    {
        foreach (var offer in offersToDisplay)
        {
            // An offer that no group lists stops the display with an exception.
            var group = _offerIndexToGroup.GetValueOrDefault(offer.OfferIndex) ?? throw new InvalidOperationException($"Group not found for offer ID: {offer.OfferId}");
            CreateView(offer, group.GetParent(offer.DisplayType));
        }
    }

    protected override void OnDestroy()
    {
        base.OnDestroy();
        // Null if InitializeOffers never got as far as registering, and then there is nothing to
        // remove.
        if (_groupPool != null)
            PoolService.Remove(PoolId);
    }

    /// <summary>
    /// Each group goes in at the top, pushing the earlier ones down. Groups A, B and C are shown as
    /// C, B, A, so the first one added is the last on screen and gets no separator.
    /// </summary>
    private void AddGroup(T view, OffersGroup group)
    {
        GroupContainer.Add(view.Owner);
        (view.Owner.Scale, view.Owner.SiblingIndex) = (Vector3.One, 0);
        view.Initialize(group, isLastGroup: Groups.Count == 0);
        foreach (var index in group.OffersIndex)
        {
            if (!_offerIndexToGroup.TryAdd(index, view))
                throw new InvalidOperationException($"Group with index {index} already exists");
        }

        // Must come after Initialize, which relies on the count still being 0 for the first group.
        Groups.Add(view);
    }
}
