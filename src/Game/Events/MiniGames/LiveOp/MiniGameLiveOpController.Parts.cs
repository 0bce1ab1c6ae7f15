/*
 * Builds the parts of a mini-game event, feeds them data and takes them down. The full way,
 * TryInitializeData, serves both the start and later updates; the lean way serves only the payment
 * of an event that was not set up in this session. Both validate first, then create what is
 * missing, and set _liveOpData only once the strategy has accepted the data. DropParts undoes it
 * all when the event is deinitialized.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.MiniGames.LiveOp;

// The parts of the event: made once, and given all new data in the same order.
public sealed partial class MiniGameLiveOpController
{
    private readonly IMiniGameStrategyFactory _strategyFactory;
    private readonly IMiniGameRewardsControllerFactory _rewardsControllerFactory;
    private readonly IMiniGameAnalyticsControllerFactory _analyticsControllerFactory;
    private readonly IMiniGameCurrencyControllerFactory _currencyControllerFactory;
    private readonly IMiniGameStagesControllerFactory _miniGameStagesControllerFactory;
    private readonly IMiniGamesBalanceData _balanceData;

    /// <summary>
    /// This and the trigger controller come from the constructor and are not made again once
    /// dropped. The parts below are made by CreateMissingParts, when the first valid data is there.
    /// </summary>
    private IMiniGameTutorialController? _tutorialController;
    private IMiniGameTriggerController? _triggerController;
    private IMiniGameCurrencyController? _currencyController;
    private IMiniGameStagesController? _stagesController;
    private IMiniGameAnalyticsController? _analyticsController;
    private IMiniGameStrategy? _miniGameStrategy;
    private IMiniGameRewardsController? _rewardsController;
    /// <summary>
    /// The strategy that has already been prepared for the end, so that the several callers of
    /// PrepareForEndEvent prepare it once.
    /// </summary>
    private IMiniGameStrategy? _preparedStrategy;

    public bool TryToUpdatedData(MiniGameLiveOpData liveOpData) => TryInitializeData(liveOpData);

    public void PrepareForEndEvent()
    {
        if (_miniGameStrategy is not IMiniGameEndPreparation game || _preparedStrategy == _miniGameStrategy)
            return;
        // Set before the call, so that a call from within the preparation returns at once. If the
        // preparation throws, it is cleared and a later call tries again.
        _preparedStrategy = _miniGameStrategy;
        try
        {
            game.PrepareForEndEvent();
        }
        catch
        {
            _preparedStrategy = null;
            throw;
        }
    }

    private bool TryInitializeData(MiniGameLiveOpData liveOpData)
    {
        // Once the event has ended the trigger controller is gone, and the steps below count on
        // it.
        if (IsEventEnded)
            return false;
        var state = _balanceData.GetState(liveOpData.EventId);
        // Without a stored state the event is new to this player's data. One that has been
        // overtaken is refused; otherwise a state is created and the event counts as activated for
        // the first time.
        if (state == null)
        {
            if (_balanceData.IsOvertaken(liveOpData))
                return false;
            state = _balanceData.CreateNewState(liveOpData);

            // The answer to the activation may have been missed, or have gone to another machine.
            liveOpData.IsFirstActivation = true;
        }

        // Validation comes before any part is created or changed, so an update that fails leaves
        // the running event with its earlier data.
        if (!IsValid(liveOpData, state))
            return false;
        CreateMissingParts(liveOpData);
        // The strategy goes first because it may refuse. The other parts then keep their old data,
        // and if this was the first try, _liveOpData stays null and HandleEndEvent takes the lean
        // way.
        if (!_miniGameStrategy!.TryInitializeData(liveOpData, state!))
            return false;

        _liveOpData = liveOpData;
        // The order matters: the currency needs ShouldShowTutorial, so the tutorial goes before
        // it, and analytics goes last, when the stages and the strategy already hold the new data.
        _stagesController!.Initialize(liveOpData, state!);
        _triggerController!.Initialize(liveOpData, _currencyController!);
        _tutorialController!.Initialize(liveOpData);
        _currencyController!.Initialize(liveOpData, _analyticsController!, state!, _tutorialController.ShouldShowTutorial);
        _analyticsController!.Initialize(liveOpData, _stagesController, _miniGameStrategy);
        _balanceData.SetTtl(liveOpData.EventId, liveOpData.RewardsExpiration);
        // Each update comes through here again, and without the flag each would add a subscription
        // and report a collection once more. Deinitialize clears the subscriptions and the flag
        // together.
        if (!_isSubscribedToCurrencyCollection)
            _subscriptions.On(SignalBus.Get<MiniGameCurrencyCollectionSignal>(), liveOpData.EventId, OnCurrencyCollection);
        return _isSubscribedToCurrencyCollection = true;
    }

    // For an event that is only seen again to be paid. One without a stored state was never played here.
    private bool TryLeanInitializeForClaim(MiniGameLiveOpData liveOpData)
    {
        // Unlike the full way, this creates no state and does not mind that the event has ended.
        // Triggers, tutorial and currency get no data, since no play follows.
        if (_balanceData.GetState(liveOpData.EventId) is not { } state || !IsValid(liveOpData, state))
            return false;
        CreateMissingParts(liveOpData);
        _stagesController!.Initialize(liveOpData, state);
        if (!_miniGameStrategy!.TryInitializeData(liveOpData, state))
            return false;
        _liveOpData = liveOpData;
        _analyticsController!.Initialize(liveOpData, _stagesController, _miniGameStrategy);
        return true;
    }

    private bool IsValid(MiniGameLiveOpData liveOpData, MiniGameLiveOpDataModel? state)
    {
        var (isValid, missing) = MiniGameUtils.ValidateData(liveOpData, state);
        if (!isValid)
            _logger.Error($"Data is not valid. Error: missing {missing}", MiniGameUtils.LogTag);
        return isValid;
    }

    private void CreateMissingParts(MiniGameLiveOpData data)
    {
        // Parts that exist are kept, so an update reaches them only through their Initialize. The
        // strategy takes the three parts before it, and the rewards take the strategy, which fixes
        // the order. Values such as the tutorial switch are passed only when the strategy is
        // created.
        _currencyController ??= _currencyControllerFactory.Create(data);
        _stagesController ??= _miniGameStagesControllerFactory.Create(data);
        _analyticsController ??= _analyticsControllerFactory.Create(data);
        _miniGameStrategy ??= _strategyFactory.Create(
            data.EventSubType, data.EventId, data.IsFirstActivation, _stagesController, _currencyController, _assetController, _analyticsController,
            data.Config!.GeneralSettings!.MiniGameFtue, data);
        _rewardsController ??= _rewardsControllerFactory.Create(data, _miniGameStrategy);
    }

    private void DropParts()
    {
        // Some parts may never have been made, as after data that was not valid. Each one is
        // deinitialized before the references go. _liveOpData is kept, because Deinitialize still
        // needs it to hide the icon.
        _miniGameStrategy?.Deinitialize();
        _stagesController?.Deinitialize();
        _triggerController?.Deinitialize();
        _currencyController?.Deinitialize();
        _tutorialController?.Deinitialize();
        _analyticsController?.Deinitialize();
        _rewardsController?.Deinitialize();
        (_miniGameStrategy, _preparedStrategy, _rewardsController) = (null, null, null);
        (_currencyController, _stagesController, _analyticsController) = (null, null, null);
        (_tutorialController, _triggerController) = (null, null);
    }
}
