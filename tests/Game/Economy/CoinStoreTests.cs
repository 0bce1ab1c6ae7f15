using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Economy;

/// <summary>A player who lacks coins is led to the store, wherever that happens.</summary>
public sealed class CoinStoreTests
{
    private const string Store = DynamicStorePopUp.Name;

    [Fact]
    public void It_opens_at_once_on_the_island_and_leads_back() =>
        Visit(new TestGame().WithIsland(), static game => game.GoToIsland(), SequenceKind.Vanity, "Island's store/Close");

    [Fact]
    public void It_opens_at_once_in_the_album_and_leads_back() =>
        Visit(new TestGame { Level = 18 }, static game => game.PressWhenReady("TAB_ALBUM"), SequenceKind.Album, "TAB_HOME");

    [Fact]
    public void It_opens_at_once_on_the_expeditions_map_and_leads_back() =>
        Visit(new TestGame().WithExpedition(), static game => game.EnterExpedition(), SequenceKind.Expedition, "Map");

    [Fact]
    public void It_opens_at_once_in_a_mini_game_and_leads_back()
    {
        var game = new TestGame { Level = 34, Date = new(2027, 2, 8, 12, 0, 0), HasMiniGames = true };
        game.Backend.Edit("calendar", calendar => calendar["events"]!["garden-dig-1"]!["data"]!["config"]!["generalSettings"]!["miniGameFtue"] = false);
        Visit(game, static game => game.PressWhenReady("Garden Dig icon"), SequenceKind.MiniGame, "Slab 0 0");
    }

    /// <param name="control">Something that is there to be pressed on the page.</param>
    private static void Visit(TestGame game, Action<TestGame> enter, SequenceKind page, string control)
    {
        using (game)
        {
            game.Start();
            enter(game);
            game.RunUntil(() => game.Get<IActionSequencerService>().ActiveSequenceKind == page && game.CanPress(control));
            game.Run(1);

            new OutOfCoinsStoreCommand(OpenStoreReason.PromotionsOutOfCoins).Execute();
            game.Run(1.5);
            Assert.Equal((true, false), (game.CanPress($"{Store}/Close"), game.CanPress(control)));

            game.Press($"{Store}/Close");
            game.Run(1.5);
            Assert.Equal((false, true, page), (game.IsVisible(Store), game.CanPress(control), game.Get<IActionSequencerService>().ActiveSequenceKind));
        }
    }
}
