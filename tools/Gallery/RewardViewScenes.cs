using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.DailyLogin;
using Oravine.Game.Economy.Rewards.Greetings;
using Oravine.Game.Economy.Rewards.Legacy;
using Oravine.Game.Economy.Rewards.Viewers;
using Oravine.Game.Economy.Rewards.Views.Holders;
using ChestType = Oravine.Game.Economy.Rewards.Legacy.ChestType;

namespace Oravine.Tools.Gallery;

/// <summary>Every kind of reward in the views that show it, and the gifts that greet a player.</summary>
internal static class RewardViewScenes
{
    private static readonly GiftData[] Gifts =
    [
        new(12500, 0, GiftType.Coin), new(3, 0, GiftType.Life), new(5400, 0, GiftType.LimitlessLife), new(1800, 0, GiftType.MultiplierBy2),
        new(2, 0, GiftType.Booster), new(90, 1, GiftType.LimitedBooster), new(1, 2, GiftType.Booster), new(1, 3, GiftType.Booster),
        new(3, 1, GiftType.NewPrebooster), new(30, 2, GiftType.NewLimitedPrebooster), new(2, 0, GiftType.Ticket), new(1, 0, GiftType.GiftBox),
    ];

    private static List<IGenericRewardData> Items(int count) => [.. RewardsUtil.CreateGenericRewardsListFromGiftsList(Gifts.Take(count))];

    [PlayedScene("rewards/holders")]
    private static void Holders(TestGame game)
    {
        var (grid, small) = (RewardHolders.In(new Grid(new(200), new(24)) { Columns = 4 }, 200), RewardHolders.Row(110, 12));
        Show(game, grid.Element, small.Element);
        grid.SetRewards(new(
        [
            .. Items(Gifts.Length), new GenericRewardConfigData(RewardTypes.Dynamic, "token", 0, 0, 0, 10, 20), new GenericRewardCardData("ducks"),
            new GenericRewardChestData(RewardTypes.Chest, "chest_blue", Items(5)), new GenericRewardPackData("pack_green", 2),
            new LegacyChestRewardData([], ChestType.Red),
        ]));
        small.SetRewards(new(Items(7)));
    }

    [PlayedScene("rewards/chest-tooltip")]
    private static void ChestTooltip(TestGame game) => OpenTooltip(game, new GenericRewardChestData(RewardTypes.Chest, "chest_violet", Items(6)));

    [PlayedScene("rewards/pack-tooltip")]
    private static void PackTooltip(TestGame game) => OpenTooltip(game, new GenericRewardPackData("pack_blue", 1));

    [PlayedScene("rewards/fly-out")]
    private static void Flyout(TestGame game)
    {
        var flyout = RewardHolders.Flyout(200);
        Show(game, flyout.Element);
        game.Finish(flyout.Initialize(new(Items(3))));
        ClaimSoon().Forget();

        // The picture is taken after two seconds.
        async Task ClaimSoon()
        {
            await Wait.Seconds(1.5);
            await flyout.PlayClaimAnimation(shouldComplete: false);
        }
    }

    [PlayedScene("rewards/gift-viewers")]
    private static void Viewers(TestGame game)
    {
        var grid = new Grid(new(GiftDataViewer.NativeSize), new(48, 36)) { Columns = 4 };
        Show(game, grid);
        foreach (var gift in Gifts)
        {
            var (ofKind, simple) = (PrefabContainerManager.GetGiftDataViewerPrefabByGiftDataKey(gift.GetGiftDataKey())(), new SimpleGiftDataViewer());
            ofKind.Initialize(gift);
            simple.Initialize(gift);
            grid.Add(ofKind);
            grid.Add(simple);
        }
    }

    [PlayedScene("rewards/daily")]
    private static void DailyReward(TestGame game)
    {
        game.HasDailyReward = true;
        game.Start().WaitForScreen(DailyRewardPopUp.Name);
    }

    [PlayedScene("rewards/welcome-link")]
    private static void WelcomeLink(TestGame game)
    {
        game.Link = "oravine://welcome?gift=valley";
        game.Start().WaitForScreen(WelcomeBackScreen.Name);
    }

    [PlayedScene("rewards/login-1")]
    private static void Login1(TestGame game) => Login(game, 1);

    [PlayedScene("rewards/login-2")]
    private static void Login2(TestGame game) => Login(game, 2);

    [PlayedScene("rewards/login-3")]
    private static void Login3(TestGame game) => Login(game, 3);

    [PlayedScene("rewards/login-4")]
    private static void Login4(TestGame game) => Login(game, 4);

    [PlayedScene("rewards/login-5")]
    private static void Login5(TestGame game) => Login(game, 5);

    [PlayedScene("rewards/login-6")]
    private static void Login6(TestGame game) => Login(game, 6);

    [PlayedScene("rewards/login-7")]
    private static void Login7(TestGame game) => Login(game, 7);

    private static void Login(TestGame game, int day)
    {
        game.Start().Screens.OpenScreen(DailyLoginPopUp.Name, new DailyLoginScreenArguments(day));
        game.Run(1.2);
    }

    private static void OpenTooltip(TestGame game, IGenericRewardData reward)
    {
        var holder = RewardHolders.Single(260);
        Show(game, holder.Element);
        game.Finish(holder.SetRewardsAsync(new([reward])));
        game.PressWhenReady("Show contents");
    }

    private static void Show(TestGame game, params Element[] parts)
    {
        game.Start().Screens.CloseAllScreensNow();
        var column = new Column(70) { Content = [.. parts.Select(part => (SceneItem)part)] };
        var page = new Slot("Rewards") { Inset = default, Content = [new Canvas(), new Valley(), new Panel("Rewards") { Size = new(965, 1560), Content = [column] }] };
        game.Services.InjectTree(page);
        Stage.Scenes.Active.Add(page);
    }
}
