/*
 * Walks through a bingo configuration in a fixed order and answers with the text of the first
 * fault, or with empty text when it finds none. Validate makes a new Check for each configuration
 * that is not null, and Run goes from step to step until one returns text. On the way the steps
 * fill two lookups, items by id and then chains by item id, which the later steps index without
 * testing again. A new step must therefore stand after those whose findings it uses. The small
 * static tests hold no state and can be called without a Check.
 */
using System.Diagnostics.CodeAnalysis;
using Newtonsoft.Json.Linq;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.MergeGames.Bingo.Data;
using Oravine.Game.Events.MiniGames;

namespace Oravine.Game.Events.MergeGames.Bingo.Rules;

/// <summary>Decides whether a bingo event can run. Board, cards and rewards lean on each other, so the check is strict.</summary>
public static class BingoMergeGameConfigValidation
{
    /// <summary>The message names what is wrong first. An item that stands twice in one chain throws.</summary>
    public static (bool IsValid, string Message) Validate(BingoMergeGameConfigData? config)
    {
        // Empty text is the only sign of success, so a step has to return null when it finds
        // nothing. An empty text from a step would end the run early and count as valid.
        var message = config == null ? "config" : new Check(config).Run();
        return (message.Length == 0, message);
    }

    /// <summary>False when an entry has no item.</summary>
    public static bool TryReadChain(List<ChainItemData> chain, out List<string> ids)
    {
        // Null entries and blank ids are dropped, and the shorter list gives them away: three
        // entries with one blank id leave 2 ids against a count of 3. The ids are filled in even
        // when the answer is false, and an empty chain gives true.
        ids = [.. chain.Select(entry => entry?.ItemId).OfType<string>().Where(id => !string.IsNullOrWhiteSpace(id))];
        return ids.Count == chain.Count;
    }

    /// <summary>Counted from 0 or from 1, or not at all.</summary>
    public static bool HasChainIndex(List<ChainItemData> chain)
    {
        // The order in the list counts: 0,1,2 and 1,2,3 and 0,0,0 pass, while 0,2,1 fails. A null
        // entry would throw here, so CheckChains calls TryReadChain first and comes here only when
        // that was true.
        var indexes = chain.ConvertAll(entry => entry.Index);
        return indexes.SequenceEqual(Enumerable.Range(0, chain.Count)) || indexes.SequenceEqual(Enumerable.Range(1, chain.Count)) || indexes.TrueForAll(index => index == 0);
    }

    public static bool HasRewards([NotNullWhen(true)] GenericRewardsData? rewards) => !MiniGameUtils.IsEmpty(rewards);

    /// <summary>
    /// A capability that is present but switched off counts as none. After a true answer the item
    /// and its ProduceCapability are not null, which the callers rely on when they read it with
    /// "!".
    /// </summary>
    internal static bool IsProducer(BoardItemData? item) => item?.ProduceCapability is { Enabled: true };

    internal static bool IsSpawner(BoardItemData? item) => item?.SpawnCapability is { Enabled: true };

    // Each step may take for granted what the earlier ones have found sound.
    private sealed class Check(BingoMergeGameConfigData config)
    {
        private const string Items = "items";
        private const string Board = "board";
        private const string Chains = "chains";
        private const string ChainItems = "chains.itemId";
        private const string Multipliers = "powerBoost.multipliers";
        private const string Levels = "levels";
        private const string Cells = "levels.cells";

        /// <summary>
        /// Filled by CheckItems and complete once that step has returned null. The key is the
        /// item's id, compared exactly.
        /// </summary>
        private readonly Dictionary<string, BoardItemData> _items = [];
        /// <summary>
        /// Filled by CheckChains. All items of a chain share one list, in chain order, so an item's
        /// place in it tells how many steps up the chain it stands. Each key here is also a key of
        /// _items.
        /// </summary>
        private readonly Dictionary<string, List<string>> _chainOfItem = [];

        public string Run()
        {
            if (config.CostPerTap != 1)
                return "costPerTap: current merge engine requires base cost 1";
            // A step runs only if all before it returned null. CheckOutputs needs the multipliers
            // and chains already checked, and CheckLevels needs the chains; moved forward, they
            // would meet null lists or missing keys.
            return CheckItems() ?? CheckBoard() ?? CheckChains() ?? CheckMultipliers() ?? CheckOutputs() ?? CheckLevels() ?? "";
        }

        private static bool IsMaker(BoardItemData item) => IsProducer(item) || IsSpawner(item);

        private string? CheckItems()
        {
            if (config.Items is not { Count: > 0 })
                return Items;
            foreach (var item in config.Items)
            {
                // TryAdd stands last, so that only an item with a usable id enters the lookup, and
                // a second item with the same id is refused.
                if (item?.ItemIdCapability is not { Enabled: true, Id: { } id } || string.IsNullOrWhiteSpace(id) || !_items.TryAdd(id, item))
                    return "items.idCapability";
                if (item.AssetCapability is not { Enabled: true } asset || string.IsNullOrWhiteSpace(asset.AssetKey))
                    return "items.assetCapability";
                // An enum value can hold a number that has no name in the enum, so the merge type
                // is tested and not merely read.
                if (item.MergeCapability is not { Enabled: true } merge || !Enum.IsDefined(merge.MergeType))
                    return "items.mergeCapability";
                // Rewards is a JSON token, and an explicit null in the text can arrive as a token
                // of type Null instead of a null reference. Both mean that nothing is there.
                if (item.ResourceCapability is { Enabled: true, Rewards: null or { Type: JTokenType.Null } })
                    return "items.resourceCapability.rewards";
            }

            return null;
        }

        private string? CheckBoard()
        {
            const int size = BingoBoardController.MergeBoardSize;
            // The count is tested before the rows are looked at, and each row's count before its
            // cells. Once this has passed, the loop below can read every cell without a null test.
            if (config.Board is not { Count: size } || config.Board.Exists(row => row is not { Count: size } || row.Exists(cell => cell == null)))
                return Board;
            foreach (var cell in config.Board.SelectMany(row => row))
            {
                if (cell.Type != CellType.Free)
                    return "board.type: Bingo requires free cells";
                // A cell without an item is allowed and starts out empty.
                if (!string.IsNullOrEmpty(cell.ItemId) && !_items.ContainsKey(cell.ItemId))
                    return "board.itemId";
            }

            return null;
        }

        private string? CheckChains()
        {
            if (config.Chains is not { Count: > 0 })
                return Chains;
            // CheckOutputs has not run yet, so missing output lists and null outputs are tolerated
            // here. A null in the set does no harm, since TryReadChain lets no null id through.
            var outputs = config.Items.Where(IsProducer).SelectMany(item => item.ProduceCapability!.Items ?? []).Select(output => output?.ItemId).ToHashSet();
            foreach (var (key, chain) in config.Chains)
            {
                if (string.IsNullOrWhiteSpace(key) || chain is not { Count: > 0 })
                    return Chains;
                if (!TryReadChain(chain, out var ids) || !HasChainIndex(chain))
                    return ChainItems;

                // A chain may stand there twice, and one that nobody produces may speak of items that don't exist.
                if (ids.TrueForAll(_chainOfItem.ContainsKey))
                    continue;
                // One produced item is enough to make the whole chain matter, and then all its
                // items must exist. Items of a skipped chain never reach _chainOfItem, so a card
                // or producer that names one fails later.
                var isProduced = ids.Exists(outputs.Contains);
                var isKnown = ids.TrueForAll(_items.ContainsKey);
                if (!isKnown && !isProduced)
                    continue;
                // A chain may repeat items of an accepted chain only if it brings nothing new.
                // After A,B,C the chain A,B is passed over above, but C,D with D a known item
                // fails, since C would belong to two chains.
                if (!isKnown || ids.Exists(_chainOfItem.ContainsKey))
                    return ChainItems;
                // Producers and spawners may carry resources even in a produced chain; the plain
                // items in it may not.
                if (isProduced && ids.Exists(id => !IsMaker(_items[id]) && _items[id].ResourceCapability is { Enabled: true }))
                    return "chains.itemId.resourceCapability";
                ids.ForEach(id => _chainOfItem.Add(id, ids));
            }

            return _chainOfItem.Count == 0 ? Chains : null;
        }

        private string? CheckMultipliers()
        {
            var boost = config.PowerBoostConfig;
            // The list must be there even when the boost is switched off. An entry may leave out
            // its item, but an item it names must belong to an accepted chain.
            if (boost?.Multipliers is not { Count: > 0 } multipliers
                || multipliers.Exists(entry => entry == null || entry.Multiplier < 1 || !string.IsNullOrEmpty(entry.ItemId) && !_chainOfItem.ContainsKey(entry.ItemId)))
                return "powerBoost";
            var values = multipliers.ConvertAll(entry => entry.Multiplier);
            if (values.Distinct().Count() < values.Count)
                return Multipliers;
            // A boost that is off needs only distinct values of 1 or more. Powers of two and
            // rising order matter only when it is on, for only then does CheckOutputs take a
            // logarithm of the highest value.
            if (!boost.Enabled)
                return null;
            if (!values.Contains(1) || values.Exists(value => !BitOperations.IsPow2(value)))
                return "powerBoost.multipliers must include 1 and use powers of 2";
            return values[0] != 1 || !values.SequenceEqual(values.Order()) ? "powerBoost.multipliers must start at 1 and increase in order" : null;
        }

        private string? CheckOutputs()
        {
            // The number of steps up the chain that the highest multiplier asks for: 4 gives 2,
            // and 1 gives 0.
            var highest = config.PowerBoostConfig.Enabled ? BitOperations.Log2((uint)config.PowerBoostConfig.Multipliers!.Max(entry => entry.Multiplier)) : 0;
            foreach (var item in config.Items)
            {
                if (IsProducer(item))
                {
                    if (item.ProduceCapability!.Items is not { Count: > 0 } outputs || !outputs.TrueForAll(IsSound) || outputs.DistinctBy(output => output.ItemId).Count() < outputs.Count)
                        return "items.produceCapability.items";
                    // The boosted item must still lie within the chain. With a highest multiplier
                    // of 4 and a chain of 5, an output at place 2 reaches place 4 and passes,
                    // while one at place 3 would reach 5 and fails. IsSound has already made sure
                    // that the key exists.
                    if (outputs.Exists(output => _chainOfItem[output.ItemId!] is var chain && chain.IndexOf(output.ItemId!) + highest >= chain.Count))
                        return "powerBoost.multipliers: producer chain is too short";
                }

                // A missing list fails, because null is not true, but an empty one passes. Spawned
                // items need only exist; they need not belong to a chain.
                if (IsSpawner(item) && item.SpawnCapability!.Items?.TrueForAll(output => output?.ItemId is { } id && _items.ContainsKey(id)) != true)
                    return "items.spawnCapability.items";
            }

            return null;
        }

        private bool IsSound(ProduceItemData? output) => output is { NumItemsInCycle: > 0, ItemId: { } id } && IsCardItem(id);

        /// <summary>
        /// Only ids of accepted chains get past the second test, so the lookup in _items cannot
        /// miss. Producers and spawners are shut out both as producer outputs and as goals on a
        /// card.
        /// </summary>
        private bool IsCardItem(string? id) => id != null && _chainOfItem.ContainsKey(id) && !IsMaker(_items[id]);

        private string? CheckLevels()
        {
            if (config.Levels is not { Count: > 0 })
                return Levels;
            HashSet<string> levelIds = [];
            foreach (var level in config.Levels)
            {
                // The product is taken as long because it can overflow an int: 65536 times 65536
                // would wrap to 0 and match an empty list. A missing cell list fails too, since
                // null equals no number.
                if (string.IsNullOrWhiteSpace(level?.LevelId) || !levelIds.Add(level.LevelId) || level.Size <= 0 || level.Cells?.Count != (long)level.Size * level.Size)
                    return Levels;
                if (!HasRewards(level.RowColumnRewards) || !HasRewards(level.DiagonalRewards) || !HasRewards(level.BoardRewards))
                    return "levels.rewards";
                if (CheckCells(level.Cells) is { } fault)
                    return fault;
            }

            return null;
        }

        private string? CheckCells(List<BingoCellConfigData> cells)
        {
            // Both sets begin anew for each card, so cell ids must differ within a card but may
            // return on another.
            HashSet<string> cellIds = [];
            HashSet<int> indexes = [];
            foreach (var cell in cells)
            {
                // Distinct indexes from 1 to the number of cells fill each place exactly once, in
                // whatever order they are listed: with 4 cells, 3,1,4,2 passes, while a 0, a 5 or
                // a second 3 fails.
                if (string.IsNullOrWhiteSpace(cell?.CellId) || !cellIds.Add(cell.CellId) || cell.Index < 1 || cell.Index > cells.Count || !indexes.Add(cell.Index))
                    return Cells;
                if (!IsCardItem(cell.ItemId))
                    return "levels.cells.itemId";
                if (!HasRewards(cell.Rewards))
                    return "levels.cells.rewards";
            }

            return null;
        }
    }
}
