/*
 * Follows the collection of level packs from the player's progress to rewards, badge and the end
 * of the content. The tests set the progress directly or win levels, then read the content block
 * service and press Collect on the collection screen. Several close, kill or restart the game
 * between finishing a pack and looking at its reward, which shows what survives. The fixture does
 * not start the game, because some tests first change the level or the server's configuration.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Collection;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Tests.Home;

public sealed class CollectionTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 6 };

    private IContentBlockService Service => _game.Get<IContentBlockService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_list_follows_the_player_through_the_packs_to_the_end_and_back()
    {
        _game.Start();
        // A pack holds ten levels: 9 is nine into the first, 10 is zero into the next. From 120 on
        // the content is over and the rest counts into the rounds, so 125 gives 5. The last row
        // steps back to 25, which must lead to the third pack again.
        foreach (var (won, expected) in new[]
        {
            (9, "PACK_GARDEN Current 9"), (10, "PACK_ORCHARD Current 0"), (119, "PACK_NIGHT Current 9"), (120, "PACK_ROUNDS Pitwarden 0"),
            (125, "PACK_ROUNDS Pitwarden 5"), (25, "PACK_HARBOUR Current 5"),
        })
        {
            PlayerData.Progress = won;
            var block = Service.GetContentBlocksData()[Service.GetNextIndex()];
            Assert.Equal((expected, won >= 120), ($"{block.Id} {block.State} {block.Progress}", Service.IsEndOfContent));
            // Integer division gives one reward for each finished pack: 119 gives 11, while 120
            // and 125 both give 12.
            Assert.Equal(Math.Min(won / 10, 12), Service.GetUnclaimedCollectionRewardsCount());
        }
    }

    [Fact]
    public void A_finished_pack_is_announced_once_and_pays_once()
    {
        _game.Start();
        List<bool> badge = [];
        using var listening = new Subscriptions().On(SignalBus.Get<CollectionNotificationUpdateSignal>(), badge.Add);
        (PlayerData.Progress, PlayerData.Coin) = (12, 0);
        // Reading the blocks is what raises the badge; the second read finds nothing new and must
        // stay silent.
        Service.GetContentBlocksData();
        Service.GetContentBlocksData();
        Assert.Equal([true], badge);

        Open();
        // Opening the screen takes the badge away, even before the reward is collected.
        Assert.Equal([true, false], badge);
        _game.Press("Collect");
        // Killed straight after the claim, the game offers Collect again at the next start. The
        // balance of 50 below shows that the two presses paid once.
        _game.Kill();
        _game.Start();
        Open();
        _game.Press("Collect");
        _game.Run(3);
        Assert.Equal((50, 0), (PlayerData.CoinExcludingQueue, Service.GetUnclaimedCollectionRewardsCount()));

        _game.Restart();
        Open();
        Assert.False(_game.IsVisible("Collect"));

        void Open()
        {
            _game.Screens.OpenScreen(CollectionScreen.Name);
            _game.Run(1);
        }
    }

    [Fact]
    public void A_pack_that_was_finished_just_before_the_game_was_closed_is_announced_at_the_next_start()
    {
        _game.Level = 10;
        _game.Start();
        _game.WinLevel();
        _game.GoHome();
        // Leaves the second pack one level short. With the notification cleared as well, the badge
        // after the restart can only come from the win that reaches 20.
        PlayerData.Progress = 19;
        _game.Get<ContentBlocksDataModel>().SetNotificationStatus(false);
        _game.Run(1);
        _game.WinLevel();
        _game.Restart();
        Assert.Equal((2, true), (Service.GetUnclaimedCollectionRewardsCount(), Service.GetCollectionRewardIndicatorStatus()));
    }

    /// <summary>
    /// Level 10 is the last of the first pack, so one win finishes it. The reward must not depend
    /// on an orderly shutdown, hence both ways of ending the game.
    /// </summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_first_pack_has_its_reward_if_the_game_is_closed_on_the_win_screen(bool isKilled)
    {
        _game.Level = 10;
        _game.Start();
        _game.WinLevel();
        if (isKilled)
            _game.Kill();
        else
            _game.Close();
        _game.Start();
        Assert.Equal((1, true), (Service.GetUnclaimedCollectionRewardsCount(), Service.GetCollectionRewardIndicatorStatus()));
    }

    [Fact]
    public void A_pack_that_is_finished_offline_has_its_reward_too()
    {
        _game.Level = 10;
        // The first session is online and closed properly; the offline start that follows has only
        // what was stored on the device.
        _game.Start().Run(2);
        _game.Close();
        _game.Network.IsConnected = false;
        _game.Start();
        _game.WinLevel();
        _game.GoHome();
        Assert.Equal((1, true), (Service.GetUnclaimedCollectionRewardsCount(), Service.GetCollectionRewardIndicatorStatus()));
    }

    [Fact]
    public void A_pack_appears_when_the_servers_clock_has_passed_its_release()
    {
        var release = new DateTimeOffset(_game.Date.AddHours(1)).ToUnixTimeMilliseconds();
        // Holding back the third pack, at index 2, for an hour limits play to 20 levels, so a
        // player at level 21 stands at the end of the content.
        _game.Backend.Edit("game-config", config => config["contentPacks"]![2]!["releaseTime"] = release);
        _game.Level = 21;
        _game.Start();
        var packs = _game.Get<IContentPacksDataController>();
        Assert.Equal((20, 20, true), (packs.MaxContentPackLevel, packs.MaxLevelInVersion, Service.IsEligibleToEnterEGT));
        Assert.Equal(
            [ContentBlockState.Pitwarden, ContentBlockState.ComingSoon, ContentBlockState.Locked],
            Service.GetContentBlocksData().Take(3).Select(block => block.State));

        Service.EnterEGT();
        // Has no effect while no further pack is released, so the player stays in.
        Service.TryQuitEGT();
        Assert.True(Service.IsAlreadyEnteredEGT);
        _game.Run(0.5);
        Assert.True(_game.IsVisible("Crown"));

        // Moving the clock past the release is not enough, and the maximum stays at 20. Only after
        // Skip has let 61 minutes go by does the pack count as released, and then quitting works
        // and the round falls back to -1.
        _game.Clock.UtcNow += TimeSpan.FromHours(2);
        Assert.Equal(20, packs.MaxContentPackLevel);
        _game.Skip(TimeSpan.FromMinutes(61));
        Service.TryQuitEGT();
        Assert.Equal((120, -1), (packs.MaxContentPackLevel, PlayerData.Round));
        Assert.Equal("PACK_HARBOUR", Service.GetContentBlocksData()[Service.GetNextIndex()].Id);
    }

    [Fact]
    public void Play_goes_on_past_the_last_level()
    {
        // One past the twelve packs of ten, so the win raises the progress from 120 to 121 with no
        // pack left to fill.
        _game.Level = 121;
        _game.Start();
        _game.WinLevel();
        _game.GoHome();
        Assert.Equal((121, true), (PlayerData.Progress, Service.IsEndOfContent));
    }

    [Fact]
    public void Rows_fill_from_the_oldest_block()
    {
        // Pairs are formed from the end of the data: 4 and 3, then 2 and 1, which leaves 0 in the
        // top row beside an empty place.
        var rows = ContentBlockList.DataToRowData([.. Enumerable.Range(0, 5).Select(i => new ContentBlockViewData { Id = $"{i}" })], itemsPerRow: 2);
        Assert.Equal(["0-", "21", "43"], rows.Select(row => string.Concat(row.BlocksData.Select(block => block?.Id ?? "-"))));
    }
}
