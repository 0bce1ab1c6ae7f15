/*
 * Keeps the host's running facts about the visit, the badge and the tutorial, and reads them
 * together with live data on request. The host reports changes through the small public methods,
 * and ReadNative turns one named context into a dictionary of fields. Nearly all values are worked
 * out at the moment of the call, so two reads can differ. Visit, tutorial and badge facts live
 * only in this object's memory.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.MiniGames.Scripted.Analytics;

// The facts that only the host knows, as they are now.
public sealed partial class DynamicMiniGameAnalytics
{
    /// <summary>
    /// No start means that there has been no visit yet; a start without an end means that one is
    /// running.
    /// </summary>
    private long? _visitStarted, _visitEnded;
    private int _energySpent;
    private string? _page, _source, _tutorialStep;
    private bool _tutorialRequested, _tutorialCompleted, _badgeAttention;
    private int _badgeRewards;

    /// <summary>The event's pop-up has opened.</summary>
    public void BeginVisit(string? page, string? source) =>
        (_visitStarted, _visitEnded, _energySpent, _page, _source) = (time.ServerTimeInMilliseconds, null, 0, page, source);

    /// <summary>
    /// The first end counts: a second call does not move it, and a call before any visit does
    /// nothing.
    /// </summary>
    public void EndVisit()
    {
        if (_visitStarted != null)
            _visitEnded ??= time.ServerTimeInMilliseconds;
    }

    /// <summary>Of the game's currency; negative when it was not spent after all.</summary>
    public void Spent(int amount)
    {
        // Counts only while a visit is open. Spending 5 and then taking back 2 with -2 leaves 3.
        if (_visitStarted != null && _visitEnded == null)
            _energySpent += amount;
    }

    public void Badge(bool attention, int rewards) => (_badgeAttention, _badgeRewards) = (attention, rewards);

    public void TutorialRequested() => _tutorialRequested = true;

    public void TutorialStep(string? step) => _tutorialStep = step;

    /// <summary>
    /// Completing also withdraws the request, so reports do not show a finished tutorial as still
    /// asked for.
    /// </summary>
    public void TutorialComplete() => (_tutorialCompleted, _tutorialRequested) = (true, false);

    /// <summary>
    /// The selection matters to the rewards context alone. Asking for the visit before one has
    /// begun fails the guard and falls through to the empty default, as an unknown name does. A
    /// visit from 1000 to 3500 ms gives 2.5 seconds; one still open is measured up to now, and a
    /// clock that ran backwards gives 0 instead of a negative time.
    /// </summary>
    private Dictionary<string, object?> ReadNative(string name, JObject selection) => name switch
    {
        "visit" when _visitStarted is { } started => new()
        {
            ["energy_spent"] = _energySpent,
            ["visit_duration_seconds"] = Math.Max(0, ((_visitEnded ?? time.ServerTimeInMilliseconds) - started) / 1000.0),
            ["visit_active"] = _visitEnded == null,
            ["visit_page_name"] = _page,
            ["visit_impression_source"] = _source,
        },
        "badge" => new() { ["badge_attention"] = _badgeAttention, ["badge_reward_count"] = _badgeRewards },
        "tutorial" => new()
        {
            ["tutorial_enabled"] = _event.Config?.GeneralSettings?.MiniGameFtue ?? false,
            ["tutorial_requested"] = _tutorialRequested,
            ["tutorial_step"] = _tutorialStep,
            ["tutorial_completed_this_runtime"] = _tutorialCompleted,
        },
        "runtime" => new()
        {
            ["release_id"] = (string?)config.VerifiedManifest?["releaseId"],
            ["dynamic_minigame_code_hash"] = config.Hash,
            ["dynamic_minigame_sdk_api"] = 1,
            ["dynamic_minigame_runtime_abi"] = 1,
            ["dynamic_minigame_analytics_schema"] = _schema,
        },
        "liveOp" => new(MiniGameUtils.GetLiveOpsAnalytics(_event, time.ServerTimeInMilliseconds))
        {
            ["iteration"] = MiniGameUtils.GetIteration(_event.EventId),
            ["liveops_event_name"] = MiniGameUtils.GetAnalyticsEventName(_event),
        },
        "currency" => new()
        {
            ["mini_game_inventory"] = currency.CurrencyAmount,
            ["mini_game_inventory_type"] = string.IsNullOrEmpty(currency.DynamicCurrencyName) ? currency.CurrencyType : currency.DynamicCurrencyName,
            ["mini_game_currency_queue"] = currency.CurrencyQueue,
            ["currency_event_id"] = _event.EventId,
        },
        "rewards" => ReadRewards(selection),
        "rewardSummary" => ReadRewardSummary(),
        "rewardMap" => ReadRewardMap(),
        "progress" => ReadProgress(),
        _ => [],
    };

    private List<MiniGameStageConfig> Stages => _event.Config?.GeneralSettings?.Stages ?? [];

    /// <summary>
    /// Capped at the last stage: with three stages, a saved index of 3 gives 2. Without a saved
    /// state it is 0, and without any stages it is -1, which callers must look up with
    /// ElementAtOrDefault.
    /// </summary>
    private int CurrentStage => Math.Min(balance.GetState(_event.EventId)?.StageIndex ?? 0, Stages.Count - 1);

    /// <summary>
    /// Rewards come either from the catalog, by key, or from a stage. The key goes first, and then
    /// no reward_mission is written here.
    /// </summary>
    private Dictionary<string, object?> ReadRewards(JObject selection)
    {
        var fields = new Dictionary<string, object?>();
        GenericRewardsData? rewards;
        if (selection["rewardKey"] is { } key)
        {
            rewards = services.RewardData((string)key!);
            fields["reward_catalog_key"] = (string)key!;
        }
        else
        {
            // Without an index the current stage is taken. An index outside the list gives no
            // fields at all instead of an error.
            var index = (int?)selection["stageIndex"] ?? CurrentStage;
            if (Stages.ElementAtOrDefault(index) is not { } stage)
                return fields;
            rewards = stage.Rewards;
            // Stages count from 0 in the code but missions from 1 in reports, so index 2 is
            // mission 3.
            fields["reward_mission"] = index + 1;
        }

        RewardsUtil.AddRewardsAnalytics(fields, rewards, allRewards: true);
        // Value and pack type are left out for empty rewards, so a missing field means that there
        // was nothing to value.
        if (!MiniGameUtils.IsEmpty(rewards))
            (fields["reward_value"], fields["reward_pack_type"]) = (services.RewardValue(rewards), MiniGameUtils.GetPackType(rewards));
        return fields;
    }

    private Dictionary<string, object?> ReadRewardSummary()
    {
        var (registered, uncollected, pending) = services.GetRewardCounts();
        return new() { ["registered_reward_count"] = registered, ["uncollected_reward_count"] = uncollected, ["pending_reward_count"] = pending };
    }

    private Dictionary<string, object?> ReadRewardMap()
    {
        // Keys are mission numbers, one above the list index. That is why the last stage, the
        // grand prize, is found below under Stages.Count: with five stages it is key 5.
        var items = Stages.Index().ToDictionary(stage => stage.Index + 1, stage => Items(stage.Item.Rewards));
        var fields = new Dictionary<string, object?> { ["stage_reward_items"] = Json.Write(items) };
        if (Stages.Count > 0)
            fields["grand_prize"] = Json.Write(items[Stages.Count]);
        return fields;

        // A stage without rewards still gets an entry, calculated from an empty list, so the map
        // has no gaps.
        static AllRewards Items(GenericRewardsData? rewards) =>
            RewardsUtil.GetCalculatedRewards(rewards == null ? [] : RewardsUtil.GetAggregatedGiftsFromGenericRewards(rewards));
    }

    private Dictionary<string, object?> ReadProgress()
    {
        // Without a saved state there is no progress to tell, so the whole context is empty rather
        // than filled with zeros.
        if (balance.GetState(_event.EventId) is not { } state)
            return [];
        var fields = new Dictionary<string, object?>
        {
            ["total_missions_count"] = Stages.Count,
            ["current_mission_index"] = CurrentStage + 1,
            ["current_points_in_mission"] = state.Points,
            ["unclaimed_mission_count"] = stages.UnclaimedRewards,
            ["unclaimed_mission_items"] = string.Join('_', stages.UnclaimedStageIndexes ?? []),
            ["all_missions_completed"] = stages.IsCompletedAllStages,
        };
        // The goal is missing when the event has no stages, as the current index is then -1.
        if (Stages.ElementAtOrDefault(CurrentStage) is { } current)
            fields["current_mission_goal"] = current.Goal;
        return fields;
    }
}
