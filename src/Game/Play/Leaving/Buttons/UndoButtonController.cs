using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>Takes back the move that let a bomb go off, for a Propeller or for its price.</summary>
public sealed class UndoButtonController : BaseFailScreenContentFlowButton
{
    private readonly Subscriptions _subscriptions = new();
    private readonly UndoButtonVisuals _undoButtonVisuals;
    private IAreYouSureReviveService _revives = null!;
    private FailScreenStatSender _stats = null!;
    private string _onWhichScreen = FailScreen.Name;

    public UndoButtonController(MouldedButton button)
    {
        (button.Spends, button.Active) = (true, false);
        button.Clicked += OnUndoButtonClicked;
        button.Add(this);
        _undoButtonVisuals = new(button);
    }

    private bool InAreYouSureFlow => _onWhichScreen == FailScreen.Name;

    [Inject]
    public void Inject(IAreYouSureReviveService revives, FailScreenStatSender stats) => (_revives, _stats) = (revives, stats);

    public override ButtonType GetButtonType() => ButtonType.UNDO;

    public override void Activate()
    {
        if (LevelManager.Instance is not { BombWentOff: true })
            return;
        _undoButtonVisuals.SetViews();
        base.Activate();
    }

    public void SetScreen(string screen) => _onWhichScreen = screen;

    /// <summary>The player may have bought Propellers.</summary>
    public void SetViewAfterStorePurchase()
    {
        if (LevelHistoryData.GetLastLevelHistory() is { levelState: LevelState.InLevel, gameState: GameState.NORMALSEQUENCE })
            _undoButtonVisuals.SetViews();
    }

    public void OnUndoButtonClicked()
    {
        if (InAreYouSureFlow)
            InvokeOnButtonClick(this);
        _revives.PerformBombUndo();
        if (!InAreYouSureFlow)
            return;
        _stats.SendButtonClickedOnNewRetryFlow(NewRetryFlowButtonType.UndoButton);
        Screens.CloseScreen(FailScreen.Name);
    }

    protected override void OnEnable() =>
        _subscriptions.On<IAPCompletedPopupClosedSignal>(SetViewAfterStorePurchase).On<PromotionOfferPurchaseClickedSignal>(SetViewAfterStorePurchase);

    protected override void OnDisable() => _subscriptions.Clear();
}
