/*
 * Checks the events reported about helpers, from earning and choosing them to using them in a
 * level. Each test starts its own game, prepares it with Sell, Give or a win, and goes into a
 * level through Play. SendReports has to come before the events are read. Values joins chosen
 * fields of an event into one string, so a single comparison covers them all.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics.Front;
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Promotions;
using Oravine.Game.LiveOps.Fetching;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Tests.Play.Boosters;

/// <summary>What the backend is told of the helpers that are taken along.</summary>
public sealed class PreboosterReportTests
{
    [Fact]
    public void A_counted_helper_is_reported_from_its_choice_to_its_use()
    {
        // The win streak is switched off, so that only the helpers chosen below are in the level.
        using var game = new TestGame { Level = 14, Toggles = { ["level_streak_280"] = false } }.Start();
        // The offers are there to give the helper a price. Both hold two of the same kind, and the
        // expected worth of 150 is 300 / 2 from the permanent promotion; the sale would make it 10
        // / 2 = 5. They must be known before the gift is given.
        Sell(game, """
            { "promotions": [
                { "id": "a", "type": "promotion", "config": { "type": "permanent_promotion", "displayIcon": false, "theme": { "localPath": "Promotions/Groups" }, "offers": [
                    { "limit": { "max": 1 }, "payment": { "price": 300 }, "gifts": [{ "isChest": false, "chestType": "", "giftItems": [{ "amount": 2, "type": 3, "giftType": 12 }] }] }] } },
                { "id": "b", "type": "promotion", "config": { "type": "sale", "displayIcon": false, "theme": { "localPath": "Promotions/Groups" }, "offers": [
                    { "limit": { "max": 1 }, "payment": { "price": 10 }, "gifts": [{ "isChest": false, "chestType": "", "giftItems": [{ "amount": 2, "type": 3, "giftType": 12 }] }] }] } }] }
            """);
        Give(game, new(2, (int)PreBoosterKind.ExtraSkateboard, GiftType.NewPrebooster));
        // Pressing the joker twice chooses it and drops it again, so it is reported as selected
        // and unselected but never as spent.
        Play(game, "Joker", "Joker", "ExtraSkateboard");
        game.WinLevel();
        game.SendReports();

        Assert.Equal(["Joker", "ExtraSkateboard"], game.Events("pre_booster_selected").Select(chosen => (string?)chosen["type"]));
        Assert.Equal("Joker", (string?)Assert.Single(game.Events("pre_booster_unselected"))["type"]);
        var earned = Assert.Single(game.Events("earned"), gain => (string?)gain["group_type"] == "PreBooster");
        var spent = Assert.Single(game.Events("spent"));
        // Two skateboards are earned for 300 coins together, and the one that is used is spent for
        // 150.
        Assert.Equal("300 PreBooster ExtraSkateboard 150 pre_booster", $"{earned["coins_amount"]} {Values(spent, "type", "reason", "coins_amount", "group_type")}");
        // Both events carry the same flow, which ties the use to the gift it came from. Parsing
        // them as Guid keeps the way they are written out of the comparison.
        Assert.Equal(Guid.Parse($"{earned["flow_id"]}"), Guid.Parse($"{spent["flow_id"]}"));
        Assert.Equal("ExtraSkateboard 150 Inventory", Values(Assert.Single(game.Events("pre_booster_in_level_use")), "type", "coins_amount", "source"));

        // The level was also won, so its other events have to be filtered out by status.
        var start = Assert.Single(game.Events("level_event"), step => (int?)step["status"] == (int)LevelStatus.Start);
        Assert.Equal(
            """1 0 {"num_of_pre_booster":1,"units":1,"duration":0} {"num_of_pre_booster":0,"units":0,"duration":null}""",
            Values(start, "total_active_prebooster_3_in_level", "total_active_prebooster_2_in_level", "in_level_prebooster_3_unit_details", "in_level_prebooster_3_from_win_streak_unit_details"));
    }

    [Fact]
    public void Free_time_is_spent_when_it_begins_and_not_in_each_level()
    {
        using var game = new TestGame { Level = 11 }.Start();
        // The amount of a limited gift is in minutes: 30 are reported as 1800 seconds.
        Give(game, new(30, (int)PreBoosterKind.Joker, GiftType.NewLimitedPrebooster));
        // No helper is pressed, so the joker can only come along by itself, which is_autoselected
        // confirms.
        Play(game);
        game.SendReports();

        var activated = Assert.Single(game.Events("limited_time_pre_booster_activated"));
        var spent = Assert.Single(game.Events("spent"));
        Assert.Equal("LimitedTimeJoker 1800", Values(activated, "type", "duration"));
        // Free time is reported as spent with its whole duration and no coins.
        Assert.Equal("LimitedTimePreBooster 0 1800", Values(spent, "type", "coins_amount", "duration"));
        Assert.Equal(Guid.Parse($"{activated["flow_id"]}"), Guid.Parse($"{spent["flow_id"]}"));
        Assert.Equal("Joker 1", Values(Assert.Single(game.Events("pre_booster_selected")), "type", "is_autoselected"));
        // The skateboard is free in this level, but was left behind.
        Assert.Empty(game.Events("prebooster_tutorial_free_use"));
    }

    [Fact]
    public void The_win_before_its_level_unlocks_a_helper_whose_first_use_is_free()
    {
        using var game = new TestGame { Level = 4 }.Start();
        // Level 4 is won first, as the bomb is unlocked on the way to level 5, the min_level in
        // the report.
        game.WinLevel();
        game.GoHome();
        Play(game, "Bomb");
        game.SendReports();

        Assert.Equal("Bomb 5 0", Values(Assert.Single(game.Events("pre_booster_unlock")), "type", "min_level", "is_default"));
        Assert.Single(game.Events("prebooster_tutorial_free_use"));
        // Both bombs are still there after the level, because the first use was free.
        Assert.Equal(2, game.Get<IPreboosterInventoryService>().GetPreboosterInventoryHandler(PreBoosterKind.Bomb)!.ViewData.Amount.Value);
    }

    /// <summary>
    /// The order of the names is the order in the string. A null prints as nothing and leaves a
    /// gap.
    /// </summary>
    private static string Values(ReportedEvent reported, params string[] names) => string.Join(' ', names.Select(name => reported[name]));

    /// <summary>
    /// Sends the promotions through the signal for fetched data, as if the backend had answered;
    /// the step lets the game take them up.
    /// </summary>
    private static void Sell(TestGame game, string promotions)
    {
        SignalBus.Get<LiveOpsDataFetchedSignal<PromotionsResponse>>().Invoke(JObject.Parse(promotions).ToObject<PromotionsResponse>(), []);
        game.Step();
    }

    private static void Give(TestGame game, GiftData gift) =>
        game.Get<IGiftManager>().ClaimGiftData(gift, InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.PerProgress));

    /// <summary>
    /// Presses the helpers in the given order and PlayLevel last. The run before each press keeps
    /// two presses on the same helper from counting as a double click, and the final run lets the
    /// level begin.
    /// </summary>
    private static void Play(TestGame game, params string[] helpers)
    {
        game.PressWhenReady("Play");
        foreach (var button in helpers.Append("PlayLevel"))
        {
            game.Run(0.6);
            game.PressWhenReady(button);
        }

        game.Run(4);
    }
}
