/*
 * Plays the shipped tree through its buttons inside an entered expedition, from the first planting
 * to the last stage, and compares the screen with the tree's data. Give places currencies
 * directly, while Open, Close and PutRulesAway wait for the pop-ups around each press. The tests
 * also cross a kill, a reinstall, a restart and the closing of the expedition, to see that a
 * harvest, a stage and the input survive. The last test needs no running game and only adds up the
 * shipped content.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.TreeOfLife;
using Oravine.Game.Tests.Base.Configuration.States;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The shipped tree with a finger: from its seed in the first chapter to its last stage.</summary>
public sealed class TreeJourneyTests : IDisposable
{
    private const string Icon = "Tree icon";
    private const string Button = "Tree button";

    private readonly TestGame _game = new TestGame().WithExpedition();

    private TreeOfLifeEventData Tree => _game.Get<TreeOfLifeAllDataModel>().Data.Events.Single().Value;

    private int Acorns => _game.Get<IDynamicCurrencyService>().GetCurrencyAmount("expedition_acorn");

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_seed_from_a_chest_is_planted_explained_and_harvested_once()
    {
        _game.EnterExpedition();
        // The acorns and planks pay for the items cleared below, and clearing those brings the
        // seed, so no seed is given here.
        Give("expedition_acorn", 100);
        Give("expedition_planks", 3);
        foreach (var spawn in (string[])["1_1_2", "1_1_3", "1_1_4", "1_3_1", "1_3_2", "1_3_3", "1_3_4"])
            _game.ClearItem(spawn);

        // The pop-up comes by itself, and explains the first tree.
        PutRulesAway();
        Assert.Equal((1, 3, "1"), (Tree.CurrentStage, Tree.AccumulatedCurrency, _game.Text("Stage number")));
        var acorns = Acorns;
        _game.Press(Button);
        _game.Run(0.2);
        // The second press comes 0.2 seconds after the first, and the harvest of 3 must still be
        // paid only once.
        _game.Press(Button);
        Assert.Equal((acorns + 3, 0), (Acorns, Tree.AccumulatedCurrency));

        _game.Run(2);
        // Two seconds pass before the game is killed. After the new start the acorns have to be
        // there and the tree has to be empty, or the harvest could be taken again.
        _game.Kill();
        _game.Start();
        _game.Run(2);
        Assert.Equal((acorns + 3, 0, 1), (Acorns, Tree.AccumulatedCurrency, Tree.CurrentStage));

        // On an emptied device the backend's copy brings the tree back.
        _game.Reinstall();
        _game.Run(2);
        Assert.Equal(1, Tree.CurrentStage);
    }

    [Fact]
    public void Watering_cans_lead_to_the_last_stage_also_over_a_restart()
    {
        _game.EnterExpedition();
        Open();
        // No seed is given in this test: the press on the button plants the tree and fills in the
        // starter 3.
        _game.Press(Button);
        _game.Run(1);
        Assert.Equal((1, 3), (Tree.CurrentStage, Tree.AccumulatedCurrency));
        Close();

        Give("tree_can", 35);
        _game.Press(Icon);
        _game.RunUntil(() => _game.IsVisible("Tree has grown"));
        // It stays open until the growth was seen.
        _game.Press("Close tree");
        _game.RunUntil(() => _game.IsVisible("Tree tooltip"));
        Assert.Equal((3, "3"), (Tree.CurrentStage, _game.Text("Stage number")));
        // Six seconds outlast the tooltip, which has to go away without a press.
        _game.Run(6);
        Assert.False(_game.IsVisible("Tree tooltip"));

        _game.Restart();
        _game.ReenterExpedition();
        // With the 35 from before the restart this makes 100 cans. They reach stage 5 only if the
        // earlier progress was kept.
        Give("tree_can", 65);
        Open();
        _game.RunUntil(() => _game.IsVisible("Tree's store") && _game.Text("Stage number") == "5");
        _game.Run(4);

        _game.Skip(TimeSpan.FromHours(4));
        var (acorns, mark) = (Acorns, _game.Get<IMetaBadgeNotificationsController>().BadgeIndicatorEnabled);
        // Four hours bring the last stage to 12 acorns, and a tree worth harvesting marks the
        // badge.
        Assert.Equal((12, true), (Tree.AccumulatedCurrency, mark.Value));
        _game.Press(Button);
        Assert.Equal((acorns + 12, 0), (Acorns, Tree.AccumulatedCurrency));
        Close();
    }

    [Fact]
    public void A_pop_up_that_goes_with_the_expedition_leaves_no_lock_behind()
    {
        _game.EnterExpedition();
        Give("tree_seed", 1);
        _game.Press(Icon);
        _game.Run(0.5);
        // Closes the expedition half a second after the pop-up was asked for, without using its
        // own close button. A lock left behind would keep Leave or the badge from being pressed,
        // and the planted tree must be kept all the same.
        SignalBus.Get<ExpeditionBeginCloseSignal>().Invoke();
        _game.RunUntil(() => !_game.IsVisible("Tree of life"));
        _game.PressWhenReady("Leave");
        _game.RunUntil(() => _game.CanPress("Expedition badge"));
        Assert.Equal(1, Tree.CurrentStage);
    }

    [Fact]
    public void The_shipped_chapters_hold_what_the_last_stage_takes()
    {
        var stages = Read("calendar/tree.json")["events"]!["tree"]!["data"]!["config"]!["progressBar"]!.AsArray();
        // Gathers the rewards of all interactions in the three chapters by name; those without
        // rewards count as empty.
        var rewards = ((string[])["c1", "c2", "c3"]).SelectMany(chapter => Read($"expedition/{chapter}.json")[chapter]!["interactions"]!.AsObject())
            .SelectMany(interaction => interaction.Value!["rewards"]?.AsArray() ?? []).ToLookup(reward => (string?)reward!["name"], reward => (int)reward!["amount"]!);
        Assert.Equal([1], rewards["tree_seed"]);
        // The first entry is skipped because the tree leaves the seed stage by being planted, not
        // by cans. The chapters have to hold at least the points of all the others, or the last
        // stage could not be filled from them.
        Assert.True(rewards["tree_can"].Sum() >= stages.Skip(1).Sum(stage => (int)stage!["points"]!));

        static JsonNode Read(string file) => JsonNode.Parse(File.ReadAllText(ContentFolder.File($"backend/{file}")))!;
    }

    private void Give(string currency, int amount) =>
        _game.Get<IDynamicCurrencyService>().AddDynamicCurrency(currency, amount, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);

    private void Open()
    {
        _game.PressWhenReady(Icon);
        _game.RunUntil(() => _game.CanPress("Close tree"));
        _game.Run(1);
    }

    private void Close()
    {
        _game.Press("Close tree");
        _game.RunUntil(() => !_game.IsVisible("Tree of life"));
        _game.Run(0.5);
    }

    /// <summary>
    /// Closes the rules that open by themselves over the first tree, which would otherwise still
    /// lie over the tree's button.
    /// </summary>
    private void PutRulesAway()
    {
        _game.RunUntil(() => _game.CanPress("Close tree rules"));
        _game.Run(1);
        _game.Press("Close tree rules");
        _game.Run(0.5);
    }
}
