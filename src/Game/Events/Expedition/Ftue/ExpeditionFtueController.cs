using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Expedition.Assets;
using Oravine.Game.Events.Expedition.Chapters;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Progress;

namespace Oravine.Game.Events.Expedition.Ftue;

/// <summary>Decides whether the player gets lessons, and asks for the next one when its occasion comes.</summary>
public sealed class ExpeditionFtueController(
    IExpeditionFtueFactory ftueFactory, IExpeditionTutorialDataModel tutorialDataModel, IExpeditionAssetsRegistry assetsRegistry, ILogger logger)
    : IExpeditionFtueController, IService
{
    private const string LogTag = "Expedition";

    private readonly Subscriptions _subscriptions = new();
    private readonly Subscriptions _outOfCurrency = new();

    /// <summary>The steps by the interactions whose tooltip begins them, or by the name of another occasion.</summary>
    private readonly Dictionary<string, FtueStep> _triggers = [];

    private ExpeditionLiveOpData? _expeditionData;
    private IExpeditionPlayerDataModel? _playerDataModel;
    private IFtueConfigProvider? _configProvider;
    private IExpeditionFtueProgressionStateManager? _progress;
    private IFtueContext? _context;
    private IFtueStateMachine? _stateMachine;
    private bool _waitingForIntroTransition;
    private bool _isExpeditionOpen;

    public bool Initialized => _stateMachine != null;

    public bool IsFtueEnabled => _expeditionData?.Config.Settings.IsExpFtueEnabled == true;

    public bool IsInfoPopupFlowEnabled => _expeditionData?.Config.Settings.IsInfoPopupFlowEnabled == true;

    public bool AutoOpenToolTipAllowed
    {
        get
        {
            if (_stateMachine == null || _playerDataModel!.CurrentInteractionId != _configProvider!.FtueFirstInteractionId)
                return true;
            return !IsAt(FtueStep.HighlightExpeditionBadge) && !_waitingForIntroTransition;
        }
    }

    public async Task InitializeAsync(ExpeditionLiveOpData expeditionData, IExpeditionPlayerDataModel playerDataModel, CancellationToken ct)
    {
        // What an earlier event has left must not be asked for twice.
        TearDown();
        (_expeditionData, _playerDataModel) = (expeditionData, playerDataModel);
        _configProvider = ftueFactory.CreateFtueConfigProvider(expeditionData);
        if (!IsDue() || !await assetsRegistry.DownloadFtueAssets(expeditionData.EventId))
            return;

        ct.ThrowIfCancellationRequested();
        _progress = ftueFactory.CreateExpeditionFtueProgressionStateManager(tutorialDataModel);
        Listen();
        FillTriggers();
        var interactions = new Dictionary<FtueStep, string>();
        foreach (var (trigger, step) in _triggers.Where(entry => InteractionInfoHelper.IsValidInteractionId(entry.Key)))
            interactions.TryAdd(step, trigger);
        _context = ftueFactory.CreateFtueContext(DetermineUserType(), _configProvider, _progress, interactions);
        _stateMachine = ftueFactory.CreateFtueStateMachine(_context, _progress);
    }

    public async Task StartFtueFlow()
    {
        if (_stateMachine is not { } machine)
            return;

        var userType = DetermineUserType();
        var first = userType == FtueUserType.FtueNotStarted ? FtueStep.HighlightExpeditionBadge : machine.GetNextStep(_progress!.LastCompletedStep, userType);
        if (first == FtueStep.ExpeditionScreenIntro)
            WaitForIntro();
        if (first != FtueStep.HighlightExpeditionBadge)
            await Wait.Until(() => _isExpeditionOpen || _stateMachine != machine);
        if (_stateMachine != machine)
            return;

        tutorialDataModel.MarkInfoPopupShown();
        _playerDataModel!.IsStartEventPopupShown = true;
        await machine.TransitionToAsync(first);
    }

    public bool IsFtueOOECStepCompleted() => _progress?.IsStepCompleted(FtueStep.OOECLevel) ?? true;

    public bool IsHudBaseEnabled()
    {
        if (_stateMachine == null || _progress!.IsStepCompleted(FtueStep.DisplayHudBadges))
            return true;
        var trigger = _configProvider!.FtueTriggers.FirstOrDefault(trigger => trigger.StepName == nameof(FtueStep.DisplayHudBadges))?.Trigger;
        return (trigger != null && _playerDataModel!.GetCompletedInteractionIds(_playerDataModel.CurrentChapterId).Contains(trigger)) || IsAt(FtueStep.DisplayHudBadges);
    }

    public bool IsProgressBarEnabled() => _progress?.IsStepCompleted(FtueStep.FocusGAE) ?? true;

    public bool IsIntroFogEnabled() => _progress?.IsStepCompleted(FtueStep.ExpeditionScreenIntro) == false;

    public Task InitializeAsync() => Task.CompletedTask;

    public Task DeinitializeAsync()
    {
        TearDown();
        return Task.CompletedTask;
    }

    private bool IsAt(FtueStep step) => _stateMachine?.CurrentState?.Step == step;

    private bool IsDue() =>
        (IsFtueEnabled || (IsInfoPopupFlowEnabled && !tutorialDataModel.IsInfoPopupShown))
        && tutorialDataModel.LastCompletedStep != FtueStep.Completed
        && InteractionInfoHelper.ToChapterIdNumeric(_playerDataModel!.CurrentChapterId) <= 1;

    private FtueUserType DetermineUserType()
    {
        if (_progress!.HasStartedFtue)
            return FtueUserType.FtueInProgress;
        tutorialDataModel.SetInitialFtueUserType(FtueUserType.FtueNotStarted);
        return FtueUserType.FtueNotStarted;
    }

    private void Listen()
    {
        _subscriptions
            .On<ExpeditionFtueCompletedSignal>(TearDown)
            .On(SignalBus.Get<ExpeditionHudStateChangedSignal>(), isShown => _isExpeditionOpen = isShown)
            .On<ExpeditionClosedSignal>(() => _isExpeditionOpen = false);
        if (!IsFtueEnabled)
            return;
        _subscriptions
            .On(SignalBus.Get<ExpeditionToolTipOpenedSignal>(), interaction => OnToolTipOpened(interaction).Forget())
            .On<ExpeditionChapterCompletedSignal>(() => OnChapterCompleted().Forget());
        _outOfCurrency.On(SignalBus.Get<OutOfExpeditionCurrencySignal>(), OnOutOfCurrency);
    }

    private void FillTriggers()
    {
        if (IsFtueEnabled && _configProvider!.FtueTriggers is not { Count: > 0 })
            logger.Error("No triggers configured for Expedition FTUE.", LogTag);
        foreach (var (trigger, stepName) in _configProvider!.FtueTriggers ?? [])
        {
            var step = FtueStepExtensions.FromString(stepName);
            if (step == FtueStep.None)
                logger.Error($"Invalid FTUE step name: {stepName}", LogTag);
            else if (!_triggers.TryAdd(trigger, step))
                logger.Error($"Duplicate trigger found: {trigger}", LogTag);
        }
    }

    private void WaitForIntro()
    {
        _waitingForIntroTransition = true;
        var intro = new Subscriptions();
        intro.On<ExpeditionIntroStepCompletedSignal>(() =>
        {
            intro.Clear();
            _waitingForIntroTransition = false;
        });
    }

    private async Task OnToolTipOpened(string interactionId)
    {
        if (_triggers.TryGetValue(interactionId, out var step))
            await GoTo(step);
    }

    // What asks for a step may come again, or in the middle of another one. The one that waits for the lobby holds up nothing here.
    private async Task GoTo(FtueStep step)
    {
        await Wait.Until(() => _stateMachine == null || IsAt(FtueStep.Idle) || step == FtueStep.OOECLevel && IsAt(FtueStep.ReturnFromLevel));
        if (_stateMachine is { } machine && !_progress!.IsStepCompleted(step))
            await machine.TransitionToAsync(step);
    }

    /// <summary>Only the first time in a run counts.</summary>
    private void OnOutOfCurrency(string interactionId)
    {
        _outOfCurrency.Clear();
        if (IsFtueOOECStepCompleted() || !_triggers.TryGetValue(nameof(FtueStep.OOECLevel), out var step))
            return;
        SignalBus.Get<ExpeditionFtueStepCompletedAnalyticSignal>().Invoke(new("ooec_obstacle_interaction", interactionId));
        GoTo(step).Forget();
    }

    private async Task OnChapterCompleted()
    {
        await Wait.Until(() => _stateMachine == null || IsAt(FtueStep.Idle));
        if (_stateMachine is { } machine)
            await machine.TransitionToAsync(FtueStep.Completed);
    }

    /// <summary>A lesson that still waits for the player waits no more.</summary>
    private void TearDown()
    {
        _stateMachine?.CurrentState?.ExitAsync(_context!).Forget();
        _subscriptions.Clear();
        _outOfCurrency.Clear();
        _triggers.Clear();
        (_stateMachine, _context, _progress, _playerDataModel, _expeditionData) = (null, null, null, null, null);
        _waitingForIntroTransition = false;
    }
}
