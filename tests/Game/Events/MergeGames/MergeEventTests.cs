/*
 * Takes shipped merge events through calendar, download, lobby icon and pop-up. Open edits the
 * backend's calendar and puts BarePopup in place of the event's pop-up; it has to run before the
 * game starts. The pop-up leaves itself in the static Current, where the tests pick up its data
 * and the hints it was sent. One test covers assets, energy, guidance and reports, the other the
 * offer of energy for coins.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View;
using Oravine.Game.Events.Merge.View.Items;
using Oravine.Game.Events.Merge.View.Looks;
using Oravine.Game.Events.MergeGames;
using Oravine.Game.Events.MergeGames.Data;
using Oravine.Game.Events.MergeGames.Guidance;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Interface.Screens.Popups;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.MergeGames;

/// <summary>The shipped events go their way through calendar, download and lobby. A bare pop-up asks for what a real one needs.</summary>
public sealed class MergeEventTests
{
    private const string Icon = "Mini-game icon";

    [Fact]
    public void A_listed_event_has_its_views_ready_takes_energy_from_wins_and_guides_on_a_calm_board()
    {
        using var game = new TestGame { Level = 40, HasMiniGames = true, Date = new(2027, 1, 21, 9, 0, 0) };
        Open(game, "workshop");
        game.Start();
        game.RunUntil(() => game.CanPress(Icon));
        game.WinLevel();
        game.GoHome();
        game.PressWhenReady(Icon);
        game.RunUntil(() => BarePopup.Current != null);
        var popup = BarePopup.Current!;

        // Ten to begin with, and six of a hard level.
        Assert.Equal(16, popup.Data.CurrencyController.CurrencyAmount);
        Assert.Equal("merge-workshop-20270121_1", popup.Data.EventId);

        // The pool hands out the shipped views, though BarePopup draws none of them. The board is
        // given back below.
        var board = popup.Data.Pool.Get<MergeGameBoardView>(MergeChainLiveOpConst.BundleKeys.Board)!;
        Assert.Equal((11, 7), (board.NumberOfRows, board.NumberOfColumns));
        Assert.NotNull(popup.Data.Pool.Get<MergeGameItemView>("toys-10"));
        Assert.NotNull(popup.Data.Pool.Get<MergeChainOrderView>(MergeChainLiveOpConst.BundleKeys.OrderView));
        Assert.True(popup.Data.PreloadedAssetsProvider.TryGetLowResolutionSprite("coins-1", out _));
        popup.Data.Pool.Release(board);

        // Nobody acts for a while.
        game.Run(3);
        // The last entry is the hint in force, and null means that it was taken down. A click on
        // the producer clears it; after another pause a merge is hinted at, and the energy is 16 -
        // 1 = 15.
        Assert.Equal(MergeChainHintKind.MainProducer, popup.Hints[^1]?.Kind);
        SignalBus.Get<MergeGameEngineSignals.Click>().Invoke(popup.Data.EventId, new(MergeChainGameUtils.GetMainProducerPosition(popup.Data.Config), default));
        game.Step();
        Assert.Null(popup.Hints[^1]);
        game.Run(3);
        Assert.Equal((MergeChainHintKind.Merge, 15), (popup.Hints[^1]!.Kind, popup.Data.CurrencyController.CurrencyAmount));

        // The reports are sent first, so that the backend has them when Events is read.
        game.SendReports();
        Assert.Contains(game.Events("new_item_created"), sent => (string?)sent["item_name"] == "toys-1" && (int?)sent["current_milestone"] == 1);
    }

    [Fact]
    public void A_player_who_runs_out_of_energy_is_offered_some_for_coins()
    {
        using var game = new TestGame { Level = 40, HasMiniGames = true, HasPromotions = true, Date = new(2027, 1, 7, 9, 0, 0) };
        Open(game, "orchard");
        // The calendar keeps this promotion alone. It is cloned because a JsonNode that still has
        // a parent can't be put under another.
        game.Backend.Edit("calendar", calendar => calendar["promotions"] = new JsonObject { ["merge-energy"] = calendar["promotions"]!["merge-energy"]!.DeepClone() });
        game.Start();
        game.PressWhenReady(Icon);
        game.RunUntil(() => BarePopup.Current != null);
        game.Run(1);
        var data = BarePopup.Current!.Data;
        Player.Coin = 1000;
        // Calls what the engine would report, without using up the energy. The 10 to begin with
        // are still there, so the flask's 60 make 70, for 300 of the 1000 coins.
        data.OnOutOfEnergy();
        game.TakeOffer("flask");
        Assert.Equal((700, 70), (Player.Coin, data.CurrencyController.CurrencyAmount));
    }

    /// <summary>Offers a shipped event, with a pop-up that only listens.</summary>
    private static void Open(TestGame game, string name)
    {
        // The static outlives a test. Without the reset, waiting for Current would end at once
        // with the pop-up of an earlier game.
        BarePopup.Current = null;
        Templates.Register("Tests/Merge", () => new Slot("Merge") { Inset = default, Content = [new BarePopup()] });
        var theme = HittingGame.Theme(game, ("popup.look", """{ "template": "Tests/Merge" }"""));
        game.Backend.Edit("calendar", calendar =>
        {
            // Lets a player of level 40 in and turns the first-time lessons off. Pop-up and icon
            // alone are pointed at the test theme; the other assets stay as shipped and are really
            // downloaded.
            var entry = calendar["events"]![$"merge-{name}"]!;
            entry["fromLevel"] = 38;
            entry["data"]!["config"]!["generalSettings"]!["miniGameFtue"] = false;
            foreach (var asset in entry["data"]!["theme"]!["clientAssets"]!.AsArray().Where(asset => (string?)asset!["name"] is "popup" or "icon"))
                asset!["url"] = theme;
        });
    }

    /// <summary>
    /// Does what the guidance needs of a main pop-up and records what it is told. It reports itself
    /// ready and without a tutorial, so that hints aren't held back.
    /// </summary>
    private sealed class BarePopup : PopupViewBase, IPopupDataInitializable<MiniGamePopupViewData>, IMergeChainMainPopupView
    {
        public event Action? GuidanceReadinessChanged;

        public static BarePopup? Current { get; set; }

        public MergeChainGameViewData Data { get; private set; } = null!;

        public List<MergeChainHint?> Hints { get; } = [];

        public MergeGameVisualsConfig VisualsConfig { get; } = MergeBoardLook.Visuals();

        public bool IsPresentationReady => true;

        public bool ShouldShowTutorial => false;

        /// <summary>
        /// Current and Data are set first, because the calls after them may already come back to
        /// this view. The engine's own hints are switched off, the engine is started and the board
        /// is announced as open; the readiness event comes last, when there is something to guide
        /// on.
        /// </summary>
        public void Initialize(MiniGamePopupViewData data)
        {
            (Current, Data) = (this, (MergeChainGameViewData)data.BaseViewData);
            Data.OnGuidanceViewChanged?.Invoke(this);
            Data.MergeGameEngineController.EngineConfig.IsHintEnabled = false;
            Data.MergeGameEngineController.SetEngineActive(true);
            SignalBus.Get<MergeBoardOpenedSignal>().Invoke(data.Id);
            GuidanceReadinessChanged?.Invoke();
        }

        /// <summary>
        /// A null is kept too, since it shows that a hint was taken down.
        /// </summary>
        public void ShowHint(MergeChainHint? hint) => Hints.Add(hint);
    }
}
