/*
 * Keeps the round configs of one event in a map from round number to config. Initialize fills the
 * map and must run before the lookups can find anything; OnRoundRewardsUpdated then changes the
 * prizes of a single round. The lookups answer with null for a round that isn't there.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Tournaments.Data;

namespace Oravine.Game.Events.Tournaments.Rounds;

/// <summary>The rounds of one event, by their numbers.</summary>
public interface ITournamentRoundConfigController
{
    void Initialize(string eventId, List<TournamentRoundConfigData>? roundsConfig);

    void OnRoundRewardsUpdated(int round, TournamentRoundRewardsData roundRewardsData);

    /// <summary>The rank's own prize, or else the consolation; none without a rank.</summary>
    GenericRewardsData? GetRoundRewardsForRank(int round, int rank);

    TournamentRoundConfigData? GetRoundConfig(int round);

    IReadOnlyList<TournamentRoundConfigData> GetAllRoundsConfig();
}

/// <inheritdoc cref="ITournamentRoundConfigController"/>
public sealed class TournamentRoundConfigController(ILogger logger) : ITournamentRoundConfigController
{
    private readonly OrderedDictionary<int, TournamentRoundConfigData> _roundsConfigMap = [];

    public string EventId { get; private set; } = "";

    public void Initialize(string eventId, List<TournamentRoundConfigData>? roundsConfig)
    {
        EventId = eventId;
        _roundsConfigMap.Clear();
        // A later entry with the same index replaces the earlier one, and a null list leaves the
        // event without rounds.
        foreach (var round in roundsConfig ?? [])
            _roundsConfigMap[round.Index] = round;
    }

    public void OnRoundRewardsUpdated(int round, TournamentRoundRewardsData roundRewardsData)
    {
        // Changes the stored config itself, so lists handed out by GetAllRoundsConfig show the new
        // prizes too.
        if (GetRoundConfig(round) is { } config)
            (config.RoundRewards, config.CompensationRewards) = roundRewardsData;
        else
            logger.Error($"Not found config of round {round} in event {EventId}", TournamentLiveOpConst.Tournament);
    }

    /// <summary>
    /// A rank without a prize of its own falls back to CompensationRewards, which may itself be
    /// null.
    /// </summary>
    public GenericRewardsData? GetRoundRewardsForRank(int round, int rank) =>
        rank != TournamentLiveOpConst.NoneRank && GetRoundConfig(round) is { } config ? config.RewardsOf(rank) ?? config.CompensationRewards : null;

    public TournamentRoundConfigData? GetRoundConfig(int round) => _roundsConfigMap.GetValueOrDefault(round);

    /// <summary>
    /// Builds a new list each time, so a later Initialize doesn't empty one already handed out.
    /// </summary>
    public IReadOnlyList<TournamentRoundConfigData> GetAllRoundsConfig() => [.. _roundsConfigMap.Values];
}
