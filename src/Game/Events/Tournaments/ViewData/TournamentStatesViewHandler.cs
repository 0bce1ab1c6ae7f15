using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Data;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>Keeps for one view the table that it showed last and the newest one.</summary>
public sealed class TournamentStatesViewHandler
{
    private readonly ITournamentDataConverter _convertor;
    private readonly Subscriptions _subscriptions = new();
    private LeaderboardStateData? _lastLeaderboardViewState;
    private LeaderboardStateData? _lastStateUsed;
    private LeaderboardStateData? _currentLeaderboardState;
    private TournamentRoundConfigData? _tournamentConfigData;

    public TournamentStatesViewHandler(string id, string viewType, ITournamentDataConverter convertor)
    {
        _convertor = convertor;
        _subscriptions.On(SignalBus.Get<TournamentShownSignal>(), (shownId, shownType) =>
        {
            if (shownId == id && shownType == viewType)
                _lastLeaderboardViewState = _lastStateUsed;
        });
    }

    public void Initialize(LeaderboardStateData? state, TournamentRoundConfigData? roundConfig) =>
        (_lastLeaderboardViewState, _lastStateUsed, _currentLeaderboardState, _tournamentConfigData) = (state, state, state, roundConfig);

    public void Deinitialize() => _subscriptions.Clear();

    public void OnLeaderboardUpdated(LeaderboardStateData? state) => _currentLeaderboardState = state;

    public void OnRoundConfigUpdated(TournamentRoundConfigData? roundConfig) => _tournamentConfigData = roundConfig;

    public TournamentViewData? GetViewData() => _convertor.GetViewData(_lastLeaderboardViewState, _lastStateUsed = _currentLeaderboardState, _tournamentConfigData);
}
