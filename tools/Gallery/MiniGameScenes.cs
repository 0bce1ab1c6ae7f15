using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Milestones;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Icons;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Tools.Gallery;

/// <summary>What all mini-games share: the badge, the list of stages, and the milestone bar in its forms.</summary>
internal static class MiniGameScenes
{
    [PlayedScene("mini-games/icon")]
    private static void Icons(TestGame game)
    {
        var row = new Row(70);
        foreach (var (index, mark) in new[] { "none", "finish", "claims", "arrival" }.Index())
        {
            MiniGameIconParts parts = null!;
            var tile = MiniGameIcon.Make("icons/star", made => new()
            {
                StageText = (parts = made).Stage, AccumulationText = made.Accumulated, AccumulationItemClaimScenario = made.Arrival,
            });
            row.Add(tile);
            (parts.Finish.Active, parts.Claims.Active) = (mark == "finish", mark == "claims");
            var data = new MiniGameIconViewData { Id = mark, StageIndex = index, TimeLeft = new() { Value = TimeSpan.FromHours(40 - index * 13) } };
            foreach (var part in tile.GetAllBelow<IIconViewComponent>(inactive: true))
                part.Initialize(data);
        }

        Show(game, row);
        SignalBus.Get<MiniGameCurrencyCollectionSignal>().Invoke("arrival", new(12));
        game.Run(0.5);
    }

    [PlayedScene("mini-games/stages")]
    private static void Stages(TestGame game)
    {
        new HittingGame().Prepare(game, entry => HittingGame.Settings(entry)["initialCurrency"] = 9);
        game.Start();
        game.PressWhenReady(HittingGame.Icon);
        game.RunUntil(() => game.CanPress("Hit"));
        for (var hits = 0; hits < 3; hits++)
        {
            game.Press("Hit");
            game.Run(1);
        }

        game.Press("Claim stage");
        game.Run(0.5);
    }

    [PlayedScene("mini-games/milestones")]
    private static void Milestones(TestGame game)
    {
        var chest = new GenericRewardChestData(RewardTypes.Chest, "chest_blue", [Coins(200)]) { Amount = 1 };
        (string Id, MilestoneProgressBarView Bar, bool IsEven, IGenericRewardData Last)[] bars =
        [
            ("single", MilestoneBars.Single("icons/star"), false, Coins(100)),
            ("even", MilestoneBars.Single("icons/star"), true, chest),
            ("chain", MilestoneBars.Chain("icons/star", 3), false, chest),
            ("auto", MilestoneBars.Chain("icons/star", 3), false, Coins(100)),
        ];
        Show(game, new Column(110) { Content = [.. bars.Select(bar => (SceneItem)bar.Bar.Owner)] });
        foreach (var (id, bar, isEven, last) in bars)
        {
            bar.Initialize(new()
            {
                ProgressBarEventData = new(id, null, null), Progress = new() { Value = 45 }, EvenSpacing = isEven, AutoClaim = id == "auto",
                MilestoneGoals = [new(0, 10, new([Coins(10)])), new(1, 40, new([Coins(30)])), new(2, 100, new([last]))],
            });
            bar.GetMilestonesHolderView()[0].ExecuteAlreadyClaimedScenario();
            bar.GetMilestonesHolderView()[1].ExecuteReachedTargetScenario();
        }

        bars[^1].Bar.ClaimMilestone(1, isAutoClaim: true).Forget();
        game.Run(0.5);
    }

    private static GenericRewardData Coins(int amount) => new(RewardTypes.Basic, 0, (int)GiftType.Coin, amount);

    private static void Show(TestGame game, Element shown)
    {
        game.Start().Screens.CloseAllScreensNow();
        var page = new Slot("Page") { Inset = default, Content = [new Valley(), new Dim(), shown] };
        game.Services.InjectTree(page);
        Stage.Add(page);
        game.Step();
    }
}
