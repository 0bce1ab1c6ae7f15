using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Economy.Promotions.Reports;

namespace Oravine.Game.Economy.Promotions.Views.Lanes;

/// <summary>A pop-up that shows all tabs at once, as lanes: their headers on top, and a row for each mission.</summary>
public sealed class TabsListPromotionPopupView : DynamicPromotionPopupView
{
    private readonly List<PromotionLaneMissionView> _laneCells = [];
    private Container _instantiator = null!;
    private List<PromotionLane> _lanes = [];
    private bool _isClaimingLane;
    private bool? _isClaimable;
    private bool _isNoTabsToPurchaseExecuted;
    private bool _isNoMissionsToCompleteExecuted;

    /// <summary>Makes a row with a cell for each lane.</summary>
    public required Func<PromotionTabsRowView> RowPrefab { get; init; }

    public required List<PromotionLaneTabView> TabViews { get; init; }

    public List<PromotionLaneRewardsView> LaneRewardsViews { get; init; } = [];

    public required SceneObject RowsContainer { get; init; }

    public bool PushDownClaimedRows { get; init; } = true;

    /// <summary>The first lane has reached its claimable mission.</summary>
    public ScenarioBase? RewardedViewScenario { get; init; }

    public ScenarioBase? NarrowViewScenario { get; init; }

    public ScenarioBase? NoTabsToPurchaseScenario { get; init; }

    public ScenarioBase? NoMissionsToCompleteScenario { get; init; }

    [Inject]
    public void Inject(Container instantiator) => _instantiator = instantiator;

    protected override bool InitializeOffers()
    {
        _lanes = MultiLaneAnalyticUtilities.GetLanes(Data);
        return IsLayoutValid(_lanes.Count)
            ? base.InitializeOffers()
            : throw new InvalidOperationException($"Promotion {Data.Id} has {_lanes.Count} tabs but the popup layout doesn't support it");
    }

    protected override void SubscribeToSignals(Subscriptions subscriptions)
    {
        base.SubscribeToSignals(subscriptions);
        subscriptions.On(SignalBus.Get<PromotionOfferViewUpdatedSignal>(), OnPromotionViewDataUpdated);
    }

    protected override PromotionOfferViewData[] GetVisibleOffers() => Data.OffersData;

    // The cells come with the rows.
    protected override Dictionary<int, int> GetDisplayTypes() => [];

    protected override async Task DisplayOffersOnPopupOpen()
    {
        TabViews.ForEach(header => header.ClaimClicked += OnLaneClaimClicked);
        await base.DisplayOffersOnPopupOpen();
        TryPurchaseAllTabs();
    }

    protected override void CreateViews(List<PromotionOfferViewData> offersToDisplay)
    {
        UpdateScenarios();
        foreach (var (box, lane) in LaneRewardsViews.Zip(_lanes))
            box.SetRewards(lane.Head, lane.Missions);
        foreach (var (header, lane) in TabViews.Zip(_lanes))
        {
            header.SetData(lane.Head);
            header.SetLaneMissions(lane.Missions, Data.ClaimableFromMissionIndex, IsAllMissionsCompleted);
            header.SetPromotionViewData(Data);
            InitializeOffer(header);
        }

        foreach (var row in GetRowsOrder())
            CreateRow(row);
    }

    protected override void OnOfferPurchaseClicked(PromotionOfferClickedData offerClickedData) => base.OnOfferPurchaseClicked(
        _isClaimingLane && Data.FindOffer(offerClickedData.OfferId) is not { IsTab: true }
            ? offerClickedData with { ClickType = MultiLaneAnalyticUtilities.ClickTypeClaimAll }
            : offerClickedData);

    private bool IsLayoutValid(int tabsCount)
    {
        var sample = RowPrefab();
        sample.Owner.DestroyNow();
        return tabsCount > 0 && TabViews.Count == tabsCount && sample.CellsCount == tabsCount;
    }

    private void TryPurchaseAllTabs() => TabViews.ForEach(header => header.TryPurchaseFreeTab());

    // What can be claimed comes first, and what is done with last.
    private IEnumerable<List<PromotionOfferViewData?>> GetRowsOrder() => Enumerable.Range(0, _lanes.Max(lane => lane.Missions.Count))
        .Select(row => _lanes.ConvertAll(lane => lane.Missions.ElementAtOrDefault(row)))
        .OrderBy(row => row.Exists(mission => mission != null && PromotionLaneTabView.IsMissionClaimable(mission)) ? 0
            : PushDownClaimedRows && row.TrueForAll(mission => mission is not { IsConsumed: false }) ? 2 : 1);

    private void CreateRow(List<PromotionOfferViewData?> missions)
    {
        var row = RowPrefab();
        _instantiator.InjectTree(row.Owner);
        RowsContainer.Add(row.Owner);
        foreach (var (cell, mission) in row.Cells.Zip(missions))
        {
            cell.Owner.Active = mission != null;
            if (mission == null)
                continue;

            cell.KeepPositionAfterClaim = true;
            OffersView.Add(cell);
            SetData(cell, mission);
            if (cell is PromotionLaneMissionView laneCell)
            {
                laneCell.SetPromotionViewData(Data);
                _laneCells.Add(laneCell);
            }
        }

        row.SetData(missions);
    }

    private void OnLaneClaimClicked(int tabIndex) => ClaimLaneMissions(tabIndex).Forget(PromotionUtilities.LogTag);

    private async Task ClaimLaneMissions(int tabIndex)
    {
        if (_isClaimingLane || IsOfferPurchaseInProgress)
            return;

        _isClaimingLane = true;
        foreach (var cell in _laneCells.Where(cell => cell.TabIndex == tabIndex && cell.CanClaim))
        {
            cell.Claim();
            await Wait.Until(() => !IsOfferPurchaseInProgress, DestroyToken);
        }

        _isClaimingLane = false;
    }

    private bool IsAllMissionsCompleted() => _lanes.SelectMany(lane => lane.Missions).All(PromotionLaneTabView.IsMissionCompleted);

    private void OnPromotionViewDataUpdated(string promotionId)
    {
        if (promotionId == Data.Id)
            UpdateScenarios();
    }

    private void UpdateScenarios()
    {
        var isClaimable = PromotionLaneTabView.HasReachedClaimableMission(_lanes[0].Missions, Data.ClaimableFromMissionIndex);
        if (_isClaimable != isClaimable)
            (isClaimable ? RewardedViewScenario : NarrowViewScenario).ExecuteSafe();
        _isClaimable = isClaimable;

        PlayOnce(NoTabsToPurchaseScenario, ref _isNoTabsToPurchaseExecuted, _lanes.TrueForAll(lane => lane.Head.IsConsumed || lane.Head.PaymentData.IsFree));
        PlayOnce(NoMissionsToCompleteScenario, ref _isNoMissionsToCompleteExecuted, IsAllMissionsCompleted());
    }

    private static void PlayOnce(ScenarioBase? scenario, ref bool hasPlayed, bool isDue)
    {
        if (isDue && !hasPlayed)
            scenario.ExecuteSafe();
        hasPlayed |= isDue;
    }
}
