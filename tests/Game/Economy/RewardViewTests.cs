using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Legacy;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Economy.Rewards.Views;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Economy.Rewards.Views.Tooltips;
using Oravine.Game.Interface.Widgets.Tooltips;
using ChestType = Oravine.Game.Economy.Rewards.Legacy.ChestType;

namespace Oravine.Game.Tests.Economy;

public sealed class RewardViewTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 12 };

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_holder_writes_each_amount_in_its_unit_and_keeps_nothing_of_a_former_bundle()
    {
        var holder = Show(RewardHolders.Row());
        holder.SetGifts([new(12500, 0, GiftType.Coin), new(90, 1, GiftType.LimitedBooster), new(5400, 0, GiftType.LimitlessLife)]);
        Assert.Equal(["12,500", "1h 30m", "1h 30m"], Amounts(holder));

        holder.SetRewards(new([new GenericRewardConfigData(RewardTypes.Basic, null, 0, (int)GiftType.Booster, 0, 1, 3)]));
        Assert.Equal(["1-3"], Amounts(holder));
        Assert.Single(holder.GetAllBelow<RewardView>(inactive: true));
        Assert.Equal(3, holder.Owner.Children.Count);
    }

    [Fact]
    public void Coins_are_written_like_all_other_amounts()
    {
        var holder = Show(RewardHolders.Row());
        Localisation.Language = "de";
        holder.SetGifts([new(12500, 0, GiftType.Coin)]);
        Assert.Equal([Localisation.Number(12500)], Amounts(holder));
    }

    [Fact]
    public void What_cannot_be_shown_is_logged()
    {
        var holder = Show(RewardHolders.Row());
        _game.ExpectError("amount, min and max can't equal to 0");
        _game.ExpectError("Failed to create item view");
        _game.ExpectError("The asset of generic reward with the name of nothing was not found.");

        holder.SetRewards(new([GenericRewardConfigData.CreateBasic(0), new GenericRewardPackData("nothing", 1)]));

        Assert.Empty(Amounts(holder));
        Assert.True(_game.IsVisible("Loader"));
    }

    [Fact]
    public void A_tap_on_a_chest_lists_its_contents_and_a_chest_in_there_leaves_that_list_open()
    {
        var holder = Show(RewardHolders.Row());
        var inner = new LegacyChestRewardData([new(RewardTypes.Basic, 0, (int)GiftType.Coin, 7)], ChestType.Red);
        var chest = new GenericRewardChestData(RewardTypes.Chest, "chest_blue", [GenericRewardConfigData.CreateBasic(250), inner]);
        List<ShowTooltipSignalPayload> requests = [];
        SignalBus.Get<ShowTooltipSignal>().Subscribe(requests.Add);
        _game.Finish(holder.SetRewardsAsync(new([chest])));

        _game.PressWhenReady("Show contents");
        _game.Run(0.5);
        var tooltip = Stage.Find<RewardsTooltip>()!;
        Assert.Equal(["250"], Amounts(tooltip));
        tooltip.GetBelow<RewardChestView>()!.ShowTooltip();

        Assert.Equal([(true, "chest_blue"), (false, "Red")], requests.Select(request => (request.ShouldCloseOthers, request.TooltipAnalyticData.RewardChest)));
    }

    [Fact]
    public void Of_two_looks_that_load_at_once_only_the_later_is_shown()
    {
        _game.Start();
        var container = Show(_game.Get<RewardsPoolController>().GetGenericRewardView()!);

        _game.Finish(Task.WhenAll(
            container.Initialize(new GenericRewardPackData("pack_blue", 1), default, new()),
            container.Initialize(new GenericRewardPackData("pack_green", 2), default, new())));

        Assert.Equal(["x2"], Amounts(container));
    }

    [Fact]
    public void Collectables_fly_for_a_while_and_go_when_they_are_cancelled()
    {
        var view = Show(RewardHolders.Collectables());
        var rewards = new GenericRewardsData([GenericRewardConfigData.CreateBasic(40), new GenericRewardPackData("pack_blue", 1)]);
        var flight = view.PlayCollectAnimation(new(100, 200, 0), rewards);
        _game.Run(0.7);
        Assert.False(flight.IsCompleted);
        Assert.Equal(["40", "x1"], Amounts(view).Order());
        _game.Finish(flight, limit: 1);

        using var cancel = new CancellationTokenSource();
        flight = view.PlayCollectAnimation(default, rewards, cancel.Token);
        _game.Run(0.5);
        cancel.Cancel();

        Assert.Empty(Amounts(view));
        Assert.True(flight.IsCanceled);
    }

    [Fact]
    public void The_backend_names_the_looks_and_they_are_remembered_for_a_start_without_it()
    {
        _game.Backend.Edit("reward-assets", looks => looks["acorn"] = new System.Text.Json.Nodes.JsonObject
        {
            ["ChestAsset"] = "acorn.bundle", ["ApplyRewardMultiplier"] = true,
        });
        _game.AllowErrors("acorn");
        _game.Start().Close();
        _game.LoseConnection();
        _game.Start();

        var assets = _game.Get<IGenericRewardAssetsService>();
        _game.RunUntil(() => assets.GetAsset("acorn", "reward") is RemoteAsset);
        Assert.True(assets.GetDynamicCurrencyMultiplierSetting("acorn"));
        Assert.Null(assets.GetAsset("apple", "reward"));
    }

    [Theory]
    [InlineData(GiftType.Coin, 12500, "12,500", "x12,500", "x25,000")]
    [InlineData(GiftType.LimitlessLife, 3725, "1h2m5s", "62:05", "x124:10")]
    [InlineData(GiftType.LimitedBooster, 90, "1h 30m", "1h 30m", "3h")]
    [InlineData(GiftType.GiftBox, 0, "x0", "", "x2")]
    public void Each_viewer_has_its_wording(GiftType type, int amount, params string[] expected)
    {
        _game.Start();
        var gift = new GiftData(amount, 0, type);
        var ofKind = PrefabContainerManager.GetGiftDataViewerPrefabByGiftDataKey(gift.GetGiftDataKey())();
        var (simple, doubled) = (new SimpleGiftDataViewer(), new MultipliedGiftDataViewer());

        ofKind.Initialize(gift);
        simple.Initialize(gift);
        doubled.Initialize(gift);
        doubled.SetGiftMultiplier(2);

        Assert.Equal(expected, new[] { ofKind.CountText, simple.CountText, doubled.CountText }.Select(label => label.Active ? label.Text.ToString() : ""));
    }

    [Fact]
    public void A_multiplier_counts_for_the_coins_of_the_level_alone()
    {
        _game.Start();
        var coins = new WinScreenCurrencyContainer("icons/coin", "Coins");
        Stage.Scenes.Active.Add(coins);

        coins.Activate(40);
        coins.AddCoins(10);
        coins.MultiplyCoinAmount(3);
        _game.Run(1);
        Assert.Equal(130, coins.CoinAmount);

        coins.AddCoinsSequentially(25, 10, 0.5f, Ease.Linear);
        _game.Run(1);
        Assert.Equal(155, coins.CoinAmount);
    }

    private T Show<T>(T view) where T : Component
    {
        if (!_game.IsRunning)
            _game.Start();
        _game.Screens.CloseAllScreensNow();
        _game.Services.InjectTree(view.Owner);
        Stage.Scenes.Active.Add(new Slot("Page") { Inset = default, Content = [new Canvas(), view.Owner] });
        return view;
    }

    private List<string> Amounts(Component view)
    {
        _game.Run(0.05);
        return [.. view.GetAllBelow<Label>().Select(label => label.Shown)];
    }
}
