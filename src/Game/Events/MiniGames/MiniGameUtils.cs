using System.Globalization;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Unclaimed;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.MiniGames;

/// <summary>What all mini-games ask of an event's data, and what they tell of it.</summary>
public static partial class MiniGameUtils
{
    public const string LogTag = "mini_game";

    public static bool IsMergeGame(string? subType) => IsMergeChainOrBoardReveal(subType) || subType == MiniGameConst.BingoMergeGameSubtype;

    public static bool IsMergeChainOrBoardReveal(string? subType) => subType is MiniGameConst.MergeChainGameSubtype or MiniGameConst.BoardRevealGameSubtype;

    /// <summary>Whether an event can be played, and else what it lacks first.</summary>
    public static (bool IsValid, string Missing) ValidateData(MiniGameLiveOpData? data, MiniGameLiveOpDataModel? state)
    {
        var missing = FindMissing(data, state);
        return (missing.Length == 0, missing);
    }

    /// <summary>The number after the last "_" of an event's id; 0 without one.</summary>
    public static int GetIteration(string eventId) =>
        int.TryParse(eventId.AsSpan(eventId.LastIndexOf('_') + 1), NumberStyles.None, CultureInfo.InvariantCulture, out var iteration) ? iteration : 0;

    /// <summary>
    /// The claim of what is left at an event's end has the event's id. If the clock was ahead, the event has come back
    /// after that, and what was earned since then needs another one.
    /// </summary>
    public static string GetEndClaimId(string eventId, IClaimableClientRewardsService claimed) =>
        claimed.IsRewardAlreadyClaimed(eventId) ? eventId + Guid.NewGuid() : eventId;

    /// <summary>A chest counts with its own amount.</summary>
    public static int GetRewardsAmount(GenericRewardsData? rewardsData) => rewardsData?.Rewards?.Sum(reward => reward.Amount) ?? 0;

    /// <summary>The first card pack's name.</summary>
    public static string GetPackType(GenericRewardsData? rewardsData) => rewardsData?.Rewards?.OfType<GenericRewardPackData>().FirstOrDefault()?.Name ?? "";

    /// <summary>The first reward's name.</summary>
    public static string? GetType(GenericRewardsData? rewardsData) => rewardsData?.Rewards is { Count: > 0 } rewards ? rewards[0].Name : "";

    public static bool IsEmpty(GenericRewardsData? rewardsData) => rewardsData?.Rewards is not { Count: > 0 };

    /// <summary>Says where more of a game's currency comes from. On a page that is still open after the end, nothing brings any.</summary>
    public static void WarnOfWant(ILiveOpsService liveOpsService, string key)
    {
        if (LiveOpsUtility.IsHostScreenOpen(liveOpsService))
            SignalBus.Get<WarningSignal>().Invoke(new(key));
        else
            LiveOpsUtility.TellTimeIsUp();
    }

    public static UnclaimedRewardsEventKeys GetUnclaimedRewardsEventKeys(string? subType) => subType switch
    {
        MiniGameConst.DynamicMiniGameSubtype =>
            new("ota_mini_game_pending_rewards_header", "Event Rewards", "ota_mini_game_pending_rewards_sub_header", "Here are your unclaimed rewards!"),
        MiniGameConst.PickingGameSubtype =>
            new("picking_game_pending_rewards_header", "Gem HUNT REWARDS", "picking_game_pending_rewards_sub_header", "Here’s your unclaimed rewards!"),
        MiniGameConst.MergeChainGameSubtype or MiniGameConst.BoardRevealGameSubtype =>
            new("merge_chain_claim_rewards_title", "Maren's<br>Dreamy Closet", "merge_chain_claim_rewards_subtitle", "Here are your rewards!"),
        MiniGameConst.BingoMergeGameSubtype =>
            new("bingo_merge_claim_rewards_title", "Bingo Merge Rewards", "merge_chain_claim_rewards_subtitle", "Here are your rewards!"),
        MiniGameConst.CaveSubtype =>
            new("cave_pending_rewards_header", "Expedition Rewards", "cave_pending_rewards_sub_header", "Here's your unclaimed rewards!"),
        _ => throw new ArgumentException($"Unsupported subtype: {subType}"),
    };

    private static string FindMissing(MiniGameLiveOpData? data, MiniGameLiveOpDataModel? state)
    {
        if (state == null)
            return "state";
        if (data == null)
            return "data";
        if (data.Theme == null)
            return "theme";
        if (data.Theme.ClientAssets is not { Count: > 0 } assets)
            return "theme_client_assets";
        if (!assets.Exists(asset => asset.Name == "popup"))
            return "theme_client_assets_popup";
        if (!assets.Exists(asset => asset.Name == "icon"))
            return "theme_client_assets_icon";
        if (data.Config == null)
            return "config";
        if (data.Config.MiniGameConfig == null)
            return "mini_game_config";
        if (data.Config.GeneralSettings is not { } settings)
            return "general_settings";
        if (settings.Stages is not { } stages)
            return "general_settings_stages";
        if (stages.Count == 0)
            return "general_settings_stages_empty";
        if (stages.Count < state.StageIndex)
            return "state_index_not_mach_stages_count";

        // The merge and the scripted games may pay in their own way.
        var paysItself = IsMergeGame(data.EventSubType) || data.EventSubType == MiniGameConst.DynamicMiniGameSubtype;
        foreach (var (index, stage) in stages.Index())
        {
            if (stage == null)
                return $"stage_{index}";
            if (!paysItself && IsEmpty(stage.Rewards))
                return $"stage_{index}_rewards";
        }

        return "";
    }
}
