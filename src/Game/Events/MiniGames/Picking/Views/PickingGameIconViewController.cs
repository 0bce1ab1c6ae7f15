using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.MiniGames.Picking.Views;

/// <summary>The icon says when the hammers are enough for the stage, and else how many prizes wait.</summary>
public sealed class PickingGameIconViewController : MiniGameIconViewController
{
    private readonly Subscriptions _subscriptions = new();
    private PickingGameViewData? _pickingGameViewData;
    private PickingGameUpdateIndicatorsPayload? _lastPayload;
    private bool _isFirstActivation;

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        _subscriptions.Clear();
        if (_miniGameIconViewData?.MiniGameViewData is not PickingGameViewData viewData)
            return;
        (_pickingGameViewData, _isFirstActivation) = (viewData, _miniGameIconViewData.IsFirstActivation);
        _subscriptions.On(SignalBus.Get<PickingGameUpdateIndicatorsSignal>(), data.Id, UpdateIndicators);
        UpdateIndicators(new(viewData.CanFinishCurrentStage || _isFirstActivation, viewData.UnclaimedRewards, IsImmediate: true));
    }

    public void UpdateIndicators(PickingGameUpdateIndicatorsPayload payload)
    {
        _lastPayload = payload;
        if (!IsLive)
            return;
        UnclaimedRewardsText?.Text = $"{payload.UnclaimedRewards}";
        if (payload.ShowInfoIndicator)
        {
            (payload.IsImmediate ? IndicatorIdleScenario : IndicatorOnScenario).ExecuteSafe();

            // The prizes may have been taken since they were counted.
            if (payload.UnclaimedRewards < 1)
                ClaimIndicatorOffScenario.ExecuteSafe();
            return;
        }

        IndicatorOffScenario.ExecuteSafe();
        (payload.UnclaimedRewards < 1 ? ClaimIndicatorOffScenario : payload.IsImmediate ? ClaimIndicatorIdleScenario : ClaimIndicatorOnScenario).ExecuteSafe();
    }

    public override void OnClickOnline()
    {
        base.OnClickOnline();
        if (!_isFirstActivation)
            return;
        _isFirstActivation = false;
        UpdateIndicators(new(ShowInfoIndicator: false, _pickingGameViewData!.UnclaimedRewards, IsImmediate: true));
    }

    protected override void OnEnable()
    {
        base.OnEnable();
        if (_lastPayload != null)
            UpdateIndicators(_lastPayload);
    }

    protected override void OnDestroy()
    {
        _subscriptions.Clear();
        base.OnDestroy();
    }
}
