using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Economy.Rewards.Typed;

namespace Oravine.Game.Tests.Economy;

public sealed class ChestScreenTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    public ChestScreenTests() => _game.Run(2);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Queued_chests_of_every_type_open_one_after_the_other_with_their_own_gifts()
    {
        var (queue, types) = (_game.Get<ILobbyRewardAnimationService>().LobbyChestQueue, Enum.GetValues<ChestType>());
        foreach (var type in types)
            queue.AddToQueue(new(1, 1, type, [.. Enumerable.Repeat(new CoinReward(5), (int)type * 2)]), shouldCollectableAnimPlay: false);
        var claims = 0;
        var all = queue.GiveAllChests(() => claims++, autoPlayCollectedCurrencies: true);

        foreach (var type in types)
        {
            _game.RunUntil(() => _game.CanPress("CLAIM"));
            var shown = _game.Screens.GetScreen(ChestClaimScreen.Name)!.GetAllBelow<ClaimableObjectController>().Count();
            Assert.Equal((Math.Min((int)type * 2, 12), (int)type), (shown, claims));
            _game.Press("CLAIM");
            _game.RunUntil(() => claims > (int)type);
        }

        _game.Finish(all);
        Assert.Equal(types.Length + 1, claims);
        Assert.False(CollectibleAnimationManager.Instance.IsCollectibleWaiting());
    }

    [Fact]
    public void A_chest_without_a_colour_becomes_the_red_one()
    {
        _game.ExpectError("ConvertChestTypeToColorfulChestType not converted ChestGold");
        Assert.Equal(ChestType.CoinChestPurple, ChestUtil.ConvertColorfulChestTypeToChestType(ChestUtil.ConvertChestTypeToColorfulChestType(ChestType.CoinChestPurple)));
        Assert.Equal(ColorfulChestType.CoinChestRed, ChestUtil.ConvertChestTypeToColorfulChestType(ChestType.ChestGold));
    }

    [Fact]
    public void The_remote_gift_goes_on_when_it_is_closed()
    {
        var closings = 0;
        _game.Screens.OpenScreen(RemoteGiftPopUp.Name, new RemoteGiftPopUpArguments(() => closings++));
        _game.PressWhenReady("CONTINUE");
        _game.Run(1);
        Assert.Equal((1, false), (closings, _game.Screens.IsScreenActive(RemoteGiftPopUp.Name)));
    }
}
