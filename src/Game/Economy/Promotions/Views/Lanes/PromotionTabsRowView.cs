using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Economy.Promotions.Views.Lanes;

/// <summary>One mission across all lanes: what is to be done, and a cell for each lane's reward.</summary>
public sealed class PromotionTabsRowView : Component
{
    private List<PromotionOfferViewData?> _cellsData = [];
    private PromotionOfferViewData? _missionData;
    private bool _isCompleted;
    private bool _isClaimed;

    public List<PromotionMissionView> Cells { get; init; } = [];

    public LocalizedText? MissionDescriptionText { get; init; }

    public LocalizedText? ProgressText { get; init; }

    public ProgressBar? Slider { get; init; }

    public AsyncImage? MissionIconAsync { get; init; }

    public ScenarioBase? CompletedScenario { get; init; }

    public ScenarioBase? ClaimedScenario { get; init; }

    public ScenarioBase? AlreadyClaimedScenario { get; init; }

    public int CellsCount => Cells.Count;

    public PromotionMissionView GetCell(int index) => Cells[index];

    /// <param name="cellsData">With a gap for each lane that is shorter.</param>
    public void SetData(IEnumerable<PromotionOfferViewData?> cellsData)
    {
        _cellsData = [.. cellsData];
        _missionData = _cellsData.Find(cell => cell != null);
        UpdateView(isOpening: true);
        Subscriptions.Of(this).On(SignalBus.Get<PromotionOfferViewUpdatedSignal>(), OnPromotionViewDataUpdated);
    }

    public void UpdateView(bool isOpening)
    {
        var mission = _missionData?.MissionData;
        MissionViewUtility.UpdateDescriptionText(MissionDescriptionText, mission);
        MissionViewUtility.UpdateProgress(ProgressText, Slider, mission);
        MissionViewUtility.UpdateIcon(MissionIconAsync, mission);
        UpdateState(mission, isOpening);
    }

    private void UpdateState(MissionViewData? mission, bool isOpening)
    {
        if (!_isCompleted && mission is { IsComplete: true })
        {
            _isCompleted = true;
            CompletedScenario.ExecuteSafe();
        }

        if (!_isClaimed && IsAllCellsConsumed())
        {
            _isClaimed = true;
            (isOpening ? AlreadyClaimedScenario : ClaimedScenario).ExecuteSafe();
        }
    }

    private bool IsAllCellsConsumed() => _missionData != null && _cellsData.TrueForAll(cell => cell is not { IsConsumed: false });

    private void OnPromotionViewDataUpdated(string promotionId)
    {
        if (promotionId == _missionData?.PromotionId)
            UpdateView(isOpening: false);
    }
}
