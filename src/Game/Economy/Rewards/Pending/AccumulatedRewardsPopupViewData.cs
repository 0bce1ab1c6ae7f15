namespace Oravine.Game.Economy.Rewards.Pending;

/// <summary>The ids of the texts with which a held reward is presented.</summary>
public sealed record AccumulatedRewardsPopupViewData(string? TitleId, string? DescriptionId, string? ButtonTextId);

/// <summary>Tells the feature that owns a held reward what happens in its pop-up.</summary>
public sealed class AccumulatedRewardsPopupSignalsController(
    Action<RewardsPayloadData, AccumulatedRewardsPopupViewData>? popupOpened, Action<RewardsPayloadData, AccumulatedRewardsPopupViewData>? collectClicked)
{
    public void InvokePopupOpenedSignal(RewardsPayloadData payload, AccumulatedRewardsPopupViewData viewData) => popupOpened?.Invoke(payload, viewData);

    public void InvokeCollectButtonClickedSignal(RewardsPayloadData payload, AccumulatedRewardsPopupViewData viewData) =>
        collectClicked?.Invoke(payload, viewData);
}
