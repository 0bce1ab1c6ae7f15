using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.States.Transport;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Teams.Service.Lives;

namespace Oravine.Game.Teams.Screens.Adapters;

/// <summary>Keeps team lives and their receipts in the player's data.</summary>
public sealed class TeamsLivesWallet(IStatesRepository states, IUserInfo user, ITeamsTutorialService tutorial) : ITeamsLivesWallet
{
    private const string LevelDomain = "level";
    private const string CoinDomain = "storeCoin";

    // The player whose lives and coins the backend has not confirmed yet.
    private string? _pendingBalanceUser;

    public bool IsEligible => tutorial.IsUnlocked;

    public int AvailableSpace => LifeSystemData.IsInLimitlessLife() ? 0 : Math.Max(0, Capacity - LifeSystemData.CurrentLifeCount);

    public int Capacity => LifeSystemData.MaxLifeCount;

    public IReadOnlyList<TeamLifeDonation> Donations(string userId) => BankOf(userId)?.Donations ?? [];

    public long NextRequestAt(string userId) => BankOf(userId)?.NextRequestAt ?? 0;

    public int Apply(string userId, TeamLivesState state)
    {
        LifeSystemData.MergeTeamsLives(userId, state);
        return PlayerData.ApplyTeamHelpRewards(userId, state.Rewards);
    }

    public int Collect(string userId, string? donationId) => LifeSystemData.CollectTeamLives(userId, donationId);

    public void SaveBalances()
    {
        _pendingBalanceUser = user.UserId;
        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
    }

    public string[] CollectedIds(string userId) => [.. BankOf(userId)?.CollectedIds ?? []];

    public string[] RewardIds(string userId) => PlayerData.TeamHelpRewardIds(userId);

    public async Task<bool> AreReceiptsPersistedAsync(string userId, string[] donations, string[] rewards, CancellationToken token)
    {
        token.ThrowIfCancellationRequested();
        if (user.UserId != userId)
            return false;
        if (_pendingBalanceUser != userId)
            _pendingBalanceUser = null;
        if (donations.Length + rewards.Length == 0 && _pendingBalanceUser == null)
            return true;

        var (isSuccess, payload) = await states.RequestStates([LevelDomain, CoinDomain]).WaitAsync(token);
        if (!isSuccess || payload == null || user.UserId != userId)
            return false;

        var (life, coins) = (Member(payload.States[LevelDomain], "life"), payload.States[CoinDomain]);
        if (Holds(life, "lifeCount", LifeSystemData.CurrentLifeCount) && Holds(coins, "coins", PlayerData.Coin))
            _pendingBalanceUser = null;
        if (_pendingBalanceUser == null
            && ContainsReceipts(life, "teamsReceiptUser", "teamsCollectedIds", userId, donations)
            && ContainsReceipts(coins, "teamHelpRewardUser", "teamHelpRewardIds", userId, rewards))
            return true;

        SignalBus.Get<ReplicateStateToBackendSignal>().Invoke();
        return false;
    }

    public void Acknowledge(string userId, string[] donations, string[] rewards)
    {
        LifeSystemData.AcknowledgeTeamLives(userId, donations);
        PlayerData.AcknowledgeTeamHelpRewards(userId, rewards);
    }

    private static TeamsLivesBank? BankOf(string userId) => LifeSystemData.TeamsBank.UserId == userId ? LifeSystemData.TeamsBank : null;

    private static JToken? Member(JToken? state, string name) => (state as JObject)?.GetValue(name, StringComparison.OrdinalIgnoreCase);

    private static bool Holds(JToken? state, string name, int expected) => Member(state, name) is JValue { Value: long stored } && stored == expected;

    private static bool ContainsReceipts(JToken? state, string userField, string idsField, string userId, string[] expected) =>
        expected.Length == 0
        || ((string?)(Member(state, userField) as JValue) == userId
            && Member(state, idsField) is JArray ids && !expected.Except(ids.Select(id => (string?)(id as JValue))).Any());
}
