/*
 * Builds dictionaries of league values and logs them as named events through the front. The public
 * senders end in Send, which lets reporters fill a fresh dictionary and then lays the event's own
 * values over it; SendWithGameStats is the fuller variant, with the common game stats and the
 * league's properties as reporters. In the other direction AddStat writes the league's values,
 * chosen by group, into a dictionary that the caller brings. The services are lazy and so are
 * first resolved when a stat needs them.
 */
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards.ContentChest;

namespace Oravine.Game.Events.League.Reports;

/// <summary>Sends the league's stats, and adds the league's values to those of others.</summary>
public sealed class QiroMasterStatSender(
    VLMAnalytics front, Lazy<GameStatsManager> gameStats, Lazy<QiroMasterService> league, Lazy<QiroMasterController> controller) : IGameStatsSource
{
    private const string NoBlock = "OVBlock";

    /// <summary>
    /// Null stands for a player who has not joined, which keeps that case apart from a real
    /// progress of 0.
    /// </summary>
    private int? LeagueProgress => controller.Value.HasJoined() ? controller.Value.GetProgress() : null;

    /// <summary>
    /// Falls back to NoBlock both when there is no current block and when the block's id is null,
    /// so this is never null.
    /// </summary>
    private string CurrentBlockId => league.Value.GetCurrentQiroBlock()?.uniqueId ?? NoBlock;

    public void SendEnterQiroMasterStat() => SendWithGameStats("EnterQiroMasters");

    public void SendQiroMasterEndScreenOpenStat(int rank) => Send("OVEndScreenOpen", WithProgress(new() { ["playerRank"] = rank }));

    public void SendQiroMasterQualifiedPopUpStat() => SendWithGameStats("YouHaveQualifiedPopUpShown");

    public void SendQiroMasterGeneralLeaderBoardShownStat(int rank) => SendWithGameStats("GeneralLeaderboardShown", new() { ["Rank"] = rank });

    public void SendQiroMasterLeagueScreenShownStat(int rank) => SendWithGameStats("OVLeagueScreenShown", WithProgress(new() { ["Rank"] = rank }));

    public void SendGemCompletedStat() => Send("gem_completed", new() { ["gem_completed"] = league.Value.GetCompletedGemCount() });

    public void SendGemTabOpenStat() => SendWithGameStats("gem_tab_click", new() { ["gem_completed"] = league.Value.GetCompletedGemCount() });

    public void SendUpdatePopUpShownStat() => SendWithGameStats("Update_popup_shown");

    public void SendCorrectionEvent(int currentLotus, int levelsToPlay, int lotusNeededToFinish, int lotusToBe) => Send("lotus_correction", new()
    {
        ["currentLotus"] = currentLotus, ["levelsToPlay"] = levelsToPlay, ["lotusNeededToFinish"] = lotusNeededToFinish, ["lotusToBe"] = lotusToBe,
        ["blocks"] = BlockList(),
    }, AddPlayerStat);

    public void SendConversionBlockLevelFixEvent(int conversionLevelCount) =>
        Send("conversion_block_level_fix", new() { ["conversionLevelCount"] = conversionLevelCount }, AddPlayerStat, AddBlockStat);

    public void SendBlockTransitionEvent(bool configFound) =>
        Send("block_transition", new() { ["configFound"] = configFound, ["blocks"] = BlockList() }, AddPlayerStat, AddPropertyStat);

    public void SendLevelEventOV()
    {
        // The two ranks come from different lookups, the player's league rank and the world
        // leaderboard, and each key is present only if its lookup succeeds. With neither, the
        // event still goes out with the player and property stats.
        var ranks = new Dictionary<string, object?>();
        if (controller.Value.TryGetMyPlayerRank(out var rank))
            ranks["OVLeagueRank"] = rank;
        if (controller.Value.LeaderboardState.TryGetPlayerInWorld(out var own))
            ranks["OVLeaderboardRank"] = own.Rank;
        Send("level_event_ov", ranks, AddPlayerStat, AddPropertyStat);
    }

    public void SendQiroMastersClaimedStat(bool isClaimedSuccessfully) => Send("QiroMastersClaimed", new() { ["isClaimedSuccessfully"] = isClaimedSuccessfully });

    /// <summary>
    /// Shares its event name with SendEnterQiroMasterStat, but carries only the result and no game
    /// stats.
    /// </summary>
    public void SendQiroMasterEnterStats(bool resultIsSuccessful) => Send("EnterQiroMasters", new() { ["isClaimedSuccessfully"] = resultIsSuccessful });

    public void AddStat(GameStatsGroup group, Dictionary<string, object?> dictionary)
    {
        switch (group)
        {
            case GameStatsGroup.LeagueUser:
                AddQiroMasterUserStat(dictionary);
                break;
            case GameStatsGroup.LeagueBlock:
                AddBlockStat(dictionary);
                break;
            case GameStatsGroup.RoundProgress:
                AddRoundProgressStat(dictionary);
                break;
        }
    }

    public void AddQiroMasterUserStat(Dictionary<string, object?> dictionary)
    {
        // TryAdd keeps a Block_id that an earlier reporter has already written, so the order of
        // reporters decides.
        dictionary.TryAdd("Block_id", CurrentBlockId);
        AddLastBlock(dictionary);
    }

    public void AddRoundProgressStat(Dictionary<string, object?> dictionary)
    {
        if (TryGetRoundProgress(out var progress))
            dictionary["Round_Progress"] = progress;
    }

    /// <summary>Within the present block, or behind all blocks the round.</summary>
    public bool TryGetRoundProgress(out int roundProgress)
    {
        // With a current block the gem's progress counts, and the joined league's progress only
        // when there is none. A block without collectable data gives null, not the league's
        // progress.
        var found = league.Value.GetCurrentQiroBlock() == null ? LeagueProgress
            : league.Value.TryGetCurrentCollectableProgressData(out var gem) ? gem.currentProgress : null;
        // The out value is 0 on failure too, so callers must go by the result: a found progress of
        // 0 returns true.
        roundProgress = found ?? 0;
        return found != null;
    }

    private static void AddPlayerStat(Dictionary<string, object?> dictionary)
    {
        PlayerData.Instance.AddStat(dictionary);
        PlayerData.AddProgressStat(dictionary);
    }

    private void AddBlockStat(Dictionary<string, object?> dictionary)
    {
        dictionary["current_block"] = CurrentBlockId;
        AddLastBlock(dictionary);
    }

    private void AddPropertyStat(Dictionary<string, object?> dictionary)
    {
        AddQiroMasterUserStat(dictionary);
        if (league.Value.TryGetCurrentCollectableProgressData(out var gem))
            (dictionary["CollectableId"], dictionary["CollectableCount"]) = (gem.collectableId, gem.currentProgress);
        dictionary["Journey_complete_count"] = ContentChestData.Instance.model.contentBlock + 1;
        if (ContentChestData.GetCurrentContentBlock() is { } journey)
            dictionary["Journey_id"] = journey.collectionDisplayName;
        dictionary["isinLeaderboard"] = controller.Value.LeaderboardState.TryGetPlayerInWorld(out _);
        dictionary["EverInOV"] = QiroMasterGeneralStats.IsInQiroMasterEver;
        dictionary["EverInLeaderboard"] = QiroMasterGeneralStats.IsInLeaderBoardEver;
    }

    private void AddLastBlock(Dictionary<string, object?> dictionary)
    {
        if (league.Value.TryGetLastJourney(out var last))
            dictionary.TryAdd("LastQiroBlockId", last.uniqueId);
    }

    /// <summary>
    /// Puts a dash after each id, the last one too: blocks a and b give a-b-. Blocks without an id
    /// are skipped, and no blocks give an empty string.
    /// </summary>
    private string BlockList() =>
        string.Concat(league.Value.GetAllBlocks().Where(block => !string.IsNullOrEmpty(block.uniqueId)).Select(block => $"{block.uniqueId}-"));

    private Dictionary<string, object?> WithProgress(Dictionary<string, object?> values)
    {
        // Changes and returns the same dictionary. OVCrownCount is left out for a player who has
        // not joined.
        if (LeagueProgress is { } progress)
            values["OVCrownCount"] = progress;
        return values;
    }

    /// <summary>
    /// Game stats come first and property stats second: the latter's plain assignments win over the
    /// former, while its TryAdd entries give way.
    /// </summary>
    private void SendWithGameStats(string name, Dictionary<string, object?>? values = null) => Send(name, values ?? [], gameStats.Value.AddStat, AddPropertyStat);

    private void Send(string name, Dictionary<string, object?> values, params Action<Dictionary<string, object?>>[] reporters)
    {
        var stats = new Dictionary<string, object?>();
        foreach (var report in reporters)
            report(stats);
        // Written last, so an event's own value replaces a reporter's under the same key. The
        // caller's dictionary is only read.
        foreach (var (key, value) in values)
            stats[key] = value;
        front.LogGenericEventWithParams(name, stats);
    }
}
