/*
 * Lays out the expedition's tooltips side by side on one sheet, and shows single steps of its
 * lessons. The sheet runs on a chapter of its own, in which one obstacle leads to an interaction
 * of each kind; the data for most tooltips comes from the game's provider, and a local function
 * loads the matching template into the next free place. The lesson scenes share Teach, which puts
 * a stand-alone control on the stage for the step to point at.
 */
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Tooltips;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Tooltips;
using Oravine.Harness.Expedition;

namespace Oravine.Tools.Gallery;

/// <summary>The tooltips over an expedition's map, and its lessons.</summary>
internal static class ExpeditionTooltipScenes
{
    /// <summary>
    /// A copy of the shared chapters in which c1 is replaced, so other users of the shared ones
    /// don't notice. The first obstacle has no cost and leads to all six interactions of the sheet;
    /// the upgradable one goes on from d1 through d2 to d3.
    /// </summary>
    private static readonly Dictionary<string, string> Chapters = new(TestChapters.Chapters)
    {
        ["c1"] = TestChapters.Write(
            "c1", [30],
            new("c1_s1_r1_i1_d1", "obstacle") { Next = ["c1_s1_r1_i2_d1", "c1_s1_r2_i1_d1", "c1_s1_r3_i1_d1", "c1_s1_r4_i1_d1", "c1_s1_r5_i1_d1", "c1_s1_r6_i1_d1"] },
            new("c1_s1_r1_i2_d1", "upgradable") { Costs = { [TestChapters.Coin] = 1_250 }, Next = ["c1_s1_r1_i2_d2"] },
            new("c1_s1_r1_i2_d2", "upgradable") { Costs = { [TestChapters.Coin] = 12 }, Next = ["c1_s1_r1_i2_d3"] },
            new("c1_s1_r1_i2_d3", "upgradable") { Costs = { [TestChapters.Coin] = 14 } },
            new("c1_s1_r2_i1_d1", "obstacle") { Costs = { [TestChapters.Coin] = 6 } },
            new("c1_s1_r3_i1_d1", "treasure") { Coins = 50 },
            new("c1_s1_r4_i1_d1", "activity_obstacle") { Costs = { [TestChapters.Coin] = 5, [TestChapters.Key] = 2 } },
            new("c1_s1_r5_i1_d1", "bonus_gate") { Costs = { [TestChapters.Key] = 1 } },
            new("c1_s1_r6_i1_d1", "teleport_gate")),
    };

    /// <summary>
    /// The same six ids as in the first obstacle's Next. A new kind has to be added in both places
    /// to appear on the sheet.
    /// </summary>
    private static readonly string[] Open =
        ["c1_s1_r1_i2_d1", "c1_s1_r2_i1_d1", "c1_s1_r3_i1_d1", "c1_s1_r4_i1_d1", "c1_s1_r5_i1_d1", "c1_s1_r6_i1_d1"];

    [PlayedScene("expedition/tooltips")]
    private static void Tooltips(TestGame game)
    {
        var expedition = new TestExpedition(game, Chapters) { HasPopups = true }.Start();
        // Set against the costs above, 20 coins cover a price of 6 but not 1,250, and one key
        // covers the gate's 1 but not the 2 of the activity obstacle, so prices within and beyond
        // the gift both appear.
        expedition.Give(TestChapters.Coin, 20);
        expedition.Give(TestChapters.Key, 1);
        expedition.Enter();
        game.Screens.CloseAllScreensNow();
        var ground = new Slot("Ground") { Inset = default, Content = [new Valley()] };
        Stage.Add(ground);

        var (data, places) = (game.Get<IInteractionTooltipDataProvider>(), 0);
        foreach (var interaction in Open)
            Show(data.GetInteractionTooltipDataForCurrentInteraction(interaction, isAutoOpened: false, _ => { }));
        Show(data.GetInteractionTooltipDataForUpcomingInteraction("c1_s1_r3_i1_d1", () => { }));
        // This content is built by hand, with a bar at 6 of 10, and doesn't come from the
        // provider.
        Show((
            new("", "", [new DynamicUiProgressBarData(new ProgressBarData { MissionPoints = 6, MissionTargetPoints = 10 }), new DynamicUiButtonData(() => { })], null),
            ExpeditionTooltipType.StageCompletion));

        // Takes the pair just as the provider returns it, and moves the shared counter on by one,
        // so the order of calls is the order on the sheet.
        void Show((ExpeditionTooltipData? Data, ExpeditionTooltipType Type) content)
        {
            // Two columns, filled row by row: place 0 is at (-280, 660), place 1 at (280, 660),
            // place 2 at (-280, 100), and the eighth and last at (280, -1020).
            var place = new Slot("Place") { Size = new(10), Offset = new(places % 2 == 0 ? -280 : 280, 660 - (places / 2 * 560)) };
            places++;
            ground.Add(place);
            var asset = new TestExpeditionAssets(game).GetAsset(TooltipTemplates.Configs[content.Type].TooltipCatalogEntry!, "hud");
            // Finish completes the load, so Result can be read on the next line.
            var load = game.Finish(game.Get<Game.Base.Kits.Assets.IAssetManager>().InstantiateAsync(asset, new("Gallery"), place));
            load.Result!.Get<IPopupDataInitializable<ITooltipData>>()!.Initialize(new ExpeditionTooltipPayload(place, content.Data!, content.Type));
        }
    }

    [PlayedScene("expedition/lesson-badge")]
    private static void LessonBadge(TestGame game) => Teach(game, "ftue_step_highlight_meta_badge", new EventBadge("icons/map"), "ExpeditionBadge", new(420, 300));

    [PlayedScene("expedition/lesson-intro")]
    private static void LessonIntro(TestGame game) => Teach(game, "ftue_step_1", null, "", default);

    [PlayedScene("expedition/lesson-acorns")]
    private static void LessonAcorns(TestGame game) => Teach(game, "ftue_step_2", new Pill("icons/acorn", "240", static () => { }), "ExpeditionCurrency", new(0, 1080));

    /// <summary>
    /// The target goes on the stage before the step is shown, so it is there under its id when the
    /// step comes up. With a null target, as in the intro, id and place are not used.
    /// </summary>
    private static void Teach(TestGame game, string step, Element? target, string id, Vector2 place)
    {
        new TestExpedition(game) { HasPopups = true }.Start().Enter();
        if (target != null)
        {
            // For a target that is not a Button the cast gives null, and the object is registered
            // by its id alone.
            target.Add(new TutorialObject(id, target as Button));
            target.Offset = place;
            Stage.Add(new Slot("Controls") { Inset = default, Content = [target, new Canvas { OverrideSorting = true, Order = 900 }] });
        }

        game.Get<IPopupService>().ShowAsync(new TestExpeditionAssets(game).GetAsset(step, "expedition-ftue-steps")!, "").Forget();
    }
}
