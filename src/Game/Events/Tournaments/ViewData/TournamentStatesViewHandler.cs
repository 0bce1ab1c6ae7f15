using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;

namespace Oravine.Game.Events.Tournaments.ViewData;

/// <summary>What a view plays, step after step.</summary>
public sealed record TournamentViewData(List<TournamentStepComponents> Steps)
{
    /// <summary>The table among the steps.</summary>
    public LeaderboardEntryData? Entries => Steps.Select(step => step.Components.FirstOrDefault()).OfType<LeaderboardEntryData>().FirstOrDefault();
}

public sealed record TournamentStepComponents(List<BaseComponentData> Components);

public abstract record BaseComponentData;

/// <summary>A table with the rules of its round.</summary>
public sealed record LeaderboardEntryData(LeaderboardStateData State, TournamentRoundConfigData? Config) : BaseComponentData
{
    public List<LeaderboardUserStateData> GetUserStates() => State.UsersStates ?? [];

    public int GetLeaderboardSize() => Config?.LeaderboardSize ?? 0;

    /// <summary>A consolation is not shown in the rows.</summary>
    public GenericRewardsData? GetRoundRewardsForRank(int rank) => Config?.RewardsOf(rank);
}

/// <summary>Turns the way from one table to another into steps.</summary>
public interface ITournamentDataConverter
{
    TournamentViewData? GetViewData(LeaderboardStateData? lastLeaderboardViewState, LeaderboardStateData? currentLeaderboardState, TournamentRoundConfigData? tournamentConfigData);
}

/// <summary>A pop-up shows the newest table, and knows by itself what the player has seen.</summary>
public sealed class LeaderboardTournamentsDataConverter : ITournamentDataConverter
{
    public TournamentViewData? GetViewData(LeaderboardStateData? lastLeaderboardViewState, LeaderboardStateData? currentLeaderboardState, TournamentRoundConfigData? tournamentConfigData) =>
        currentLeaderboardState == null ? null : new([new([new LeaderboardEntryData(currentLeaderboardState, tournamentConfigData)])]);
}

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
