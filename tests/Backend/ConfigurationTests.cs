using Oravine.Backend.Hosting;

namespace Oravine.Backend.Tests;

public sealed class ConfigurationTests : BackendTest
{
    public ConfigurationTests()
    {
        WriteContent("game-config/a.json", """{"featureToggles":{"first":true}}""");
        WriteContent("game-config/b.json", """{"featureToggles":{"second":false},"shop":{"prices":[1]}}""");
    }

    [Fact]
    public async Task The_files_are_served_as_one_document()
    {
        WriteContent("game-config/c.json", """{"shop":{"name":"x"},"sectionsControl":{"shop":{"source":"admin"}}}""");
        var ann = await LogIn();
        var (version, _) = await Assign(ann);

        AssertJson(
            """{"gameConfig":{"featureToggles":{"first":true,"second":false},"shop":{"prices":[1],"name":"x"}},"sectionsControl":{"shop":{"source":"admin"}}}""",
            (await ann.Get($"api/v1/users/client-config/get-config?configVersion={version}")).Body);
        AssertJson(
            """{"shop":{"prices":[1],"name":"x"}}""",
            (await ann.Get($"api/v1/users/client-config/get-config-sections?configVersion={version}&sections=shop,none")).Body["gameConfig"]);
    }

    [Theory]
    [InlineData("game-config/c.json", """{"featureToggles":{"second":false}}""", "\"featureToggles.second\" stands in game-config/b.json too")]
    [InlineData("game-config/c.json", """{"shop":{"prices":[2]}}""", "\"shop.prices\" stands in game-config/b.json too")]
    [InlineData("game-config/c.json", """{"x":1,"x":2}""", "'x'")]
    [InlineData("game-config/c.json", "{\n\n,", "line 3: ")]
    [InlineData("game-config/c.json", "null", "object")]
    [InlineData("game-config/c.json", """{"gameConfig":null}""", "gameConfig")]
    [InlineData("game-config/c.json", """{"featureToggles":{"third":"true"}}""", "featureToggles.third")]
    [InlineData("game-config/c.json", """{"gameplayDefaults":{"lives":5}}""", "gameplayDefaults.lives")]
    [InlineData("game-config/c.json", """{"gameplayDefaults":{"state_migration_mode":"Phase2On"}}""", "state_migration_mode")]
    [InlineData("game-config/c.json", """{"cardsTrading":{"limit":"5.5"}}""", "cardsTrading.limit")]
    [InlineData("game-config/c.json", """{"hardCurrencyProducts":{}}""", "hardCurrencyProducts.realCurrencyProducts")]
    [InlineData("client-config.json", "{}", "check_age_verification_v2")]
    [InlineData("additional-config.json", """{"ContentPacksRewards":[{"Index":"one"}]}""", "ContentPacksRewards[0].Index")]
    [InlineData("sticky-config/c.json", """{"improvedGae":[null]}""", "improvedGae[0]")]
    [InlineData("levels.json", """{"teachingLevels":0,"levels":[{"boards":[{"levelId":"first"}]}]}""", "levels[0].boards[0].levelId")]
    [InlineData("levels.json", """{"teachingLevels":1,"levels":[{"boards":[{"levelId":"1"}]}]}""", "teachingLevels")]
    [InlineData("calendar/c.json", """{"events":{"race":{"type":"fair","runs":[{"day":29,"days":1}]}}}""", "events.race.runs[0].day")]
    [InlineData("calendar/c.json", """{"events":{"race":{"type":"fair","runs":[{"day":1,"days":1},{"day":28,"days":2}]}}}""", "overlap")]
    [InlineData("calendar/c.json", """{"events":{"race":{"type":"fair","formLevel":3,"repeat":"month"}}}""", "events.race.formLevel")]
    [InlineData(
        "calendar/c.json", """{"events":{"race":{"type":"fair","repeat":"month","data":{"prize":[{"type":"basic","subType":3,"amount":1}]}}}}""", "events.race.data.prize[0].subType")]
    [InlineData("compensations.json", """{"outage":{"gifts":[{"subType":3,"amount":5}]}}""", "outage.gifts[0].subType")]
    [InlineData("compensations.json", """{"outage":{"gifts":[{"subType":12,"amount":5}]}}""", "outage.gifts[0].rewardType")]
    [InlineData("game-config/c.json", """{"prize":[{"type":"basic","subType":4,"amount":-5}]}""", "prize[0].amount")]
    [InlineData("game-config/c.json", """{"prize":[{"type":"chest","amount":1,"giftItem":[{"type":"basic","subType":4,"amount":5}]}]}""", "prize[0].giftItems")]
    [InlineData("game-config/c.json", """{"prize":[{"type":"basic","subType":4,"amout":5}]}""", "prize[0].amount")]
    [InlineData("game-config/c.json", """{"prize":[{"type":"pack","name":"pack_green"}]}""", "prize[0].amount")]
    [InlineData("game-config/c.json", """{"prize":[{"type":"pack","amount":1}]}""", "prize[0].name")]
    [InlineData("game-config/c.json", """{"prize":[{"type":"packs","name":"pack_green","amount":1}]}""", "prize[0].type")]
    [InlineData("game-config/c.json", """{"packs":[{"type":0,"giftType":12,"amount":1}]}""", "packs[0].type")]
    [InlineData("game-config/c.json", """{"packs":[{"type":0,"giftType":4,"amout":1}]}""", "packs[0].amount")]
    public async Task A_bad_document_stops_the_start_and_names_file_and_member(string file, string text, string member)
    {
        WriteContent(file, text);

        var refusal = await Assert.ThrowsAsync<StartException>(Start);

        Assert.StartsWith($"{file}: ", refusal.Message);
        Assert.Contains(member, refusal.Message);
    }

    [Fact]
    public async Task An_edit_gives_a_new_version_and_a_push_and_a_bad_one_leaves_it_in_force()
    {
        var (ann, socket) = (await LogIn(), await Connect());
        await socket.Heard("config-updated");
        var first = await Assign(ann);

        WriteContent("game-config/a.json", """{"featureToggles":{"first":false}}""");
        Server.CatchUp();
        var second = await Assign(ann);
        Assert.True(second.Version != first.Version && second.Timestamp > first.Timestamp);
        AssertJson($$"""{"profileName":"everybody","profileVersion":{{second.Timestamp}}}""", Assert.Single(await socket.Heard("config-updated")));

        WriteContent("game-config/a.json", """{"featureToggles":{"first":0}}""");
        Server.CatchUp();
        Server.CatchUp();
        Assert.Contains("game-config/a.json: \"featureToggles.first\"", Assert.Single(TakeErrors()));
        Assert.Equal(second, await Assign(ann));
        Assert.Empty(await socket.Heard("config-updated"));
    }

    [Fact]
    public async Task Neither_a_restart_nor_new_spacing_changes_the_version()
    {
        var before = await Assign(await LogIn());

        WriteContent("game-config/a.json", """{ "featureToggles": { "first": true } }""");
        Pass(days: 1);
        await Start();

        var ann = await LogIn();
        Assert.Equal(before, await Assign(ann));
        Assert.Equal(before.Timestamp, (long)ann.Login["profileData"]!["changeTimestamp"]!);
    }

    [Fact]
    public async Task The_sticky_and_the_additional_configuration_are_content()
    {
        WriteContent("sticky-config/quest.json", """{"improvedGae":[{"id":"q"}]}""");
        WriteContent("additional-config.json", """{"ContentPacksRewards":[{"Index":0,"Name":"first"}]}""");
        var (ann, socket) = (await LogIn(), await Connect());

        var sticky = await ann.Post($"{ann.Own}/client-config/get-sticky-config", """{"level":3,"activatedSections":{"improvedGae":{"id":""}}}""");
        await socket.Send("minigame", "getAdditionalConfig");

        AssertJson("""{"gameConfig":{"improvedGae":[{"id":"q"}],"calendricFortunePathEvents":[]}}""", sticky.Body);
        AssertJson("""{"ContentPacksRewards":[{"Index":0,"Name":"first"}]}""", Assert.Single(await socket.Heard("additionalConfig")));
    }

    [Theory]
    [InlineData("", null)]
    [InlineData("q-20270201", null)]
    [InlineData("q-20261109", "q-20261109")]
    [InlineData("q-20991109", null)]
    [InlineData("other-20261109", null)]
    public async Task A_player_gets_the_weekly_quests_to_come_and_the_one_that_was_left_open(string joined, string? old)
    {
        WriteContent("sticky-config/quest.json", """
            {"improvedGae":[{"id":"q","weekly":true,"time":{"startedDays":1,"startTime":"09:00","duration":"168"}}]}
            """);
        var ann = await LogIn();

        var answer = await ann.Post($"{ann.Own}/client-config/get-sticky-config", Json.Write(new { activatedSections = new { improvedGae = new { id = joined } } }));

        var quests = answer.Body["gameConfig"]!["improvedGae"]!.AsArray();
        var weeks = Enumerable.Range(0, 10).Select(week => $"q-{new DateTime(2027, 1, 25).AddDays(7 * week):yyyyMMdd}");
        Assert.Equal(old == null ? weeks : weeks.Prepend(old), quests.Select(quest => (string?)quest!["id"]));
        Assert.All(quests, quest => Assert.Equal(7 * 24 * 60 * 60 * 1000, (long)quest!["endDate"]! - (long)quest["startDate"]!));
    }

    private static async Task<(string Version, long Timestamp)> Assign(Player player)
    {
        var answer = (await player.Post($"{player.Own}/client-config/assign-config-version")).Body;
        return ((string)answer["configVersion"]!, (long)answer["profileTimestamp"]!);
    }
}
