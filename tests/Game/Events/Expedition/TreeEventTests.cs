/*
 * Runs the tree event beside an expedition, with the backend's calendar edited to a small config
 * whose numbers the tests can follow. Edits have to come before the game starts, since Start waits
 * until the tree is listed as an active live event. The first test follows one tree from its seed
 * to the end of its event, across a closed game, and the others make sure that a missing pop-up or
 * a malformed entry does not hold up the rest of the game.
 */
using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Events.Expedition;
using Oravine.Game.Events.Expedition.Lobby;
using Oravine.Game.Events.Expedition.TreeOfLife;
using Oravine.Game.Events.Expedition.TreeOfLife.Popup;
using Oravine.Game.Interface.Screens;
using Oravine.Game.LiveOps;
using Oravine.Harness.Expedition;

namespace Oravine.Game.Tests.Events.Expedition;

/// <summary>The tree as the backend lists it beside an expedition.</summary>
public sealed class TreeEventTests : IDisposable
{
    private const string Seed = "tree_seed";

    /// <summary>
    /// The assertions are worked out from these values: a new tree holds the starter 4, and at
    /// level 1 it gains 7 every 30 minutes up to a cap of 20.
    /// </summary>
    private const string Config = """
        {
          "settings": { "ftue_active": true, "currency_name_activate": "tree_seed", "currency_name": "tree_can", "tooltip_auto_close_seconds": 5, "starter_cap": 4 },
          "progressBar": [
            { "level": 0, "points": 10 },
            { "level": 1, "points": 20, "cap": 20, "timeMin": 30, "reward": { "amount": 7, "name": "expedition_acorn" } },
            { "level": 2, "points": 0, "cap": 50, "timeMin": 30, "reward": { "amount": 9, "name": "expedition_acorn" } }
          ]
        }
        """;

    private readonly TestGame _game = new() { Level = 50, Date = new(2027, 2, 8), HasExpedition = true };

    public TreeEventTests() => _game.Backend.Edit("calendar", calendar => calendar["events"]!["tree"]!["data"]!["config"] = JsonNode.Parse(Config));

    private KeyValuePair<string, TreeOfLifeEventData> Tree => _game.Get<TreeOfLifeAllDataModel>().Data.Events.Single();

    private IDynamicCurrencyService Currencies => _game.Get<IDynamicCurrencyService>();

    private bool IsMarked => _game.Get<IMetaBadgeNotificationsController>().BadgeIndicatorEnabled.Value;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_seed_becomes_a_tree_that_fills_while_the_game_is_closed()
    {
        Start();
        // Exactly one activation may be sent, and it has to name both the tree's event and the
        // expedition it runs beside.
        Assert.Single(_game.Network.Sent, message =>
            message.Contains("\"activate\"") && message.Contains(Tree.Key) && message.Contains(_game.Get<IExpeditionActiveEvent>().EventId));
        List<string?> steps = [];
        SignalBus.Get<TreeFtueStepCompletedSignal>().Subscribe(step => steps.Add(step.Name));
        Give(Seed);
        Give(Seed);
        // The second seed changes nothing: the stage stays at 1, no progress is added, the starter
        // amount is not paid twice and the step is reported once.
        Assert.Equal((1, 0, 4), (Tree.Value.CurrentStage, Tree.Value.ProgressPoints, Tree.Value.AccumulatedCurrency));
        Assert.Equal(["seed_collected"], steps);

        _game.Close();
        _game.Skip(TimeSpan.FromMinutes(65));
        Start();
        // 65 minutes hold two full periods, so 4 + 2 * 7 = 18. The 5 minutes left over count
        // towards the next period.
        Assert.Equal(18, Tree.Value.AccumulatedCurrency);
        _game.Skip(TimeSpan.FromMinutes(30));
        // One more period would make 25, which the cap cuts to 20. Reaching it also switches the
        // badge's mark on, and the report below is expected exactly once.
        Assert.Equal((20, true), (Tree.Value.AccumulatedCurrency, IsMarked));
        _game.SendReports();
        Assert.Equal(
            (1, 20, true, 1), _game.Events("tree_production_cap_reached").Select(report => (
                (int)report["tree_stage"]!, (int)report["ec_accumulated"]!, (bool)report["is_cap_reached"]!, (int)report["is_red_dot_shown"]!)).Single());

        var id = Tree.Key;
        // Thirteen days take the clock past the end of the event. The end is announced to the
        // backend once, and the live event is no longer active.
        _game.Skip(TimeSpan.FromDays(13));
        _game.Run(2);
        Assert.Equal(1, _game.Network.Sent.Count(message => message.Contains("endEvent") && message.Contains(id)));
        Assert.Empty(_game.Get<ILiveOpsService>().GetActiveEvents<TreeOfLifeLiveOp>());
    }

    [Fact]
    public void A_pop_up_that_can_not_open_keeps_nobody_waiting()
    {
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["tree"]!["data"]!["theme"]!["clientAssets"]!.AsArray()
            .RemoveAll(asset => (string?)asset!["name"] == "main-popup"));
        _game.ExpectError("popup asset 'main-popup' not registered");
        Start();
        var ended = false;
        // The action is asked to lock the input, so the test can see whether a pop-up that fails
        // to open still completes the action and gives the input back. Without the completion a
        // sequence waiting on it would stand still.
        var action = new TreeOfLifeOpenPopupAction(
            _game.Get<ITreeOfLifePopupController>(), Tree.Key, null, "badge", 1,
            _game.Get<IUIContainerService>(), shouldLockInput: true);
        action.Completed += _ => ended = true;
        action.Run();
        _game.Run(0.5);
        Assert.True(ended);
        Assert.False(UIContainer.Instance!.Curtain.BlocksInput);
    }

    [Theory]
    [InlineData("theme")]
    [InlineData("config")]
    public void A_broken_tree_leaves_the_expedition_running(string member)
    {
        // Puts a number where an object is expected. The error has to name the tree's event, while
        // entering the expedition must still succeed and no tree may be active.
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["tree"]!["data"]![member] = 5);
        _game.ExpectError("tree-20270206");
        _game.EnterExpedition();
        Assert.Empty(_game.Get<ILiveOpsService>().GetActiveEvents<TreeOfLifeLiveOp>());
    }

    /// <summary>
    /// Returns only once the tree is active, so that reading Tree, which demands exactly one event,
    /// does not come too early.
    /// </summary>
    private void Start()
    {
        _game.Start();
        _game.RunUntil(() => _game.Get<ILiveOpsService>().GetActiveEvents<TreeOfLifeLiveOp>().Any());
        _game.Run(1);
    }

    private void Give(string currency) =>
        Currencies.AddDynamicCurrency(currency, 1, useQueue: false, InventoryUpdateReason.Expedition, shouldReportAnalytics: false);
}
