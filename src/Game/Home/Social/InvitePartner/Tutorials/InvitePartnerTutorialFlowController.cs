using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Settings;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Home.Social.InvitePartner.Tutorials;

public enum InvitePartnerTutorialStepArea
{
    Lobby = 0,
    Menu = 1,
    PopUp = 2,
    None = 3,
}

/// <summary>Leads a player from the lobby through the menu into the event's pop-up, once. It begins in the area where the player is.</summary>
public sealed class InvitePartnerTutorialFlowController(
    IActionSequencerService sequencer, TutorialFlowController<InvitePartnerTutorialFlowService> tutorialFlowController,
    IInvitePartnerTutorialAssetsProvider invitePartnerTutorialAssetsProvider, IInvitePartnerProvider invitePartnerProvider,
    ILegacyPopUpsProvider legacyPopUpsProvider, IInvitePartnerInputLockController input, TutorialsDataModel tutorials, ILogger logger)
    : TutorialFlowControllerBase(sequencer), IInvitePartnerTutorialFlowController
{
    private const string Feature = InvitePartnerConstants.InvitePartnerTag;

    private static readonly string[] Steps =
    [
        TutorialIdMap.InvitePartnerFtueStep1, TutorialIdMap.InvitePartnerFtueStep2, TutorialIdMap.InvitePartnerFtueStep3,
        TutorialIdMap.InvitePartnerFtueStep4, TutorialIdMap.InvitePartnerFtueStep5,
    ];

    private InvitePartnerEventData? _data;
    private InvitePartnerTutorialStepArea _currentArea = InvitePartnerTutorialStepArea.None;
    private bool _isTutorialActive;
    private bool _isTutorialAlreadyTriggered;

    /// <summary>Until the menu is done, the event doesn't open by itself.</summary>
    public bool ShouldBlockTriggers => !IsDone(InvitePartnerConstants.InvitePartnerTutorialPart2);

    private static MenuManager? Menu => UIContainer.Instance?.MenuManager;

    public override void AbortTutorialSequence()
    {
        base.AbortTutorialSequence();
        Clear();
    }

    protected override void Subscribe() => Subscriptions
        .On<ReturnToLobbySignal>(() => TryTriggerTutorial(InvitePartnerTutorialStepArea.Lobby))
        .On<HamburgerMenuAppearedSignal>(() => TryTriggerTutorial(InvitePartnerTutorialStepArea.Lobby))
        .On(SignalBus.Get<NavigationMenuChangedSignal>(), OnNavigationMenuChanged)
        .On<HamburgerMenuPopupOpenedSignal>(() => TryTriggerTutorial(InvitePartnerTutorialStepArea.Menu))
        .On(SignalBus.Get<PromotionTriggeredSignal>(), OnPromotionTriggered)
        .On<InvitePartnerPopUpClosedSignal>(() => tutorials.SetFtueState(Feature, true))
        .On(SignalBus.Get<TutorialStepStartedAnalyticSignal>(), OnStepStarted)
        .On(SignalBus.Get<TutorialStepCompletedAnalyticSignal>(), OnStepCompleted)
        .On(SignalBus.Get<TriggerInvitePartnerTutorialCanvasSignal>(), TriggerCanvas)
        .On(SignalBus.Get<SequenceKindChangedSignal>(), OnSequenceKindChanged)
        .On(SignalBus.Get<LegacyPopUpActivatedSignal>(), popUp => DeactivateLegacyPopUpAsync(popUp).Forget(Feature))
        .On<InvitePartnerTutorialAbortSignal>(Abort)

        // A step that was cut short ends the chain, or the next one would hold the lobby's queue.
        .On<InvitePartnerTutorialCancelledSignal>(AbortTutorialSequence);

    private bool IsDone(string part) => tutorials.GetMetaData(Feature, part, false);

    private void OnNavigationMenuChanged(int page)
    {
        if (page == MenuManager.MainScreenIndex)
            TryTriggerTutorial(InvitePartnerTutorialStepArea.Lobby);
    }

    private void OnPromotionTriggered(PromotionTriggeredPayload payload)
    {
        if (payload.PromotionViewData.Id == invitePartnerProvider.Data?.EventId)
            TryTriggerTutorial(InvitePartnerTutorialStepArea.PopUp);
    }

    private bool IsEligibleToSeeTutorial() => _data is { Ftue: true } && !_isTutorialAlreadyTriggered && !_isTutorialActive
        && invitePartnerProvider.IsButtonActive() && !tutorials.IsSeenFtue(Feature);

    private void TryTriggerTutorial(InvitePartnerTutorialStepArea area)
    {
        _data = invitePartnerProvider.Data;
        if (!IsEligibleToSeeTutorial() || IsDone(GetTutorialStepKey(area)))
            return;
        if (invitePartnerTutorialAssetsProvider.GetTutorialAssets() is not [var lobby, var menu, var popUp, ..])
        {
            logger.Error($"Trying to trigger invite partner tutorial in {area}, but there are no suitable assets!", Feature);
            return;
        }

        _isTutorialAlreadyTriggered = true;
        var (eventId, priority) = (_data!.EventId, _data.Priority);
        var popUpStep = new InvitePartnerPopUpTutorialStepAction(popUp, priority, eventId, input);
        if (area == InvitePartnerTutorialStepArea.PopUp)
        {
            popUpStep.Run();
            return;
        }

        var menuStep = new InvitePartnerMenuTutorialStepAction(menu, priority, eventId, input);
        if (area == InvitePartnerTutorialStepArea.Menu)
        {
            StartTutorialSequence(SequenceKind.Lobby, menuStep, priority);
        }
        else
        {
            StartTutorialSequence(SequenceKind.Lobby, new InvitePartnerLobbyTutorialStepAction(lobby, priority, eventId, input), priority);
            AddTutorialAction(SequenceKind.Lobby, menuStep);
        }

        AddTutorialAction(SequenceKind.Lobby, popUpStep);
    }

    // The lobby's part comes again until the menu's is done: without that it has led nowhere.
    private static string GetTutorialStepKey(InvitePartnerTutorialStepArea area) => area switch
    {
        InvitePartnerTutorialStepArea.Lobby or InvitePartnerTutorialStepArea.Menu => InvitePartnerConstants.InvitePartnerTutorialPart2,
        InvitePartnerTutorialStepArea.PopUp => InvitePartnerConstants.InvitePartnerTutorialPart3,
        _ => throw new ArgumentOutOfRangeException(nameof(area), area, null),
    };

    private void TriggerCanvas(IAsset? asset)
    {
        if (_data == null)
            return;
        if (_currentArea == InvitePartnerTutorialStepArea.PopUp || IsSequenceEmpty())
            ShowPopUpCanvas(asset);
        else
            ShowStepCanvas(tutorialFlowController, asset, _data.EventId, stepMayOutlast: true);
    }

    private void ShowPopUpCanvas(IAsset? asset)
    {
        if (!tutorialFlowController.TryTriggerTutorial(asset, _data!.EventId, _ => Clear()))
            Clear();
    }

    private void OnStepStarted(string step, string description, string source)
    {
        _isTutorialActive = Steps.Contains(step);
        if (!_isTutorialActive)
            return;

        if (step == TutorialIdMap.InvitePartnerFtueStep1)
        {
            legacyPopUpsProvider.CloseAllLegacyPopUps().Forget(Feature);
            _currentArea = InvitePartnerTutorialStepArea.Lobby;
        }
        else if (step == TutorialIdMap.InvitePartnerFtueStep2)
        {
            _currentArea = InvitePartnerTutorialStepArea.Menu;
        }
        else if (step == TutorialIdMap.InvitePartnerFtueStep3)
        {
            _currentArea = InvitePartnerTutorialStepArea.PopUp;
        }

        input.Unlock();
        if (Menu is { IsInMainScreen: false } menu)
            menu.OpenPageSlowly(MenuManager.MainScreenIndex);
        SendTutorialAnalyticEvent(step, description, source, started: true);
    }

    private void OnStepCompleted(string step, string description, string source)
    {
        if (!Steps.Contains(step))
            return;

        if (step == TutorialIdMap.InvitePartnerFtueStep1)
        {
            _currentArea = InvitePartnerTutorialStepArea.Menu;
            SignalBus.Get<InvitePartnerLobbyTutorialCompletedSignal>().Invoke();
            tutorials.SetMetaData(Feature, InvitePartnerConstants.InvitePartnerTutorialPart1, true);
        }
        else if (step == TutorialIdMap.InvitePartnerFtueStep2)
        {
            SignalBus.Get<InvitePartnerMenuTutorialCompletedSignal>().Invoke();
            _currentArea = InvitePartnerTutorialStepArea.PopUp;
            tutorials.SetMetaData(Feature, InvitePartnerConstants.InvitePartnerTutorialPart2, true);
        }

        SendTutorialAnalyticEvent(step, description, source, started: false);
        if (step != TutorialIdMap.InvitePartnerFtueStep5)
        {
            input.Lock();
            return;
        }

        SignalBus.Get<InvitePartnerPopUpTutorialCompletedSignal>().Invoke();
        tutorials.SetMetaData(Feature, InvitePartnerConstants.InvitePartnerTutorialPart3, true);
        Clear();
    }

    private void SendTutorialAnalyticEvent(string step, string description, string source, bool started) =>
        SignalBus.Get<InvitePartnerTutorialStepSignal>().Invoke(new(_data?.EventId ?? "", Array.IndexOf(Steps, step) + 1, description, source, started));

    private void OnSequenceKindChanged(SequenceKind kind)
    {
        if (_data == null || !_isTutorialActive || kind.HasFlag(SequenceKind.Lobby))
            return;
        logger.Warning($"Sequence kind changed to {kind}, aborting tutorial {_data.EventId}", Feature);
        Abort();
    }

    private void Abort()
    {
        SignalBus.Get<AbortTutorialSignal>().Invoke(_data?.EventId ?? "");
        AbortTutorialSequence();
    }

    private void Clear()
    {
        (_isTutorialActive, _isTutorialAlreadyTriggered, _currentArea) = (false, false, InvitePartnerTutorialStepArea.None);
        input.Unlock();
    }

    // Nothing may stand in the way of what the tutorial points at.
    private async Task DeactivateLegacyPopUpAsync(PopUp popUp)
    {
        if (!_isTutorialActive)
            return;
        await Wait.NextFrame();
        var isMenu = _currentArea == InvitePartnerTutorialStepArea.Menu && popUp.GetName() == HamburgerMenuPopup.Name;
        if (!isMenu && UIContainer.Instance?.ScreenManager is { } screens && screens.IsScreenActive(popUp.GetName()))
            await screens.CloseScreenAsync(popUp.GetName());
    }
}

/// <summary>The event's canvases are due whenever its steps ask for them.</summary>
public sealed class InvitePartnerTutorialFlowService : AlwaysDueTutorialFlowService;
