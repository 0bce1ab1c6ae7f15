using Oravine.Game.Events.Expedition.Ftue.States;
using Oravine.Game.Events.Expedition.LiveOp;

namespace Oravine.Game.Events.Expedition.Ftue;

public interface IExpeditionFtueStatesFactory
{
    IFtueState CreateState(FtueStep step);

    Dictionary<FtueStep, IFtueState> CreateAllStates();
}

/// <summary>Makes what the lessons of one event need.</summary>
public interface IExpeditionFtueFactory
{
    IFtueStateMachine CreateFtueStateMachine(IFtueContext context, IExpeditionFtueProgressionStateManager stateManager);

    IFtueConfigProvider CreateFtueConfigProvider(ExpeditionLiveOpData data);

    IFtueContext CreateFtueContext(
        FtueUserType userType, IFtueConfigProvider configProvider, IExpeditionFtueProgressionStateManager stateManager,
        IReadOnlyDictionary<FtueStep, string> stepsInteractions);

    IExpeditionFtueProgressionStateManager CreateExpeditionFtueProgressionStateManager(IExpeditionTutorialDataModel tutorialDataModel);
}

public sealed class ExpeditionExpeditionFtueFactory(Container container) : IExpeditionFtueFactory, IExpeditionFtueStatesFactory
{
    private readonly OrderedDictionary<FtueStep, Func<IFtueState>> _statesCreators = new()
    {
        [FtueStep.Idle] = () => container.Create<ExpeditionFtueIdleState>(),
        [FtueStep.HighlightExpeditionBadge] = () => container.Create<ExpeditionFtueHighlightBadgeState>(),
        [FtueStep.CheckForCompletionStep] = () => container.Create<ExpeditionFtueCheckForCompletionState>(),
        [FtueStep.ExpeditionScreenIntro] = () => container.Create<ExpeditionFtueIntroState>(),
        [FtueStep.DisplayHudBadges] = () => container.Create<ExpeditionFtueDisplayHudBadgesState>(),
        [FtueStep.CollectEnergy] = () => container.Create<ExpeditionFtueCollectEnergyState>(),
        [FtueStep.FirstObstacleInteraction] = () => container.Create<ExpeditionFtueFirstObsInteractionState>(),
        [FtueStep.CollectResource] = () => container.Create<ExpeditionFtueCollectResourceState>(),
        [FtueStep.OOECLevel] = () => container.Create<ExpeditionFtueOutOfCurrencyState>(),
        [FtueStep.ReturnFromLevel] = () => container.Create<ExpeditionFtueReturnFromLevelState>(),
        [FtueStep.FocusGAE] = () => container.Create<ExpeditionFtueFocusGaeState>(),
        [FtueStep.ShowInfoPopup] = () => container.Create<ExpeditionFtueShowInfoPopupState>(),
        [FtueStep.Completed] = () => container.Create<ExpeditionFtueCompletedState>(),
    };

    public IFtueState CreateState(FtueStep step) => _statesCreators[step]();

    public Dictionary<FtueStep, IFtueState> CreateAllStates() => _statesCreators.ToDictionary(creator => creator.Key, creator => creator.Value());

    public IFtueStateMachine CreateFtueStateMachine(IFtueContext context, IExpeditionFtueProgressionStateManager stateManager) =>
        container.Create<FtueStateMachine>(context);

    public IFtueConfigProvider CreateFtueConfigProvider(ExpeditionLiveOpData data) => new FtueConfigProvider(data);

    public IFtueContext CreateFtueContext(
        FtueUserType userType, IFtueConfigProvider configProvider, IExpeditionFtueProgressionStateManager stateManager,
        IReadOnlyDictionary<FtueStep, string> stepsInteractions) =>
        container.Create<FtueContext>(userType, configProvider, stateManager, stepsInteractions);

    public IExpeditionFtueProgressionStateManager CreateExpeditionFtueProgressionStateManager(IExpeditionTutorialDataModel tutorialDataModel) =>
        new ExpeditionFtueProgressionStateManager(tutorialDataModel);
}
