/*
 * Runs the cave screen from opening to closing: it fills the currency, grand prize and board views
 * for the current stage and takes the player from one stage to the next. Initialize either shows
 * the completed state and stops, or sets up the views and then subscribes to the signals of the
 * game. A completed stage goes to OnStageCompleted, which waits for the grand prize to play and
 * shows a dialog whose callback closes the screen or moves to the next stage. The cancellation
 * source lives from Initialize to TearDown and tells the other methods whether the screen is open.
 */
using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Store;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Cave;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Cave;

/// <summary>The screen on which the cave is dug out, stage by stage. It goes with the expedition's.</summary>
public sealed class CaveMainPopupView : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>
{
    private const string PageName = CaveConst.MainPopupPageName;

    /// <summary>
    /// Kept apart from the other subscriptions because it is also needed when there is no stage to
    /// play and Subscribe isn't reached.
    /// </summary>
    private readonly Subscriptions _closing = new();
    private readonly Subscriptions _subscriptions = new();
    private CaveRevealStateController _revealStateController = null!;
    private ILogger _logger = null!;
    private IGameShutdownCancellationTokenProvider _shutdownTokenProvider = null!;
    /// <summary>
    /// Null before Initialize and after TearDown, which Close and OnStageCompleted read as not
    /// open.
    /// </summary>
    private CancellationTokenSource? _popupCts;
    private MiniGamePopupViewData? _data;
    private CaveStageDataProvider _dataProvider = null!;
    private CaveViewData _caveViewData = null!;
    private int _stageIndex;
    private int _currentCurrency;
    /// <summary>
    /// The amount on display when the purchase pop-up opened, from which the count starts once it
    /// is closed.
    /// </summary>
    private int _currencyBeforePurchase;
    private bool _isPurchasePopupOpen;
    private bool _isHandlingStageComplete;

    public required CaveCurrencyView CurrencyView { get; init; }

    public required CaveGrandPrizeView GrandPrizeView { get; init; }

    public required LocalizedText LevelText { get; init; }

    public required CaveBoardViewController BoardViewController { get; init; }

    public required CaveEndDialogView StageEndDialog { get; init; }

    public required CaveEndDialogView EventEndDialog { get; init; }

    public ScenarioBase? EventCompletedScenario { get; init; }

    public int Level => _stageIndex + 1;

    [Inject]
    public void Inject(CaveRevealStateController revealStateController, ILogger logger, IGameShutdownCancellationTokenProvider shutdownTokenProvider) =>
        (_revealStateController, _logger, _shutdownTokenProvider) = (revealStateController, logger, shutdownTokenProvider);

    public void Initialize(MiniGamePopupViewData data)
    {
        _data = data;
        _popupCts = CancellationTokenSource.CreateLinkedTokenSource(_shutdownTokenProvider.Token);
        // Subscribed before the checks below, so that the screen goes with the expedition even if
        // its data can't be used.
        _closing.On<ExpeditionBeginCloseSignal>(Close);
        if (data.BaseViewData is not CaveViewData viewData)
        {
            _logger.Error($"CaveMainPopupView received unexpected BaseViewData type: {data.BaseViewData?.GetType().Name ?? "null"}", CaveConst.LogTag);
            return;
        }

        (_caveViewData, _dataProvider, _stageIndex, _currentCurrency) = (viewData, new(viewData), data.StageIndex, data.CurrencyAmount);
        var stage = _dataProvider.GetStageConfig(_stageIndex);
        SignalBus.Get<MiniGamePopupShownSignal>().Invoke(data.Id, new(PageName, data.ImpressionSource));
        // A side of 5 is reported as "5x5"; a missing stage or a side of 0 gives an empty text.
        SignalBus.Get<CaveScreenOpenedSignal>().Invoke(data.Id, new(
            data.ImpressionSource, stage is { BoardDimensions: > 0 and var side } ? $"{side}x{side}" : "", DescribeGrandPrize(), viewData.IsEventCompleted));
        // With nothing left to dig the views stay unfilled, and no game signals are subscribed to.
        if (viewData.IsEventCompleted || stage == null)
        {
            EventCompletedScenario.ExecuteScenarioWithToken(_popupCts.Token).Forget(CaveConst.LogTag);
            return;
        }

        ShowLevel();
        CurrencyView.Initialize(_currentCurrency, viewData.CaveCurencyName);
        GrandPrizeView.Initialize(_dataProvider.GetGrandPrizeRewardData(_stageIndex));
        BoardViewController.Initialize(
            data.Id, _stageIndex, stage, viewData.RevealedTiles, _dataProvider.GetStageRewardPool(_stageIndex), viewData.TileSeed, CurrencyView.Owner, GrandPrizeView.Owner,
            _popupCts.Token);
        // Comes after the views are set up, because the handlers use them as soon as a signal
        // arrives.
        Subscribe(data.Id);
        if (viewData.ShouldShowInfoPopupFtue)
            ShowInfoFirstTime(data.Id);
    }

    public override void Close()
    {
        // A second tap can come before the page is gone.
        var isOpen = _popupCts != null;
        // Sets the source to null, so whether the screen was open has to be read before. A second
        // call then finds it closed and sends no second closed signal.
        TearDown();
        if (isOpen)
            SignalBus.Get<MiniGamePopupClosedSignal>().Invoke(_data!.Id, new(PageName, _data.ImpressionSource, ""));
        base.Close();
    }

    /// <summary>What the info button calls.</summary>
    public void OnInfoClicked()
    {
        // Does nothing while a tile is being revealed or before Initialize has run.
        if (_revealStateController.IsRevealAnimationPlaying || _data is not { } data)
            return;
        SignalBus.Get<MiniGamePopupClickedSignal>().Invoke(data.Id, new(PageName, data.ImpressionSource, "info"));
        SignalBus.Get<CaveShowInfoSignal>().Invoke(data.Id);
        SignalBus.Get<CaveInfoClickedSignal>().Invoke(data.Id);
        SignalBus.Get<CaveInfoScreenOpenedSignal>().Invoke(data.Id, new("info_button"));
    }

    /// <summary>
    /// Stops the waits and subscriptions also when the screen is destroyed without Close. No closed
    /// signal is sent in that case.
    /// </summary>
    protected override void OnDestroy() => TearDown();

    private static void ShowInfoFirstTime(string eventId)
    {
        SignalBus.Get<CaveInfoPopupFtueShownSignal>().Invoke();
        SignalBus.Get<CaveShowInfoSignal>().Invoke(eventId);
        SignalBus.Get<CaveInfoScreenOpenedSignal>().Invoke(eventId, new("ftue"));
    }

    private void TearDown()
    {
        // Cancelled before it is disposed, so that running waits end. Since the field is then
        // null, a repeated call does no harm.
        _popupCts?.Cancel();
        _popupCts?.Dispose();
        _popupCts = null;
        _closing.Clear();
        _subscriptions.Clear();
    }

    private void Subscribe(string eventId) => _subscriptions
        .On(SignalBus.Get<MiniGameStageCompletedSignal>(), eventId, stage => OnStageCompleted(stage).Forget(CaveConst.LogTag))
        .On(SignalBus.Get<CaveTileRevealedSignal>(), eventId, _ =>
        {
            // Read from the controller, not worked out from the reveal, so the display follows the
            // real balance.
            _currentCurrency = _caveViewData.CurrencyController.CurrencyAmount;
            CurrencyView.UpdateAmountAnimated(_currentCurrency);
        })
        .On(SignalBus.Get<CaveCurrencyUpdatedSignal>(), eventId, amount =>
        {
            // The new amount is kept even behind the purchase pop-up. Only the animation waits,
            // because nobody would see it there.
            _currentCurrency = amount;
            if (!_isPurchasePopupOpen)
                CurrencyView.UpdateAmountAnimated(amount);
        })
        .On<CavePlusButtonClickedSignal>(() =>
        {
            if (!_revealStateController.IsRevealAnimationPlaying)
                SignalBus.Get<OutOfCaveCurrencyTriggerSignal>().Invoke();
        })
        .On(SignalBus.Get<NoListenersForTriggerSignal>(), SignalBus.Get<OutOfCaveCurrencyTriggerSignal>(), () =>
        {
            // Nobody sells any.
            SignalBus.Get<WarningSignal>().Invoke(new("CAVE_RULE_BOMBS"));
        })
        .On<IAPCompletedPopupOpenedSignal>(() => (_currencyBeforePurchase, _isPurchasePopupOpen) = (CurrencyView.GetCurrentDisplayedAmount(), true))
        .On<IAPCompletedPopupClosedSignal>(() =>
        {
            _isPurchasePopupOpen = false;
            // If 4 was shown when the pop-up opened and the amount is 14 by now, the display
            // counts from 4 to 14.
            CurrencyView.UpdateAmountAnimatedFromValue(_currencyBeforePurchase, _currentCurrency);
        });

    /// <summary>
    /// Takes the first reward only: a prize named "coins" with an amount of 50 gives an object with
    /// reward_type "coins" and amount 50. Without a prize the text is empty.
    /// </summary>
    private string DescribeGrandPrize() => _dataProvider.GetGrandPrizeRewardData(_stageIndex)?.Rewards.FirstOrDefault() is { } prize
        ? JsonConvert.SerializeObject(new { reward_type = prize.Name, amount = prize.Amount })
        : "";

    private void ShowLevel() => LevelText.SetLocalization(LevelText.LocalizedKey, LevelText.LocalizedKey ?? "", Level);

    private async Task OnStageCompleted(MiniGameStageCompletedPayload completed)
    {
        // A second signal is dropped while the first is still being handled, so that two dialogs
        // can't overlap.
        if (_isHandlingStageComplete || _popupCts == null)
            return;
        _isHandlingStageComplete = true;
        // Copied, because TearDown sets the field to null during the waits below. The copy still
        // tells that it was cancelled.
        var token = _popupCts.Token;
        try
        {
            BoardViewController.PlayStageEnd();
            await BoardViewController.AwaitGrandPrizeReveal();
            // The reveal can end normally although the screen was closed meanwhile, and then no
            // dialog may follow.
            token.ThrowIfCancellationRequested();
            // Has to be read before _stageIndex moves on: it still names the finished stage here,
            // while the payload's index names the one to go to.
            var grandPrize = _dataProvider.GetGrandPrizeRewardData(_stageIndex);
            // The event ends when the payload says so, or when the stage to go to has a board with
            // a side of 0.
            if (completed.HasCompletedAllStages || _dataProvider.GetStageConfig(completed.StageIndex) is { BoardDimensions: 0 })
            {
                await EventEndDialog.ShowAsync(grandPrize, Close, token);
                return;
            }

            // Set before the dialog is shown, because TransitionToStage reads it when the dialog
            // calls back.
            _stageIndex = completed.StageIndex;
            SignalBus.Get<CaveAnimationShownSignal>().Invoke(_data!.Id, "cave_stage_complete");
            await StageEndDialog.ShowAsync(grandPrize, TransitionToStage, token);
        }
        catch (OperationCanceledException)
        {
            // The pop-up has been closed.
        }
        catch (Exception e)
        {
            _logger.Error($"Stage complete flow failed: {e}", CaveConst.LogTag);
        }
        finally
        {
            // Runs on each way out, also after a cancel or an error, or later stages would be
            // ignored.
            _isHandlingStageComplete = false;
        }
    }

    private void TransitionToStage()
    {
        // Without a config for the stage, the level, the prize and the board stay as they are.
        if (_dataProvider.GetStageConfig(_stageIndex) is not { } stage)
            return;
        ShowLevel();
        GrandPrizeView.Initialize(_dataProvider.GetGrandPrizeRewardData(_stageIndex));
        // The seed is the one the first board was given, so two stages with the same side get the
        // same pattern of looks.
        BoardViewController.ShowNextStage(_stageIndex, stage, _dataProvider.GetStageRewardPool(_stageIndex), _caveViewData.TileSeed);
    }
}
