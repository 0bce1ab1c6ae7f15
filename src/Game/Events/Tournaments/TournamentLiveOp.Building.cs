using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.Stakes;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress;
using Oravine.Game.LiveOps.Progress.Steps;
using static Oravine.Game.LiveOps.LiveOpConst;
using static Oravine.Game.Events.Tournaments.TournamentLiveOpConst;

namespace Oravine.Game.Events.Tournaments;

// The parts that live as long as the event.
public sealed partial class TournamentLiveOp
{
    private bool IsRoundOver => Data.Status == CompensationPeriod || !Data.IsStreakQuest && _states.IsEndRound;

    /// <summary>False when the event has turned out to be over.</summary>
    private bool InitializeLiveOp()
    {
        var leaderboard = Data.Leaderboard ?? throw new InvalidDataException($"The event {Id} has no leaderboard");
        _requests.Initialize(Id, Data.Settings.TournamentTopic);
        _states.Initialize(Id, leaderboard.LeaderboardUserId, Data.EventType, Data.EventSubType);
        _rounds.Initialize(Id, leaderboard.TournamentRoundsConfig);
        _states.UpdateData(leaderboard.LeaderboardState);
        if (_states.CurrentUserLeaderboardStateData == null)
            throw new InvalidDataException($"The player is not in the leaderboard of the event {Id}");

        _statesViewHandler = new(Id, Popup, new LeaderboardTournamentsDataConverter());
        _statesViewHandler.Initialize(_states.GetLeaderboardStateData(), _rounds.GetRoundConfig(_states.CurrentRoundIndex));
        _model = _container.Resolve<ILiveOpModelProvider<TournamentLiveOpModel>>().Load(_modelKey!);
        var commonModel = _container.Resolve<ILiveOpModelProvider<TournamentCommonDataModel>>().Load(TournamentCommon);
        CreateMultiplierController(_model);

        _viewData = new()
        {
            Id = Id, Priority = Priority, SequenceKind = Data.Settings.SequenceKind, DisplayTriggers = Data.DisplayTriggers,
            BadgeIndicatorEnabled = { Value = _model.IsBadgeRedIndicatorEnable }, IsEndRound = IsRoundOver,
        };
        if (!UpdateTimeLeft())
            return false;

        _analytics!.SetTournamentLiveOpViewData(_viewData);
        _analytics.UpdateData(Data);
        object[] parts = [_model, commonModel, _views, _statesViewHandler, _rounds, _states, _analytics];
        _viewDataController = _container.Create<TournamentViewDataController>(parts);
        _viewDataController.MultiplierController = _multiplierController;
        _viewDataController.Initialize(Data, _viewData);
        _views.Initialize(_viewDataController);
        CreateAreYouSureController();

        // The flow may find at once that nothing is left of the event.
        _subscriptions.On(SignalBus.Get<TournamentEndEventSignal>(), Id, EndTournament);
        _flow = _container.Create<TournamentFlowController>([.. parts, _requests, _viewDataController]);
        _flow.Initialize(Id, Data, _viewData);
        if (!IsOver)
            _flow.TryEnrollFromMidLevel();
        return !IsOver;
    }

    private void CreateMultiplierController(TournamentLiveOpModel model)
    {
        if (Data.TournamentLiveOpState?.StreakStateAndConfig is not { } streak)
            return;
        _multiplierController = new GenericProgressControllerFactory(Id, streak.Config, _container.Resolve<IGenericProgressRewardsService>(), Logger).Create(MultiplierView, convertorType: null);
        if (model.LastSeenStreakState != null)
            SignalBus.Get<GenericProgressDataUpdatedSignal>().Invoke(model.LastSeenStreakState);
        _container.Resolve<IGenericProgressService>().SetData(streak);
    }

    private void CreateAreYouSureController()
    {
        AreYouSureController = _container.Create<TournamentAreYouSureController>(Id, _views, _states);
        AreYouSureController.LoadAsset();
        if (_views.AreYouSureV2Asset is not { } asset)
            return;
        _achievement = new(Id, Data.EventType!, Data.EventSubType ?? "", asset, _container.Resolve<IGenericProgressService>(), _states, _offline);
        _areYouSureService.RegisterToContentFlow(_achievement);
    }
}
