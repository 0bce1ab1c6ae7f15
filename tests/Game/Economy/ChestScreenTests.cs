using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Chests;
using Oravine.Game.Economy.Rewards.Collectibles;
using Oravine.Game.Economy.Rewards.LobbyQueue;
using Oravine.Game.Interface.Screens.Bubbles;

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
            queue.AddToQueue(new(1, 1, type, [.. Enumerable.Repeat(new CoinReward(5), GiftsIn(type))]), shouldCollectableAnimPlay: false);
        var claims = 0;
        var all = queue.GiveAllChests(() => claims++, autoPlayCollectedCurrencies: true);

        foreach (var type in types)
        {
            _game.RunUntil(() => _game.CanPress("CLAIM"));
            var shown = _game.Screens.GetScreen(ChestClaimScreen.Name)!.GetAllBelow<ClaimableObjectController>().Count();
            Assert.Equal((Math.Min(GiftsIn(type), 12), (int)type), (shown, claims));
            _game.Press("CLAIM");
            _game.RunUntil(() => claims > (int)type);
        }

        _game.Finish(all);
        Assert.Equal(types.Length + 1, claims);
        Assert.False(CollectibleAnimationManager.Instance.IsCollectibleWaiting());

        // Overfull chests follow small ones.
        static int GiftsIn(ChestType type) => (int)type * 7 % 15;
    }

    [Fact]
    public void A_tap_shows_what_is_in_a_chest_and_a_second_tap_on_it_only_closes_the_bubble()
    {
        var openings = 0;
        using var listening = new Subscriptions().On(SignalBus.Get<TooltipOpenEventSignal>(), (_, _) => openings++);
        AddChest("Small", x: -200, gifts: 1);
        AddChest("Large", x: 200, gifts: 3);

        foreach (var (chest, expected) in new[] { ("Large", (1, true)), ("Large", (1, false)), ("Large", (2, true)), ("Small", (3, false)) })
        {
            _game.Press(chest);
            _game.Run(0.3);
            Assert.Equal(expected, (openings, _game.IsVisible("Chest bubble/Plus")));
        }

        void AddChest(string name, float x, int gifts)
        {
            var chest = new Button(name) { Size = new(120), Offset = new(x, 0) };
            var info = new BubbleChestDisplayerInfo(
                [.. Enumerable.Repeat(new GiftData(5, 0, GiftType.Coin), gifts)], new(0, 100), chest, new(0, 1), BubbleChestDisplayKind.ChestToolTip);
            chest.Clicked += () => SignalBus.Get<DisplayBubbleChestSignal>().Invoke(info, default);
            _game.Screens.Peek()!.Owner.Add(chest);
        }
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
