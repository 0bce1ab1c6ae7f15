using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.LiveOps;
using Oravine.Game.Events.MiniGames.Rewards;
using Oravine.Game.Events.MiniGames.Reports;
using Oravine.Game.Events.MiniGames.Scripted.Analytics;
using Oravine.Game.Events.MiniGames.Scripted.Data;
using Oravine.Game.Events.MiniGames.Scripted.Releases;

namespace Oravine.Game.Events.MiniGames.Scripted.Rewards;

/// <summary>
/// Pays what a script has earned for the player. The event's catalog says what there is, the script only when; it names
/// each occasion, and the ledger in its saved data sees that none pays twice.
/// </summary>
public sealed partial class DynamicMiniGameServices
{
    /// <summary>Where the ledger lies in the saved data.</summary>
    public const string RewardsKey = "$rewards";

    private readonly DynamicMiniGameDataMap _data;
    private readonly DynamicMiniGameConfig _config;
    private readonly IMiniGameRewardsController _rewards;
    private readonly IClaimableClientRewardsService _claims;
    private readonly IMiniGameAnalyticsService _analytics;
    private readonly ITimeProvider _time;
    private readonly IGenericRewardsDataFlowHandler _rewardFlow;
    private readonly Dictionary<string, Task> _rewardPresentations = [];
    private readonly HashSet<string> _collecting = [];
    private Dictionary<string, RewardSet> _catalog = [];
    private MiniGameLiveOpData _event = null!;

    /// <param name="Dynamic">The currencies of events; null when there are none.</param>
    /// <param name="Other">All the rest; null when there is none.</param>
    private sealed record RewardSet(GenericRewardsData? All, GenericRewardsData? Dynamic, GenericRewardsData? Other)
    {
        public static RewardSet Of(GenericRewardsData? rewards) =>
            new(rewards, MiniGameRewardUtils.GetDynamicRewards(rewards), MiniGameRewardUtils.FilterDynamicRewards(rewards));
    }

    public DynamicMiniGameServices(
        MiniGameLiveOpData data, DynamicMiniGameDataMap state, DynamicMiniGameConfig config, IMiniGameRewardsController rewards, IClaimableClientRewardsService claims,
        IMiniGameAnalyticsService analytics, ITimeProvider time, IGenericRewardsDataFlowHandler rewardFlow)
    {
        (_data, _config, _rewards, _claims, _analytics, _time, _rewardFlow) = (state, config, rewards, claims, analytics, time, rewardFlow);
        UpdateData(data, config.RewardCatalog);
    }

    /// <summary>The reports' schema; none before <see cref="InitializeAnalytics"/>.</summary>
    public DynamicMiniGameAnalytics? Analytics { get; private set; }

    /// <summary>Takes over a new configuration, or throws and keeps the old one.</summary>
    public void UpdateData(MiniGameLiveOpData data, JObject rewardCatalog)
    {
        _catalog = rewardCatalog.Properties().ToDictionary(entry => entry.Name, entry => RewardSet.Of(ReadRewards(entry.Value)));
        _event = data;
        Analytics?.UpdateData(data);
    }

    public void InitializeAnalytics(IMiniGameCurrencyController currency, IMiniGameStagesController stages, IMiniGamesBalanceData balance) =>
        Analytics = new(_event, _config, currency, stages, balance, this, _time);

    /// <summary>Notes a reward that the player can collect later; false when it is known already.</summary>
    public bool Register(string? key, string? instance, JObject? analytics)
    {
        Validate(key, instance);
        var ledger = Ledger();
        if (ledger[instance!] is { } known)
        {
            CheckOwner(known, key);
            return false;
        }

        ledger[instance!] = new JObject { ["key"] = key, ["collected"] = false, ["analytics"] = CaptureContext(analytics) };
        Save(ledger);
        return true;
    }

    /// <summary>Grants what an occasion has earned: at once all of it, or only its currencies, and the rest when the pop-up closes.</summary>
    /// <returns>Whether something was granted now.</returns>
    public bool Collect(string? key, string? instance, bool immediate)
    {
        Validate(key, instance);
        var set = _catalog[key!];
        var rewardId = RewardId(instance!, currencyOnly: false);
        var ledger = Ledger();
        var entry = ledger[instance!] as JObject;
        if (entry != null)
        {
            CheckOwner(entry, key);
            if (IsCollected(entry) && !(immediate && (bool?)entry["immediate"] == true))
                return false;
        }

        if (_claims.IsRewardAlreadyClaimed(rewardId))
        {
            if (entry != null && !IsCollected(entry))
            {
                (entry["immediate"], entry["collected"]) = (immediate, true);
                Save(ledger);
            }

            return false;
        }

        if (!_collecting.Add(instance!))
            return false;
        try
        {
            var context = entry?["analytics"] as JObject ?? CaptureContext(null);
            var collected = new JObject { ["key"] = key, ["immediate"] = immediate, ["collected"] = true, ["analytics"] = context.DeepClone() };
            if (entry?["offerRewards"] is { } offered)
                collected["offerRewards"] = offered.DeepClone();

            // The ledger comes first: a grant that is cut short is still owed, and listed as such.
            ledger[instance!] = collected;
            Save(ledger);
            Grant(context, immediate ? set.All : set.Dynamic, immediate ? rewardId : RewardId(instance!, currencyOnly: true));
            return true;
        }
        finally
        {
            _collecting.Remove(instance!);
        }
    }

    /// <summary>Whether all of an occasion's rewards are the player's.</summary>
    public bool IsClaimed(string? instance)
    {
        if (instance == null || Ledger()[instance] is not JObject entry || !IsCollected(entry) || RewardsOf(entry) is not { } set)
            return false;
        var hasItems = _claims.IsRewardAlreadyClaimed(RewardId(instance, currencyOnly: false));
        if ((bool?)entry["immediate"] == true)
            return hasItems;
        if (set.Other != null && !hasItems)
            return false;
        return set.Dynamic == null || _claims.IsRewardAlreadyClaimed(RewardId(instance, currencyOnly: true));
    }

    public JToken RewardInfo(string? key) => WriteRewards(RewardData(key));

    public bool HasReward(string key) => _catalog.ContainsKey(key);

    public GenericRewardsData? RewardData(string? key) => key != null && _catalog.TryGetValue(key, out var set) ? set.All : throw Unknown(key);

    /// <summary>Shows rewards arriving that are the player's already. Asked again, it gives the same showing.</summary>
    public Task PresentClaim(string? instance)
    {
        if (string.IsNullOrEmpty(instance) || !IsClaimed(instance) || RewardsOf((JObject)Ledger()[instance]!)?.All is not { } rewards)
            throw new InvalidOperationException("Reward must be collected before presenting its claim.");
        if (_rewardPresentations.TryGetValue(instance, out var shown))
            return shown;
        return _rewardPresentations[instance] =
            _rewardFlow.PlayRewardsClaim(RewardsUtil.GetImmediatePlayableRewards(rewards.Rewards, aggregate: true), claimChestSilently: true);
    }

    /// <summary>Grants what the player has bought. When it throws and <see cref="TakeBackOffer"/> finds nothing granted, the price is due back.</summary>
    public void CollectOffer(GenericRewardsData rewards, string instance)
    {
        var key = $"${instance}";
        _catalog[key] = RewardSet.Of(rewards);
        try
        {
            Validate(key, instance);
            var ledger = Ledger();
            ledger[instance] = new JObject { ["key"] = key, ["collected"] = false, ["offerRewards"] = WriteRewards(rewards) };
            Save(ledger);
            Collect(key, instance, immediate: true);
        }
        finally
        {
            _catalog.Remove(key);
        }
    }

    /// <summary>Forgets a bought reward that failed before it was marked as collected; false when it stays owed.</summary>
    public bool TakeBackOffer(string instance)
    {
        var ledger = Ledger();
        if (ledger[instance] is not JObject entry)
            return true;
        if (IsCollected(entry))
            return false;
        ledger.Remove(instance);
        Save(ledger);
        return true;
    }

    /// <summary>What the player is still owed, by the rewards' ids.</summary>
    /// <param name="includeUncollected">With what was only registered.</param>
    public Dictionary<string, UnclaimedRewardsDataModel> PendingRewards(bool includeUncollected)
    {
        var pending = new Dictionary<string, UnclaimedRewardsDataModel>();
        foreach (var (instance, token) in Ledger())
        {
            if (token is not JObject entry || !includeUncollected && !IsCollected(entry) || RewardsOf(entry) is not { } set)
                continue;
            if ((bool?)entry["immediate"] == true)
            {
                Add(entry, RewardId(instance, currencyOnly: false), set.All);
                continue;
            }

            Add(entry, RewardId(instance, currencyOnly: false), set.Other);
            Add(entry, RewardId(instance, currencyOnly: true), set.Dynamic);
        }

        return pending;

        void Add(JObject entry, string rewardId, GenericRewardsData? rewards)
        {
            if (MiniGameUtils.IsEmpty(rewards) || _claims.IsRewardAlreadyClaimed(rewardId))
                return;
            var payload = (entry["analytics"] as JObject)?.ToObject<Dictionary<string, object?>>() ?? [];
            payload.TryAdd("source", MiniGameUtils.GetAnalyticsSubtype(_event));
            payload[MiniGameConst.RewardMilestone] = (string?)entry["key"];
            pending[rewardId] = new(rewards, payload);
        }
    }

    public (int Registered, int Uncollected, int Pending) GetRewardCounts()
    {
        var ledger = Ledger();
        var uncollected = ledger.Properties().Count(entry => entry.Value is JObject known && !IsCollected(known));
        return (ledger.Count, uncollected, ledger.Properties().Count(entry => entry.Value is JObject known && IsCollected(known) && !IsClaimed(entry.Name)));
    }

    public int RewardValue(GenericRewardsData? rewards) => _analytics.GetRewardValue(rewards);

    private void Validate(string? key, string? instance)
    {
        if (_time.ServerTimeInMilliseconds >= _event.EndDate)
            throw new InvalidOperationException("The reward is no longer available.");
        if (string.IsNullOrEmpty(instance) || instance.Length > 128)
            throw new ArgumentException("A stable reward instance ID is required.");
        if (key == null || !_catalog.ContainsKey(key))
            throw Unknown(key);
    }

    private void Grant(JObject context, GenericRewardsData? rewards, string rewardId)
    {
        if (Analytics == null)
            _rewards.ClaimImmediateRewards(rewards, rewardId);
        else
            Analytics.WithRewardContext(context, () => _rewards.ClaimImmediateRewards(rewards, rewardId));
    }

    private JObject CaptureContext(JObject? options) =>
        Analytics == null ? [] : JObject.FromObject(Analytics.Capture(MiniGameConst.EarnedEventName, options, includeNative: false));

    private string RewardId(string instance, bool currencyOnly) => LiveOpsUtility.GetLiveOpsClientRewardsId(
        _event.EventType, _event.EventSubType, _event.EventId, (currencyOnly ? "dynamic_currency:" : "dynamic_reward:") + instance);

    private RewardSet? RewardsOf(JObject entry) => entry["offerRewards"] is { } offered
        ? RewardSet.Of(ReadRewards(offered))
        : _catalog.GetValueOrDefault((string?)entry["key"] ?? "");

    private JObject Ledger() => _data.ReadValue(RewardsKey) as JObject ?? [];

    private void Save(JObject ledger) => _data.Write(RewardsKey, ledger.ToString(Formatting.None));

    // An entry that doesn't say so was written by a release that knew only collected ones.
    private static bool IsCollected(JObject entry) => (bool?)entry["collected"] != false;

    private static void CheckOwner(JToken entry, string? key)
    {
        if ((string?)entry["key"] != key)
            throw new ArgumentException("Reward instance already belongs to another catalog entry.");
    }

    private static ArgumentException Unknown(string? key) => new($"Unknown admin reward: {key}");

    private static GenericRewardsData? ReadRewards(JToken token) => token.ToObject<GenericRewardsData>();

    private static JToken WriteRewards(GenericRewardsData? rewards) => rewards == null ? new JArray() : JToken.FromObject(rewards);
}
