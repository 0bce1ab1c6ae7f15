using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Makes the first seed into the watering cans that plant the tree, and reports the steps of the first explanation.</summary>
public interface ITreeOfLifeFtueController
{
    void Initialize(string eventId, string? seedCurrencyName, string? upgradeCurrencyName, bool ftueActive, int stage0PointsPerStage);

    void Deinitialize();
}

public sealed class TreeOfLifeFtueController(TreeOfLifeAllDataModel allDataModel, IDynamicCurrencyService dynamicCurrencyService) : ITreeOfLifeFtueController
{
    private const int StepSeedCollected = 1;
    private const string StepNameSeedCollected = "seed_collected";
    private const int StepInfoPopupShown = 2;
    private const string StepNameInfoPopupShown = "info_popup_shown";
    private const string InfoImpressionSourceFtue = "ftue";

    private readonly Subscriptions _seedSubscription = new();
    private readonly Subscriptions _infoSubscription = new();
    private string? _seedCurrencyName;
    private string? _upgradeCurrencyName;
    private int _stage0PointsPerStage;
    private bool _ftueRunActive;
    private bool _seedCollected;
    private bool _infoPopupStepReported;

    public void Initialize(string eventId, string? seedCurrencyName, string? upgradeCurrencyName, bool ftueActive, int stage0PointsPerStage)
    {
        Deinitialize();
        (_seedCurrencyName, _upgradeCurrencyName, _stage0PointsPerStage) = (seedCurrencyName, upgradeCurrencyName, stage0PointsPerStage);
        (_ftueRunActive, _seedCollected, _infoPopupStepReported) = (ftueActive && !allDataModel.IsFtueShown, false, false);
        _seedSubscription.On(SignalBus.Get<DynamicCurrencyAddedSignal>(), OnSeedCurrencyAdded);
        _infoSubscription.On(SignalBus.Get<TreeInfoScreenOpenedSignal>(), OnInfoScreenOpened);
    }

    public void Deinitialize()
    {
        _seedSubscription.Clear();
        _infoSubscription.Clear();
    }

    private void OnSeedCurrencyAdded(DynamicCurrencyAddedPayload added)
    {
        if (string.IsNullOrEmpty(_seedCurrencyName) || added.name != _seedCurrencyName)
            return;

        // Once per event; the watering cans that follow raise the same signal.
        _seedSubscription.Clear();
        if (_stage0PointsPerStage < 1 || string.IsNullOrEmpty(_upgradeCurrencyName))
            return;
        if (_ftueRunActive)
        {
            _seedCollected = true;
            SignalBus.Get<TreeFtueStepCompletedSignal>().Invoke(new(StepSeedCollected, StepNameSeedCollected));
        }

        dynamicCurrencyService.AddDynamicCurrency(
            _upgradeCurrencyName, _stage0PointsPerStage, useQueue: true, InventoryUpdateReason.PerProgress, shouldReportAnalytics: true);
    }

    private void OnInfoScreenOpened(TreeInfoScreenOpenedSignal.Payload screen)
    {
        if (!_ftueRunActive || !_seedCollected || _infoPopupStepReported || screen.ImpressionSource != InfoImpressionSourceFtue)
            return;
        _infoPopupStepReported = true;
        SignalBus.Get<TreeFtueStepCompletedSignal>().Invoke(new(StepInfoPopupShown, StepNameInfoPopupShown));
    }
}
