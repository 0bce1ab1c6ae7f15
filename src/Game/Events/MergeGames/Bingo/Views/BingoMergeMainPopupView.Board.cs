using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MergeGames.Bingo.Rules;

namespace Oravine.Game.Events.MergeGames.Bingo.Views;

/// <content>The merge board: what its producers cost, which items the card asks for, its hints, and how items are submitted.</content>
public sealed partial class BingoMergeMainPopupView : IUpdate
{
    private readonly Dictionary<BoardElementPosition, BingoMergeCellView> _matchingCells = [];
    private bool _itemInfoOpen;

    /// <summary>Says "x2" and so on.</summary>
    public ScenarioBase? PowerBoostToastScenario { get; init; }

    public LocalizedText? PowerBoostToastMultiplierText { get; init; }

    public ScenarioBase? BoardFullBannerScenario { get; init; }

    public ScenarioBase? OutOfEnergyToastScenario { get; init; }

    public ScenarioBase? ChooseCellToastScenario { get; init; }

    public LocalizedText? ChooseCellToastText { get; init; }

    /// <summary>While one of them is seen, nothing beckons.</summary>
    public SceneObject[] HintBlockingOverlays { get; init; } = [];

    /// <summary>Points at a producer.</summary>
    public Element? ProducerHintHand { get; init; }

    public ScenarioBase? ProducerHintShowScenario { get; init; }

    public ScenarioBase? ProducerHintHideScenario { get; init; }

    private BingoBoardController Card => Game!.BoardController;

    private bool CanSubmit => IsLivePopup && !_tutorialActive && !_itemInfoOpen && UpperGrid.CanSubmit && !IsRoundWonShown && !IsCompleted;

    public void Update() => UpdateHintAvailability();

    private static void Restart(ScenarioBase? scenario)
    {
        scenario.CancelExecutionSafe();
        scenario?.RestoreCancelToken();
        scenario.ExecuteSafe();
    }

    // A notice that is only cancelled stays where it had come to.
    private static void Hide(ScenarioBase? notice)
    {
        notice.CancelExecutionSafe();
        notice?.Owner.Active = false;
    }

    private void AttachToBoard()
    {
        var actions = Engine.MergeGameEngineActions;
        actions.HintActivated += OnHintActivated;
        actions.HintDeactivated += OnHintDeactivated;
        actions.BoardFullAlert += OnBoardFullAlert;
        actions.EntityRemoved += OnSubmittedItemRemoved;
        actions.SelectedItemClicked += OnSelectedItemClicked;
        _detachments.Add(() =>
        {
            actions.HintActivated -= OnHintActivated;
            actions.HintDeactivated -= OnHintDeactivated;
            actions.BoardFullAlert -= OnBoardFullAlert;
            actions.EntityRemoved -= OnSubmittedItemRemoved;
            actions.SelectedItemClicked -= OnSelectedItemClicked;
        });
    }

    private void RefreshProducers()
    {
        if (!_viewInitialized)
            return;
        var (multiplier, energy) = (Game!.MultiplierProvider, Game.CurrencyController.CurrencyAmount);
        foreach (var producer in Engine.Query.GetProducerEntities())
        {
            if (producer.produce.Items is not { Count: > 0 } outputs || !_engineView.BoardViewController.TryGetBoardElement(producer.position.Position, out var element)
                || !element.ItemView.TryGetComponentView<ProduceComponentView>(out var view))
                continue;
            var next = outputs.Find(output => output.ProducedInCycle < output.NumItemsInCycle) ?? outputs[0];
            var cost = multiplier.GetMultipliedItemData(next.ItemId!).Cost;
            view.SetOutOfEnergyScenario(OutOfEnergyToastScenario);
            view.SetProducerState(multiplier.SelectedMultiplier, cost, affordable: !IsCompleted && energy >= cost);
        }
    }

    private void OnProducerCurrencyChanged(string name)
    {
        if (name == Game!.CurrencyController.DynamicCurrencyName)
            RefreshProducers();
    }

    private void OnProducerBoostChanged(int multiplier)
    {
        RefreshProducers();
        if (multiplier <= MergeChainLiveOpConst.Multiplier.DefaultMultiplier)
        {
            Hide(PowerBoostToastScenario);
            return;
        }

        PowerBoostToastMultiplierText?.SetNonLocalizedText($"x{multiplier}");
        Restart(PowerBoostToastScenario);
    }

    private void InitializeMatchingCells()
    {
        foreach (var cell in Engine.Query.GetAllCellEntities(cell => cell.hasPosition))
        {
            if (_engineView.BoardViewController.TryGetCellElement(cell.position.Position, out var view) && view.Owner.GetBelow<BingoMergeCellView>(inactive: true) is { } mark)
                _matchingCells.Add(cell.position.Position, mark);
        }

        RefreshMatchingCells();
    }

    private void RefreshMatchingCells()
    {
        if (IsRoundWonShown)
            return;
        foreach (var (position, mark) in _matchingCells)
            mark.Render(IsWantedItem(position) ? BingoCellState.Ready : BingoCellState.Idle, selected: false, executeStateScenario: true);
    }

    /// <summary>An item that is still in the air is marked when it has landed.</summary>
    private bool IsWantedItem(BoardElementPosition position) =>
        UpperGrid.DisplayedLevel == Card.CurrentLevel && Engine.Query.GetItemEntityByPosition(position) is { } item
        && (_engineView.BoardViewController.HasArrivedItem(item) || _engineView.BoardViewController.TryGetBoardElement(position, out var element) && element.Entity == item)
        && Card.IsMatchingItem(item);

    private void ForgetMatchingCells()
    {
        foreach (var mark in _matchingCells.Values)
            mark.Render(BingoCellState.Idle, selected: false, executeStateScenario: true);
        _matchingCells.Clear();
    }

    private void OnBoardCompleted(string levelId, bool isFinal) => RefreshMatchingCells();

    private void UpdateHintAvailability()
    {
        if (!_viewInitialized)
            return;
        var isAllowed = Pointer.Touches.Count == 0 && !_tutorialActive && !_popupCloseHandled && !_itemInfoOpen && !UpperGrid.IsPlayingSubmissionVisuals && !IsCompleted && !IsRoundWonShown
            && !Array.Exists(HintBlockingOverlays, static overlay => overlay.IsActive);
        if (isAllowed == Engine.EngineConfig.IsHintEnabled)
            return;
        Engine.EngineConfig.IsHintEnabled = isAllowed;
        if (!isAllowed)
            HideProducerHint();
    }

    private void OnHintActivated(HintActivatedData hint)
    {
        // Two items beckon by themselves.
        if (hint.Entity2 != null || ProducerHintHand == null || !_viewInitialized || !Engine.EngineConfig.IsHintEnabled
            || !_engineView.BoardViewController.TryGetBoardElement(hint.Entity1.position.Position, out var element))
            return;
        ProducerHintHand.WorldPosition = element.ItemView.RectTransform.WorldPosition;
        ProducerHintHideScenario.CancelExecutionSafe();
        Restart(ProducerHintShowScenario);
    }

    private void OnHintDeactivated(HintDeactivatedData hint) => HideProducerHint();

    private void HideProducerHint()
    {
        ProducerHintShowScenario.CancelExecutionSafe();
        Restart(ProducerHintHideScenario);
    }

    private void OnBoardFullAlert(MergeGameEntity? entity)
    {
        if (IsLivePopup)
            Restart(BoardFullBannerScenario);
    }

    /// <summary>What goes to the card is drawn on its way by the grid.</summary>
    private void OnSubmittedItemRemoved(MergeGameEntity entity)
    {
        if (IsLivePopup && entity is { isDestroyed: true, isRemoved: false } && _engineView.BoardViewController.TryGetEntityElement(entity, out var element))
            element.ItemView.Owner.Active = false;
    }

    private void OnItemDoubleClick(BoardElementPosition position)
    {
        if (CanSubmit && Engine.Query.GetItemEntityByPosition(position) is { } item && Card.IsMatchingItem(item))
            Card.TrySubmitUniqueItem(item);
    }

    private void OnCellSubmitRequested(string cellId)
    {
        if (CanSubmit)
            Card.TrySubmit(cellId);
    }

    private void OnSelectedItemClicked(BoardElementPosition position)
    {
        if (!CanSubmit || ChooseCellToastScenario == null || ChooseCellToastText == null || !Card.HasMultipleSubmissionOptions(Engine.Query.GetItemEntityByPosition(position)))
            return;
        ChooseCellToastText.SetLocalization("bingoboard_toast_choose_cell", "Choose a specific cell.");
        Restart(ChooseCellToastScenario);
    }

    private void OnCellSelected(BingoCellConfigData cell)
    {
        if (_viewInitialized && !_itemInfoOpen)
            ItemInfoPopupView?.OpenItemInfoPopup(cell.ItemId);
    }

    private void OnItemInfoVisibilityChanged()
    {
        _itemInfoOpen = ItemInfoPopupView is { Owner.IsActive: true };
        UpdateHintAvailability();
    }

    private void ResetChooseCellToast()
    {
        Hide(ChooseCellToastScenario);
        ChooseCellToastText?.Active = false;
    }

    private void StopNotices()
    {
        HideProducerHint();
        Hide(BoardFullBannerScenario);
        Hide(OutOfEnergyToastScenario);
        ResetChooseCellToast();
        Hide(PowerBoostToastScenario);
    }
}
