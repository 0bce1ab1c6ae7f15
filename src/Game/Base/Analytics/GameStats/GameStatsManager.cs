/*
 * Turns signals and direct calls into stats. Each event starts with its own values; LogWithStats
 * adds the common ones from the player, the lives and the registered sources, then hands the whole
 * to VLMAnalytics. Some actions are also told to the app cycle or marketing service. Purchases use
 * AddStat and AddLeagueBlockStat to fill a dictionary without sending a stat from here.
 */
using System.Globalization;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Analytics.Marketing;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.GameStats;

/// <summary>Reports attempts and a dozen actions around them as stats, and holds the values that most stats carry.</summary>
/// <remarks>The operations of levels, store and rewards lie with those features.</remarks>
public sealed partial class GameStatsManager(
    VLMAnalytics front,
    IAppCycleAnalyticsService appCycle,
    IGameStateManager gameState,
    Lazy<IGameStatsSource[]> sources,
    Lazy<IBoardIdsSource[]> boards) : IStatReporter, IListener
{
    /// <summary>
    /// Resolved on each access, so it needs the root container with the binding from
    /// GameStatsInstaller.
    /// </summary>
    public static GameStatsManager Instance => QiroApplication.RootContainer.Resolve<GameStatsManager>();

    /// <summary>
    /// Made on first use, since a property initializer could not pass this.
    /// </summary>
    public GameStateEventsModule GameStateEventsModule => field ??= new(this, appCycle);

    public LevelStatsTracker LevelStatsTracker { get; } = new();

    public GameState GameState => gameState.GameState;

    private VLMAnalytics Front => front;

    /// <summary>
    /// The two signals for a finished life also inform marketing through OnLastLifeLost; calling
    /// LifeFinishedEvent or BlueLifeFinishedEvent directly sends the stat alone. The level event is
    /// a plain C# event, so it is given with both its add and its remove.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On<LivesRefilledSignal>(OnRefill)
        .On<PiggyBankBrokenSignal>(PiggyBankBroken)
        .On<LifeFinishedSignal>(() => OnLastLifeLost(LifeFinishedEvent))
        .On<BlueLifeFinishedSignal>(() => OnLastLifeLost(BlueLifeFinishedEvent))
        .On<PlayerLikesHardcoreSignal>(OnPlayerLikesHardcore)
        .On<LevelEntranceDetails>(add => EventManager.PreLevelInitializeEvent += add, remove => EventManager.PreLevelInitializeEvent -= remove, _ => LevelStatsTracker.OnLevelInitialize());

    /// <summary>Adds the game stats.</summary>
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        // Fills the caller's dictionary in place, and it may already hold the event's own values.
        // Block_id is added with TryAdd and so gives way to a value that is already there.
        Player.Instance.AddStat(dictionary);
        LifeSystemData.Instance.AddStat(dictionary);
        AddGroups(dictionary, GameStatsGroup.WinStreak);
        dictionary.TryAdd("Block_id", Player.QiroMasterCurrentBlockId());
        AddGroups(dictionary, GameStatsGroup.LeagueUser);
    }

    /// <summary>
    /// Kept apart from AddStat, so events sent through LogWithStats do not ask for this group,
    /// while purchases do.
    /// </summary>
    public void AddLeagueBlockStat(Dictionary<string, object?> dictionary) => AddGroups(dictionary, GameStatsGroup.LeagueBlock);

    /// <summary>The boards of the running level, or of the next one on the road.</summary>
    public string? GetBoardIds()
    {
        // A test board takes precedence over the state of the game.
        if (TestOptionsData.IsTest)
            return TestOptionsData.TestBoardId.ToString(CultureInfo.InvariantCulture);

        // Each state but DAILYQUEST is treated as NORMALSEQUENCE, so a call from outside a level
        // still finds the road's boards. The first source of that kind answers; with none the
        // result is null.
        var kind = GameState == GameState.DAILYQUEST ? GameState.DAILYQUEST : GameState.NORMALSEQUENCE;
        return Array.Find(boards.Value, source => source.GameState == kind)?.GetBoardIds();
    }

    public void OnRefill() => LogWithStats("refill", new() { ["boardIds"] = GetBoardIds() });

    public void PiggyBankView(bool forced, bool purchasable) =>
        LogWithStats("PiggyBankView", new() { ["forced"] = forced.ToAnalyticsBool(), ["purchasable"] = purchasable.ToAnalyticsBool() });

    public void PiggyBankBroken() => LogWithStats("PiggyBankBroken", []);

    public void LifeFinishedEvent() => LogWithStats("LifeFinished", []);

    public void BlueLifeFinishedEvent() => LogWithStats("BlueLifeFinished", []);

    public void OnDailyLoginRwd(IReadOnlyList<GiftData> giftDataList, int day)
    {
        // The report's names for the boosters differ from those in the code: shuffle is Claw, hint
        // is Merger, undo is Propeller and magnet is AddSlot. Amounts are sent as text, but the
        // day as a number.
        LogWithStats("DailyRwdGained", new()
        {
            ["giftLotus"] = "0",
            ["giftCoin"] = Amount(GiftType.Coin),
            ["giftLife"] = Amount(GiftType.LimitlessLife),
            ["giftShuffle"] = Amount(GiftType.Booster, BoosterType.Claw),
            ["giftHint"] = Amount(GiftType.Booster, BoosterType.Merger),
            ["giftUndo"] = Amount(GiftType.Booster, BoosterType.Propeller),
            ["giftMagnet"] = Amount(GiftType.Booster, BoosterType.AddSlot),
            ["day"] = day,
            ["boardIds"] = GetBoardIds(),
        });

        string Amount(GiftType kind, BoosterType? booster = null)
        {
            // The last matching gift counts and amounts are not summed: coins of 50 and then 100
            // give "100". Without a booster the gift's type is ignored, and with no match the
            // amount is "0".
            var last = giftDataList.LastOrDefault(gift => gift.giftType == kind && (booster == null || gift.type == (int)booster));
            return (last?.amount ?? 0).ToString(CultureInfo.InvariantCulture);
        }
    }

    /// <summary>
    /// Changes the dictionary it is given, so callers should pass one made for this event.
    /// </summary>
    internal void LogWithStats(string name, Dictionary<string, object?> values)
    {
        AddStat(values);
        front.LogGenericEventWithParams(name, values);
    }

    /// <summary>
    /// Sends the given stat first, then the marketing event, which is the same for both kinds of
    /// life.
    /// </summary>
    private static void OnLastLifeLost(Action report)
    {
        report();
        MarketingAnalyticsService.Instance.SendLifeFinished();
    }

    private void OnPlayerLikesHardcore()
    {
        appCycle.SendHardCorePlayer();
        LogWithStats("hardcore_player", []);
    }

    /// <summary>
    /// Asks each source once per group, finishing one group before the next: two groups and three
    /// sources make six calls. The sources are lazy and are first created when a stat needs them,
    /// not together with this manager.
    /// </summary>
    private void AddGroups(Dictionary<string, object?> dictionary, params ReadOnlySpan<GameStatsGroup> groups)
    {
        foreach (var group in groups)
        {
            foreach (var source in sources.Value)
                source.AddStat(group, dictionary);
        }
    }
}
