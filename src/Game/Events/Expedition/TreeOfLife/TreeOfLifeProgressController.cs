/*
 * Applies watering cans to a tree's stage and progress, and gathers the steps that the pop-up will
 * show. Cans arrive by the currency signal or by a direct call; WateringCans computes the outcome,
 * the data model stores it, and EnterStage passes a new stage on to the production handler before
 * the upgrade signals go out. Initialize must come first: before it, and after Deinitialize, calls
 * that would change the tree do nothing.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.PlayerData.Currencies;

namespace Oravine.Game.Events.Expedition.TreeOfLife;

/// <summary>Lets the tree grow by the watering cans that the player gets.</summary>
public interface ITreeOfLifeProgressController
{
    /// <summary>What the pop-up has yet to show; none when it has shown all.</summary>
    TreeOfLifeGrantInfo? LastGrant { get; }

    event Action? WateringCansGranted;

    /// <summary>Gives <see cref="LastGrant"/> to whoever shows it.</summary>
    TreeOfLifeGrantInfo? ConsumeLastGrant();

    void Initialize(string eventId, IReadOnlyList<TreeOfLifeStageConfig>? stages, string? upgradeCurrencyName, int starterCap);

    void Deinitialize();

    void AddWateringCans(int amount);

    /// <summary>Plants the tree without watering cans.</summary>
    void ActivateTree();

    void SetStage(int targetStage);

    /// <summary>Puts currency of the expedition into the tree.</summary>
    void GrantEC(int amount);
}

public sealed class TreeOfLifeProgressController(
    CachedFactory<string, TreeOfLifeDataModel> dataModelFactory, CachedFactory<string, TreeOfLifeProductionHandler> handlerFactory)
    : ITreeOfLifeProgressController
{
    private readonly Subscriptions _subscriptions = new();
    private string _eventId = "";
    private string? _currencyName;
    private TreeOfLifeDataModel? _dataModel;
    private TreeOfLifeProductionHandler? _handler;
    private IReadOnlyList<TreeOfLifeStageConfig>? _stages;
    private int _starterCap;

    public event Action? WateringCansGranted;

    public TreeOfLifeGrantInfo? LastGrant { get; private set; }

    public void Initialize(string eventId, IReadOnlyList<TreeOfLifeStageConfig>? stages, string? upgradeCurrencyName, int starterCap)
    {
        (_eventId, _currencyName, _stages, _starterCap) = (eventId, upgradeCurrencyName, stages, starterCap);
        _dataModel = dataModelFactory.Create(eventId);
        // The local variable lets the unsubscribing lambda below detach from this very handler,
        // even after the field holds another one or null. The handler is not started here, and it
        // ignores grants until its own Initialize has run.
        var handler = _handler = handlerFactory.Create(eventId);
        // Without this, a second Initialize would leave the old subscriptions in place and count
        // each can twice.
        _subscriptions.Clear();
        _subscriptions
            .On(SignalBus.Get<DynamicCurrencyAddedSignal>(), OnDynamicCurrencyAdded)
            .On(add => handler.CapReached += add, remove => handler.CapReached -= remove, SignalBus.Get<TreeProductionCapReachedSignal>().Invoke);
    }

    public void Deinitialize()
    {
        // The handler is let go but not disposed, so a running one goes on filling the tree; only
        // its cap signal is no longer passed on.
        _subscriptions.Clear();
        (_eventId, _currencyName, _dataModel, _handler, _stages, LastGrant) = ("", null, null, null, null, null);
    }

    public TreeOfLifeGrantInfo? ConsumeLastGrant()
    {
        var grant = LastGrant;
        LastGrant = null;
        return grant;
    }

    public void AddWateringCans(int amount)
    {
        if (_dataModel == null || _stages == null || amount <= 0)
            return;

        // The old stage is kept for comparison. With 7 of 10 points in stage 1, 5 cans give stage
        // 2 with 2 points, and Upgrade gets 1, 2 and 5.
        var fromStage = _dataModel.CurrentStage;
        var result = WateringCans.ComputeOverflow(_stages, fromStage, _dataModel.ProgressPoints, amount);
        if (result.Steps.Count > 0)
        {
            // Whether the tree was full is noted only when a new grant begins, and before the
            // upgrade can change the cap. Cans that arrive before the grant is consumed add their
            // steps to it and keep that first answer.
            LastGrant ??= new() { InitialIsAtCap = _handler?.IsAtCap ?? false };
            WateringCans.Append(LastGrant.Steps, result.Steps);
        }

        SignalBus.Get<TreeWateringCansAddedSignal>().Invoke();
        // Progress is stored before the upgrade, so that listeners of the upgrade signals find the
        // points that belong to the new stage.
        _dataModel.SetProgressPoints(result.FinalProgress);
        if (result.FinalStage != fromStage)
            Upgrade(fromStage, result.FinalStage, amount);
    }

    public void ActivateTree()
    {
        // Only a seed can be planted, and only if stage 1 is configured. A missing data model
        // fails the same check.
        if (_dataModel is not { CurrentStage: 0 } || _stages.Find(1) == null)
            return;
        // The stage comes first because the handler fits the starter amount into the current
        // stage's cap.
        EnterStage(1);
        GrantEC(_starterCap);
        SignalBus.Get<TreeOfLifeStageUpgradedSignal>().Invoke(_eventId, 1);
    }

    public void SetStage(int targetStage)
    {
        if (_dataModel == null || _stages.Find(targetStage) == null || targetStage == _dataModel.CurrentStage)
            return;
        _dataModel.SetProgressPoints(0);
        EnterStage(targetStage);
        // The waiting steps start from the stage that was just left, so they would no longer match
        // the tree.
        LastGrant = null;
        SignalBus.Get<TreeOfLifeStageUpgradedSignal>().Invoke(_eventId, targetStage);
    }

    public void GrantEC(int amount) => _handler?.GrantCurrency(amount);

    private void OnDynamicCurrencyAdded(DynamicCurrencyAddedPayload added)
    {
        if (string.IsNullOrEmpty(_currencyName) || added.name != _currencyName)
            return;
        AddWateringCans(added.Amount);
        // Raised after the cans are applied, so that a listener already finds their steps in
        // LastGrant.
        WateringCansGranted?.Invoke();
    }

    /// <summary>
    /// The cans passed on are the whole amount, including any left over as progress in the new
    /// stage. Going from stage 1 to 3 counts as overflow, from 1 to 2 does not.
    /// </summary>
    private void Upgrade(int fromStage, int toStage, int wateringCans)
    {
        EnterStage(toStage);
        if (fromStage == 0)
        {
            GrantEC(_starterCap);
            SignalBus.Get<TreeActivatedSignal>().Invoke();
        }

        SignalBus.Get<TreeUpgradedSignal>().Invoke(new(fromStage, toStage, toStage - fromStage > 1, wateringCans));
        SignalBus.Get<TreeOfLifeStageUpgradedSignal>().Invoke(_eventId, toStage);
    }

    private void EnterStage(int stage)
    {
        // The model changes before the handler, whose StateChanged listeners can then read the new
        // stage. The callers have made sure that the stage is in the list.
        _dataModel!.SetCurrentStage(stage);
        if (_stages.Find(stage) is { } entry)
            _handler?.SetStage(entry);
    }
}
