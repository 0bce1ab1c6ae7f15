/*
 * Drives the bridge that answers a script's calls, and checks both the JSON it returns and what
 * the player owns afterwards. The constructor starts a test game, then builds the event, the data
 * map, the rewards and finally the host that uses them. Tests send an operation name with JSON
 * arguments to `_host.Call`, or raw bytes to `_host.Binary`. Calls about views first need `Bind`,
 * which puts a view on the stage and gives it to the host.
 */
using System.Runtime.InteropServices;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Pools;
using Oravine.Game.Base.Network;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Events.MiniGames;
using Oravine.Game.Events.MiniGames.Reports;
using Oravine.Game.Events.MiniGames.Rewards;
using Oravine.Game.Events.MiniGames.Scripted.Data;
using Oravine.Game.Events.MiniGames.Scripted.Host;
using Oravine.Game.Events.MiniGames.Scripted.Views;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Tests.Events.Scripted;

/// <summary>What a script gets for its calls, and what the player has afterwards.</summary>
public sealed class ScriptHostTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 34 }.Start();
    private readonly MiniGameLiveOpData _event;
    private readonly DynamicMiniGameHostBridge _host;
    private string? _saved;

    public ScriptHostTests()
    {
        var time = _game.Get<ITimeProvider>();
        _event = new()
        {
            EventId = "scripted", EventType = MiniGameConst.MiniGame, EventSubType = MiniGameConst.DynamicMiniGameSubtype, EndDate = time.ServerTimeInMilliseconds + 1000_000,
            Config = new(new(), new JObject()),
        };
        // The bridge and its services receive this same map, so values written by a script and
        // records of rewards share one store and one size limit.
        var data = new DynamicMiniGameDataMap(null, text => _saved = text);
        var rewards = _game.Services.Create<MiniGameCollectibleRewardsController>(_event, Silent.Of<IMiniGameStrategy>(), false);
        _host = new(
            _event, Silent.Of<IMiniGameCurrencyController>(), Silent.Of<IMiniGameStagesController>(), Silent.Of<IMiniGameLiveOpAssetController>(), data, time,
            _game.Services, _game.Get<ILogger>(), _game.Get<IObjectPool>(), _game.Get<IVibrationManager>())
        {
            PlayerState = _game.Get<IPlayerState>(),
            Services = new(
                _event, data, new() { RewardCatalog = JObject.Parse($$"""{ "prize": [{{Coins}}] }""") }, rewards, _game.Get<IClaimableClientRewardsService>(),
                _game.Get<IMiniGameAnalyticsService>(), time, _game.Get<IGenericRewardsDataFlowHandler>()),
        };
    }

    private static string Coins => """{ "type": "basic", "rewardType": 0, "subType": 4, "amount": 7 }""";

    private static string Offer => $$"""{ "key": "a", "coins": 300, "rewards": [{{Coins}}] }""";

    public void Dispose()
    {
        // The host goes first, since it works with services that the game owns.
        _host.Dispose();
        _game.Dispose();
    }

    [Fact]
    public void A_refused_batch_writes_nothing()
    {
        _host.Call("data.write", """{ "key": "n", "value": 3 }""");
        // The write of `a` is valid, but the removal names a `$runtime.` key, which scripts may
        // not touch. The batch is refused whole, so the saved text still holds only `n`.
        Assert.Throws<ArgumentException>(() => _host.Call("data.batch", """{ "writes": { "a": 1 }, "removals": ["$runtime.x"] }"""));
        Assert.Equal("""{"n":3}""", _saved);
        Assert.Equal("""{"found":true,"value":3}""", _host.Call("data.read", """{ "key": "n" }"""));
        Assert.Equal("""{"found":false}""", _host.Call("data.read", """{ "key": "a" }"""));
    }

    [Fact]
    public void An_offer_costs_its_price_once_and_nothing_without_enough_coins()
    {
        Player.Coin = 500;
        Assert.Equal("""{"key":"a","coins":300,"coinBalance":500,"affordable":true}""", _host.Call("offers.info", Offer));
        // The purchase sends only the key; price and rewards come from the preceding
        // `offers.info`. The balance is 500 - 300 + 7 = 207, as the reward is 7 coins, and 207 is
        // then too little for a second purchase.
        Assert.Equal("""{"status":"success","coinBalance":207}""", _host.Call("offers.purchase", """{ "key": "a" }"""));
        Assert.Equal("""{"status":"insufficientCoins","coinBalance":207}""", _host.Call("offers.purchase", """{ "key": "a" }"""));
        Assert.Equal(207, Player.Coin);
    }

    [Fact]
    public void An_offer_that_can_not_be_delivered_costs_nothing()
    {
        Player.Coin = 500;
        _host.Call("offers.info", Offer);
        // This nearly fills the store. Without it the purchase would succeed, as in the test
        // before; with it the call must fail before any coins are taken or a reward is left
        // pending.
        _host.Call("data.write", $$"""{ "key": "full", "value": "{{new string('x', 524_200)}}" }""");
        Assert.Throws<ArgumentException>(() => _host.Call("offers.purchase", """{ "key": "a" }"""));
        Assert.Equal(500, Player.Coin);
        Assert.Empty(_host.Services!.PendingRewards(includeUncollected: true));
    }

    [Fact]
    public void A_prize_is_paid_once_for_each_occasion()
    {
        Player.Coin = 0;
        Assert.Equal("true", _host.Call("rewards.collect", """{ "key": "prize", "immediate": true }"""));
        // A prize is remembered by its key together with its instance. The repeat pays nothing and
        // answers `false`, while `second` counts as a new occasion, so the total is 7 + 7 = 14. A
        // key missing from the catalog is an error instead.
        Assert.Equal("false", _host.Call("rewards.collect", """{ "key": "prize", "immediate": true }"""));
        Assert.Equal("true", _host.Call("rewards.collect", """{ "key": "prize", "instance": "second", "immediate": true }"""));
        Assert.Equal(14, Player.Coin);
        Assert.Throws<ArgumentException>(() => _host.Call("rewards.collect", """{ "key": "unknown" }"""));
    }

    [Fact]
    public void A_mesh_without_normals_gets_them_from_its_triangles()
    {
        var view = Bind(new() { Controller = "any" });
        var id = (int)JObject.Parse(_host.Call("csharp.mesh.create", $$"""{ "view": "{{view.ViewId}}" }"""))["id"]!;
        // The packet holds the positions first and the indices after them: 4 vertices of 3 floats
        // take 48 bytes and 6 integers take 24, together 72.
        byte[] packet = [.. MemoryMarshal.AsBytes<float>([0, 0, 0, 2, 0, 0, 0, 2, 0, 0, 0, 1]), .. MemoryMarshal.AsBytes<int>([0, 1, 2, 0, 1, 3])];
        Assert.Equal(72, packet.Length);
        _host.Binary("csharp.mesh.update", $$"""{ "view": "{{view.ViewId}}", "id": {{id}}, "vertices": 4, "indices": 6 }""", new(packet), 1);

        var read = JObject.Parse(_host.Call("csharp.mesh.read", $$"""{ "view": "{{view.ViewId}}", "id": {{id}} }"""));
        // Normals are weighted by triangle area. The cross products are (0, 0, 4) and (0, -2, 0);
        // the two shared vertices get their sum (0, -2, 4), which scaled to length 1 is (0,
        // -0.4472, 0.8944). Equal weights would give 0.7071 instead. The other two vertices keep
        // the normal of their single triangle.
        Assert.Equal([0, -0.4472, 0.8944, 0, -0.4472, 0.8944, 0, 0, 1, 0, -1, 0], read["normals"]!.Select(normal => Math.Round((double)normal, 4)));
    }

    [Fact]
    public void A_view_that_detaches_is_as_it_was_and_its_name_is_dead()
    {
        var (label, box) = (new Label("Before"), new Slot("Box") { Offset = new(3, 4) });
        var view = Bind(new() { Bindings = [new("label", label), new("box", box)] }, label, box);
        _host.Call("component.set", $$"""{ "view": "{{view.ViewId}}", "key": "label", "type": "text", "property": "text", "value": "After" }""");
        _host.Call("component.set", $$"""{ "view": "{{view.ViewId}}", "key": "box", "type": "rect", "property": "anchoredPosition", "value": { "x": 50, "y": 60 } }""");
        _host.Call("csharp.create", $$"""{ "view": "{{view.ViewId}}", "type": "Oravine.SceneObject", "args": ["Guest"], "ui": true }""");
        Assert.Equal(("After", new Vector2(50, 60), true), (label.Shown, box.Offset, view.Owner.Find("Guest") != null));

        // The id is kept from before the detachment, so the last call uses the name under which
        // the script knew the view. It must end as a cancellation and not as an argument error.
        var id = view.ViewId;
        view.Detach();
        _game.Step();
        Assert.Equal(("Before", new Vector2(3, 4), false), (label.Shown, box.Offset, view.Owner.Find("Guest") != null));
        Assert.Throws<OperationCanceledException>(() => _host.Call("screen.info", $$"""{ "view": "{{id}}" }"""));
    }

    /// <summary>
    /// The rows try an unregistered type, a registered type with an argument of the wrong kind, and
    /// a property that is not offered on a bound component.
    /// </summary>
    [Theory]
    [InlineData("""{ "type": "System.IO.File", "member": "Delete", "args": ["a"] }""", "csharp.static")]
    [InlineData("""{ "type": "Oravine.SceneObject", "args": [7] }""", "csharp.create")]
    [InlineData("""{ "key": "label", "type": "text", "property": "Owner" }""", "component.get")]
    public void Only_what_is_registered_can_be_reached(string arguments, string operation)
    {
        var label = new Label("Text");
        var call = JObject.Parse(arguments);
        // The id exists only once the view is bound, so it is added here. With a valid view, the
        // refusal can only concern the rest of the call.
        call["view"] = Bind(new() { Bindings = [new("label", label)] }, label).ViewId;
        Assert.Throws<ArgumentException>(() => _host.Call(operation, call.ToString()));
    }

    private DynamicMiniGameBehaviour Bind(DynamicMiniGameBehaviour view, params Element[] parts)
    {
        // The view and its parts become siblings in one slot, and they are on the stage before the
        // host binds them.
        Stage.Add(new Slot("View") { Content = [view, .. parts] });
        view.Bind(_host);
        return view;
    }
}
