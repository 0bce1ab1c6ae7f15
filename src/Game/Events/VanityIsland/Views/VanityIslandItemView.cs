using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.VanityIsland.Views;

/// <summary>Something on the island: its plan, its building and how it stands there in the end.</summary>
public sealed class VanityIslandItemView : Component
{
    private TaskCompletionSource<bool>? _purchasePopupCompletionSource;
    private Subscriptions? _subscriptions;

    /// <summary>Before it is taken away.</summary>
    public ScenarioBase? DisabledScenario { get; init; }

    public ScenarioBase? PreviewScenario { get; init; }

    public ScenarioBase? BuildScenario { get; init; }

    public ScenarioBase? IdleScenario { get; init; }

    /// <summary>Where the offer to build it stands.</summary>
    public required SceneObject PurchaseTooltipHolder { get; init; }

    public string ItemLocalizationKey { get; set; } = "";

    public Task PlayPreview() => PreviewScenario.ExecuteCommandsSafe();

    public Task PlayBuild() => BuildScenario.ExecuteCommandsSafe();

    public Task PlayDisabled() => DisabledScenario.ExecuteCommandsSafe();

    public void PlayIdle() => IdleScenario.ExecuteSafe();

    /// <summary>Whether the player has built it in the end.</summary>
    public Task<bool> ShowPurchasePopup(VanityIslandViewData islandViewData, VanityIslandItemViewData itemViewData)
    {
        _purchasePopupCompletionSource?.TrySetResult(false);
        _purchasePopupCompletionSource = new();
        _subscriptions ??= Subscriptions.Of(this);
        _subscriptions.Clear();
        _subscriptions.On(SignalBus.Get<VanityIslandItemPurchasePopupClosedSignal>(), OnPurchaseViewClosed);
        SignalBus.Get<VanityIslandOpenItemPurchasePopupSignal>().Invoke(new(PurchaseTooltipHolder, ItemLocalizationKey, islandViewData, itemViewData));
        return _purchasePopupCompletionSource.Task;
    }

    protected override void OnDestroy() => _purchasePopupCompletionSource?.TrySetResult(false);

    private void OnPurchaseViewClosed(ItemPurchasePopupClosedSignalPayload payload)
    {
        _subscriptions!.Clear();
        _purchasePopupCompletionSource!.TrySetResult(payload.IsItemPurchased);
    }
}
