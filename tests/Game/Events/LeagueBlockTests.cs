/*
 * Tests the league's rules on blocks, gems and the takeover of old data on plain models. The class
 * itself plays the player's progress, the expiry time and the joined state, so a test moves the
 * player by setting _progress. Give fills the two stored models, and the service built over them
 * is then asked for blocks or gems.
 */
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Events.League;
using Oravine.Game.Events.League.Commands;

namespace Oravine.Game.Tests.Events;

/// <summary>The league's blocks and gems, without a game around them.</summary>
public sealed class LeagueBlockTests : IPlayerProgress, IQiroMasterExpireTime, IQiroMasterJoinedStateChecker
{
    private readonly Stored<QiroMasterPlayersBlocksModel> _blocks = new() { Model = { qiroMasterJoinState = QiroMasterJoinState.NotJoined } };
    private readonly Stored<QiroMasterConfigDataModel> _config = new();
    private int _progress;

    public long SecondsLeft { get; set; }

    private QiroMasterRepository Repository => new(_blocks, _config);

    /// <summary>
    /// Built anew at each use, like the repository, so whatever carries over from one call to the
    /// next must be in the stored models.
    /// </summary>
    private QiroMasterService League => new(Repository, this, this, this, null!, null!, new());

    int IPlayerProgress.GetProgress() => _progress;

    int IPlayerProgress.GetRound() => -1;

    QiroMasterJoinState IQiroMasterJoinedStateChecker.GetState() => _blocks.Model.qiroMasterJoinState;

    /// <summary>
    /// Blocks are named a, b, c by their place. Given 10 10 of the sequence 10 10 15, c follows;
    /// given 20 or 7 where the sequence begins with 10, b is not added. The last journey closes the
    /// list unless it is already in it.
    /// </summary>
    [Theory]
    [InlineData("10 10", "10 10 15", null, "a b c")]
    [InlineData("10 10", "10 10 15", "L", "a b c L")]
    [InlineData("20", "10 5", "L", "a L")]
    [InlineData("20", "10 5", "a", "a")]
    [InlineData("7", "10 5", "L", "a L")]
    [InlineData("", "10 5", "L", "L")]
    public void Those_given_come_first_then_the_rest_of_the_sequence_and_the_last_journey(string given, string initial, string? last, string expected)
    {
        Give(given, initial);
        _blocks.Model.lastJourney = last == null ? null : new() { uniqueId = last };
        Assert.Equal(expected, string.Join(' ', League.GetAllBlocks().Select(block => block.uniqueId)));

        // Once joined, neither the sequence nor the last journey is added any more.
        _blocks.Model.qiroMasterJoinState = QiroMasterJoinState.Joined;
        Assert.Equal(_blocks.Model.previousAndCurrentBlocks, League.GetAllBlocks());
    }

    [Fact]
    public void The_next_block_comes_when_the_last_one_is_won_and_its_gem_begins()
    {
        Give("10", "10 15");
        _progress = 9;
        Assert.False(League.TryAddNewBlockToPreviousAndCurrentBlocks());
        Assert.True(League.ShouldGiveGemReward(out var reward) && reward.ShouldShow());
        // Block a has 10 levels: at 9 it is still open, at 10 it is won and b comes. The second
        // call adds nothing, because b has only begun.
        _progress = 10;
        Assert.True(League.TryAddNewBlockToPreviousAndCurrentBlocks());
        Assert.False(League.TryAddNewBlockToPreviousAndCurrentBlocks());
        Assert.False(League.ShouldGiveGemReward(out _));
        // Spans follow each other: a takes levels 1-10, b the next 15 as 11-25, and the league's
        // own gem the 100 after that. Progress counts within the block, so 10 levels are 0 of b's
        // 15.
        Assert.Equal(["Completed 1-10 10/10", "Current 11-25 0/15", "QiroMasters 26-125 0/0"], Gems());
    }

    [Fact]
    public void Levels_that_count_with_a_block_make_its_gem_a_long_one()
    {
        // The offset of 40 counts with the block once it is reached: at 50 the gem runs over 1-100
        // with 50 of 100. At 39 the block is still ahead and shows only its own 60 levels, 41-100.
        _blocks.Model.previousAndCurrentBlocks = [new() { uniqueId = "a", levelOffset = 40, levelCount = 60 }];
        _progress = 50;
        Assert.Equal("Current 1-100 50/100", Gems()[0]);
        _progress = 39;
        Assert.Equal("Next 41-100 0/60", Gems()[0]);
    }

    /// <summary>
    /// Three old blocks of 30 levels: at 30 the first is won and the second is the player's, so two
    /// are taken; 95 lies past all 90 levels, so all three are. The last journey is z both times.
    /// </summary>
    [Theory]
    [InlineData(30, 2, QiroMasterJoinState.NotJoined)]
    [InlineData(95, 3, QiroMasterJoinState.NotDetermined)]
    public void Blocks_of_an_older_build_are_taken_over_up_to_the_players(int progress, int taken, QiroMasterJoinState state)
    {
        _blocks.Model.playerQiroBlocks = [.. "xyz".Select(id => new QiroBlock { uniqueId = $"{id}", levelCount = 30 })];
        _progress = progress;
        new TryConvertOldQiroMasterDataCommand(Repository, this, isJoinedToQiroMaster: false).Execute();
        Assert.Equal((taken, "z", state), (_blocks.Model.previousAndCurrentBlocks.Count, _blocks.Model.lastJourneyId, _blocks.Model.qiroMasterJoinState));
        // Running the command again must be harmless, and after it the old list is gone.
        new TryConvertOldQiroMasterDataCommand(Repository, this, isJoinedToQiroMaster: false).Execute();
        Assert.Null(_blocks.Model.playerQiroBlocks);
    }

    private List<string> Gems() =>
        [.. League.GetAllCollectableProgressData().Select(gem => $"{gem.Type} {gem.startLevel}-{gem.endLevel} {gem.currentProgress}/{gem.totalProgress}")];

    private void Give(string given, string initial)
    {
        // Both lists name their blocks by place, so the first given block has the same id as the
        // first of the sequence, even if its length differs.
        _config.Model.qiroBlocks = Blocks(initial).ToDictionary(block => block.uniqueId!);
        _config.Model.initialQiroBlockIds = [.. _config.Model.qiroBlocks.Keys];
        _blocks.Model.previousAndCurrentBlocks = Blocks(given);

        static List<QiroBlock> Blocks(string spans) =>
            [.. spans.Split(' ', StringSplitOptions.RemoveEmptyEntries).Select((span, i) => new QiroBlock { uniqueId = $"{(char)('a' + i)}", levelCount = int.Parse(span), collectableId = i + 1 })];
    }

    /// <summary>
    /// Keeps the model in memory and hands out the same object each time, so what a test changes in
    /// it is seen without a save.
    /// </summary>
    private sealed class Stored<T> : ISaveLoadData<T> where T : new()
    {
        public T Model { get; private set; } = new();

        public T Load() => Model;

        public void Save(T model) => Model = model;
    }
}
