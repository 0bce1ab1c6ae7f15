using System.Text.Json.Nodes;
using Oravine.Game.Events.LockedBadges;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Tests.Events;

public sealed class LockedBadgesTests : IDisposable
{
    private const string Badge = "gift";

    private readonly TestGame _game = new() { Level = 20, Date = new(2027, 3, 1, 12, 0, 0) };

    public LockedBadgesTests() => List("soon", """{ "lockedType": "race", "lockedSubType": "ducks", "lockedTarget": "pond", "unlockLevel": 20 }""");

    private int Endings => _game.Network.Sent.Where(frame => frame.Contains("endEvent") && frame.Contains("soon-")).Distinct().Count();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void A_badge_names_the_level_after_its_progress_explains_itself_and_goes_with_the_win_that_gets_there()
    {
        _game.Start().PressWhenReady(Badge);
        _game.Run(0.5);
        Assert.Equal("Level 21", _game.Text($"{Badge}/Caption"));
        Assert.Contains(Stage.FindAll<Label>(), label => label.Shown == "Unlocks at level 21");

        _game.WinLevel();
        _game.GoHome();
        _game.Run(1);

        Assert.Equal((false, 1), (_game.IsVisible(Badge), Endings));
        _game.SendReports();
        Assert.All(["badge_in", "badge_clicked"], (string name) => Assert.Single(_game.Events(name), badge => (string?)badge["target"] == "pond"));
        Assert.Single(_game.Metrics("client_locked_badge_in"));
    }

    [Fact]
    public void A_badge_goes_when_its_feature_comes()
    {
        _game.Start().RunUntil(() => _game.IsVisible(Badge));
        _game.Get<ILiveOpsIdentifierLookupService>().Register("other", new("race", "rockets", null));
        _game.Run(1);
        Assert.True(_game.IsVisible(Badge));

        _game.Get<ILiveOpsIdentifierLookupService>().Register("ducks", new("race", "ducks", "any"));
        _game.Run(1);
        Assert.Equal((false, 1), (_game.IsVisible(Badge), Endings));
    }

    [Fact]
    public void A_theme_brings_the_picture_and_a_pushed_change_rewrites_the_ribbon_of_the_same_icon()
    {
        _game.Backend.Edit("calendar", calendar => calendar["events"]!["soon"]!["data"]!["theme"] = JsonNode.Parse(
            """{ "id": "prize", "clientAssets": [{ "name": "icon_locked", "url": "themes/locked-prize.bundle" }] }"""));
        _game.Start().RunUntil(() => _game.IsVisible(Badge));
        _game.Run(1);
        var icon = (EventBadge)_game.Find(Badge)!;
        Assert.NotNull(icon.Icon.Sprite);

        var id = icon.Get<LockedBadgeIconView>()!.IconData.Id;
        _game.Network.Push($$"""
            { "topic": "liveopsUpdates", "payload": { "events": [{ "eventId": "{{id}}", "eventType": "genericPopup", "data": {
              "eventSubType": "locked_badge", "endDate": 9000000000000, "lockedBadgeInfo": { "unlockLevel": 30 } } }] } }
            """);
        _game.Run(1);
        Assert.Equal((false, "Level 31"), (icon.IsDestroyed, icon.CaptionLabel.Shown));
    }

    [Theory]
    [InlineData(21, true, 1)]
    [InlineData(20, false, 0)]
    public void No_badge_shows_for_who_is_there_already_or_while_they_are_switched_off(int level, bool isOn, int endings)
    {
        (_game.Level, _game.Toggles[LockedBadgesConst.LockedBadgesFeatureToggle]) = (level, isOn);
        _game.Start().Run(3);
        Assert.Equal((false, endings), (_game.IsVisible(Badge), Endings));
    }

    [Theory]
    [InlineData("null")]
    [InlineData("""{ "unlockLevel": "many" }""")]
    public void A_malformed_badge_costs_only_itself(string info)
    {
        List("broken", info);
        _game.ExpectError("can't be read");
        _game.Start().RunUntil(() => _game.IsVisible(Badge));
        _game.Run(1);
        Assert.Single(_game.Get<ILiveOpsService>().GetActiveEvents<LockedBadgesLiveOp>());
    }

    private void List(string name, string info) => _game.Backend.Edit("calendar", calendar => calendar["events"]![name] = JsonNode.Parse($$"""
        { "type": "genericPopup", "repeat": 7, "runs": [{ "day": 1, "days": 7 }], "data": { "eventSubType": "locked_badge", "lockedBadgeInfo": {{info}} } }
        """));
}
