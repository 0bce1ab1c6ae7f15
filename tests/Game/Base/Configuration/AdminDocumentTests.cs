using System.Text.Json.Nodes;
using System.Text.RegularExpressions;
using Oravine.Game.Base.Analytics.InHouse;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Configuration.Sections;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Network.ClientConfiguration;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Purchases;
using Oravine.Game.Economy.Store.Rounding;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Sales;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.WinStreak;
using Oravine.Game.Teams.CardAlbums;
using Oravine.Game.Teams.Service;

namespace Oravine.Game.Tests.Base.Configuration;

/// <summary>The backend's document: how it is read, merged with the remote values, and handed to the features.</summary>
public sealed class AdminDocumentTests : IDisposable
{
    private const string EightLives = """{ "gameplayConfig_lives": { "IsLife": true, "MaxLifeCount": 8, "LifeRefillDurationInSeconds": 600 } }""";

    private readonly TestGame _game = new() { Level = 12 };

    private ConfigurationResolver Resolver => _game.Get<ConfigurationResolver>();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData("admin", 8)]
    [InlineData("firebase", 5)]
    [InlineData(null, 5)]
    public void The_section_control_decides_who_sets_the_most_lives(string? source, int lives)
    {
        _game.Backend.Configure(EightLives);
        if (source != null)
            Control($$"""{ "gameplayConfig_lives": { "source": "{{source}}" } }""");

        _game.Start();

        Assert.Equal(lives, LifeSystemData.MaxLifeCount);
        Assert.Equal(source ?? "firebase", GlobalConfigurationSourceCreator.Instance!.GetConfigSourceStringByConfigName("gameplayConfig_lives"));
    }

    [Fact]
    public void A_claimed_section_that_is_missing_is_named_and_the_lobby_opens_with_the_remote_value()
    {
        _game.Start();
        Apply("""{ "sectionsControl": { "gameplayConfig_lives": {} }, "gameConfig": {} }""");
        _game.ExpectError("takes \"gameplayConfig_lives\" from the backend's document, which lacks it");
        _game.ExpectError("\"gameplayConfig_lives\" can't be used");

        _game.Finish(Resolver.Run());

        Assert.Equal(5, LifeSystemData.MaxLifeCount);
    }

    [Fact]
    public void The_sections_that_only_the_backend_has_reach_their_owners()
    {
        _game.Start();

        Apply("""
            { "gameConfig": {
              "featureToggles": { "new_levelchest_on": true, "global_rounding_rules": true },
              "gameplayDefaults": { "blackListAnalytics": "a, b", "weakConnectionAlertDelay": "3" },
              "teamconfig": { "teams_unlock_level": 24 },
              "gameplayConfig_globalRoundingRules": [{ "fromAmount": 100, "roundToAmount": 10 }],
              "improveLevelChest": { "loopingLastChestCount": 2, "levelChestRewards": [{ "level": 5 }] },
              "gaeToggle": { "gaeKind": 3 },
              "fortunePathKind": 3,
              "hardCurrencyProducts": { "realCurrencyProducts": { "a": { "sku": "gem.box", "price": 4.99 } } },
              "areYouSure": { "MaxAchievementsToShow": 2 },
              "dailyPuzzleSettings": { "dailyQuestUnlockLevel": 21 },
              "unlockLevels": { "album": 18 },
              "cardsTrading": { "limit": "5" },
              "contentPacks": [{ "name": "first" }]
            } }
            """);

        var flags = LiveOpsFeatureFlagConfigData.Instance.model;
        Assert.Equal((GaeKind.ImprovedCalendricGae, WinStreakKind.Calendric), (flags.gaeKind, flags.winStreakKind));
        Assert.Equal("admin", _game.Get<IConfigurationSourceCreator>().GetGAEConfigSource());
        Assert.Equal(24, _game.Get<TeamsConfiguration>().UnlockLevel);
        Assert.Equal(3, OnlineOnlyConfigData.Instance.model.weakConnectionAlertDelay);
        Assert.Equal(["a", "b"], VRLogConfigData.Instance.model.BlackListAnalytics);
        Assert.True(GlobalRoundingConfigData.Instance.model is { globalRoundingRulesEnabled: true, roundingRules.Count: 1 });
        Assert.True(ImprovedLevelChestConfigData.Instance.model is { improvedLevelChestEnabled: true, loopingLastChestCount: 2 });
        Assert.True(_game.Get<IIapService>().GetInAppModel("gem.box") is { price: "$4.99", availableToPurchase: false });
        Assert.Equal([("gem.box", 4.99m)], ((SkuPriceMatcher)_game.Get<ISkuPriceMatcher>()).Ladder);
        Assert.Equal(2, ((AreYouSureService)_game.Get<IAreYouSureService>()).Config!.MaxAchievementsToShow);
        Assert.Equal((21, 21), (BlueHeartsSystemData.UnlockLevel, DailyPuzzleFtueData.Instance.model.DailyPuzzleUnlockLevel));
        Assert.Equal((18, 5), (_game.Get<IUnlockLevelsData>().GetUnlockLevel("album"), _game.Get<ICardsTradingConfigDataProvider>().Limit));
        Assert.Equal("first", Resolver.CollectionScreenPacksConfig!.Single().Name);
    }

    [Fact]
    public void A_section_that_cannot_be_read_costs_only_itself_and_names_are_matched_exactly()
    {
        _game.Start();
        _game.ExpectError("Failed to read property from game config: unlockLevels");
        _game.ExpectError("Can not convert key Hammer");

        var config = Read("""
            { "unlockLevels": [1], "FeatureToggles": { "a": true }, "tutorials": { "boosterTutorials": { "claw": { "split_index": 2 }, "Hammer": {} } } }
            """);

        Assert.Null(config.UnlockLevels);
        Assert.Null(config.FeatureToggles);
        Assert.Equal([(BoosterType.Claw, 2)], config.Tutorials!.BoosterTutorialDataByType!.Select(entry => (entry.Key, entry.Value.SplitIndex)));
    }

    [Fact]
    public void Level_lists_are_read_up_to_the_first_absent_one_and_their_expert_levels_checked()
    {
        const string level = """[{ "uniqTileBoardModels": [{ "levelId": "L7", "isExpertLevel": true }] }]""";
        _game.Start();
        var parser = _game.Get<AdminParser>();

        Read($$"""{ "SecondFullRandomLevelsV2": {{level}} }""");
        Assert.Empty(parser.LevelDataModels!.LevelData);

        _game.ExpectError("[ExpertLevel] Main level L7 must have exactly 2 splits (fallback + expert), found 1");
        _game.ExpectError("[ExpertLevel] Main level L7 first split must be fallback (not expert)");
        Read($$"""{ "FullRandomLevelsV2": null, "SecondFullRandomLevelsV2": {{level}}, "QiroMasterLoopingLevelOrderGroupV2": {{level}} }""");
        Assert.Equal(["SecondFullRandomLevelsV2"], parser.LevelDataModels!.LevelConfig.Keys);
    }

    [Fact]
    public void The_simulation_reports_how_the_two_sources_compare()
    {
        _game.Start();
        Apply("""
            { "sectionsControl": {
                "dailyPuzzle": { "simulate": true }, "gameplayConfig_lives": { "simulate": true }, "nothing": { "simulate": true },
                "teamconfig": { "simulate": true }, "store_saleConfig": { "simulate": true }, "boosters_inLevel": {} },
              "gameConfig": { "dailyPuzzle": { "DailyQuestUnlockAfter": 10 }, "gameplayConfig_lives": { "MaxLifeCount": 8 } } }
            """);
        _game.ExpectError("gameplayConfig_lives differs");
        _game.ExpectError("No property of name: nothing exists in GameConfig");
        _game.ExpectError("store_saleConfig admin is null while firebase is not");

        _game.Finish(Resolver.RunSimulation(_game.Get<FirebaseParser>().ResolveToGameConfig(), Resolver.AdminConfiguration));
        _game.Settle();
        _game.SendReports();

        var reported = _game.Metrics("client_config_simulation");
        Assert.Equal(5, reported.Count);
        Assert.All(
            ["equal", "different", "section_unknown", "equal_null", "admin_null_firebase_not"],
            result => Assert.Contains(reported, line => Regex.IsMatch(line, $@"\b{result}\b")));
    }

    [Fact]
    public void The_leagues_level_orders_keep_their_numbering_without_gaps()
    {
        UniqTileCountLevelModel[] second = [], fourth = [new([], 1, false)], tenth = [new([], 2, false)];
        var config = new GameConfig { QiroMasterLevelOrderGroup10 = tenth, QiroMasterLevelOrderGroup4 = fourth, QiroMasterLevelOrderGroup2 = second };

        Assert.Equal([second, fourth, tenth], UpdateResolvedRuntimeDataCommand.GetQiroMasterLevelOrderGroups(config));
    }

    [Theory]
    [InlineData("attempt_win", LevelDifficulty.SuperHard, 3)]
    [InlineData("attempt_win", LevelDifficulty.Hard, 1)]
    [InlineData("attempt_win", LevelDifficulty.Expert, 1)]
    [InlineData("attempt_win", LevelDifficulty.Normal, 1)]
    [InlineData("other", LevelDifficulty.SuperHard, 1)]
    public void Harder_levels_multiply_only_where_the_section_says_so(string action, LevelDifficulty difficulty, int multiplier)
    {
        var config = Json.Read<GameConfig>("""{ "multipliers": { "gae": { "attempt_win": { "hardLevelMultiplier": 0, "superHardLevelMultiplier": 3 } } } }""")!;

        Assert.Equal(multiplier, LevelDifficultyMultipliers.GetMultiplier(config.Multipliers, "gae", action, difficulty));
    }

    private void Control(string entries) => _game.Backend.Edit("game-config", document => document["sectionsControl"] = JsonNode.Parse(entries));

    private void Apply(string document) => _game.Finish(Resolver.ParseAdminOnlyConfiguration(Json.Tree(document)));

    private GameConfig Read(string sections) => _game.Get<AdminParser>().Resolve(Json.Tree($$"""{ "gameConfig": {{sections}} }"""))!;
}
