using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Configuration.Remote;
using Oravine.Game.Base.Configuration.Steps;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Home.Startup.Sdks;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Tests.Base.Configuration;

/// <summary>The built-in and remote values, on both of their ways to the data areas.</summary>
public sealed class RemoteValuesTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    private KeySteps Keys => _game.Get<ConfigurationSteps>().Keys;

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_shipped_values_fill_every_section_that_has_a_remote_key_and_no_other()
    {
        var remote = Parser("{}").ResolveToGameConfig();

        var documents = GameConfigSections.ByName.Values.Where(member => member.IsDefined(typeof(RemoteDocumentAttribute), inherit: false)).ToList();
        Assert.NotEmpty(documents);
        Assert.All(documents, member => Assert.NotNull(member.GetValue(remote)));
        Assert.Null(remote.FeatureToggles);
        Assert.Null(remote.RemoteLocalizationConfigDataModel);
        Assert.Equal((5, 1800, 10), (LifeSystemData.MaxLifeCount, LifeSystemData.LifeRefillDurationInSeconds, QuestData.DailyQuestUnlockAfter));
        Assert.True(PlayerData.IsInAppVerificationEnabled);
        Assert.True(LiveOpsFeatureFlagConfigData.Instance.model.storeSaleConfigEnabled);
    }

    [Fact]
    public void A_remote_value_overrides_the_built_in_one_and_a_price_arrives_at_its_owner()
    {
        ApplyKeys("""
            {
              "MaxLifeCount": 7, "IsTimer": " TRUE ", "IsCameraZoom": "yes", "CongratsMessages": "a,,b", "ThemeChangePeriodDynamic": "", "Unknown": "x",
              "LevelBasedEconomyDataModel": "{ 'levelSteps': [{ 'startLevel': 0, 'finishLevel': 99, 'refillPrice': 123 }] }"
            }
            """);

        Assert.Equal((7, true, false), (LifeSystemData.MaxLifeCount, GameSettingsData.IsTimer, GameSettingsData.IsCameraZoom));
        Assert.Equal(["a", "", "b"], GameSettingsData.CongratsMessages);
        Assert.Empty(GameSettingsData.ThemeChangePeriodDynamic);
        Assert.Equal(123, _game.Get<IPriceService>().GetRefillPrice());
    }

    [Fact]
    public void A_number_that_only_the_parser_reads_stops_the_later_keys_but_arrives_through_the_sections()
    {
        const string values = """{ "MaxLifeCount": "1,000", "ExtraTileCount": "4", "GoldPerLevel": "77" }""";
        _game.ExpectError("Firebase initialization failed");

        ApplyKeys(values);
        Assert.Equal((4, 5, 5), (GameSettingsData.ExtraTileCount, LifeSystemData.MaxLifeCount, GameSettingsData.GoldPerLevel));
        Assert.Contains(_game.Logged, line => line.Text.Contains("\"MaxLifeCount\" can't be used"));
        Assert.False(BaseData.PreventObscuredSave);

        _game.Services.Create<UpdateResolvedRuntimeDataCommand>().Execute(Parser(values).ResolveToGameConfig());
        Assert.Equal(1000, LifeSystemData.MaxLifeCount);
    }

    [Fact]
    public void Without_remote_values_the_built_in_ones_are_applied_only_by_a_new_build()
    {
        LifeSystemData.MaxLifeCount = 9;
        ApplyKeys(null);
        Assert.Equal(9, LifeSystemData.MaxLifeCount);

        PlayerData.Version = "0.9.0";
        ApplyKeys(null);
        Assert.Equal((5, PlatformApplication.Version), (LifeSystemData.MaxLifeCount, PlayerData.Version));
    }

    [Theory]
    [InlineData("12.0", 12)]
    [InlineData("(3)", -3)]
    [InlineData(" 7 ", 7)]
    [InlineData("12.5", null)]
    [InlineData("", null)]
    public void The_parser_reads_whole_numbers_in_any_style(string text, int? number)
    {
        var parser = Parser($$"""{ "rate_us_show_level": "{{text}}" }""");

        if (number == null)
            Assert.EndsWith("the key is: rate_us_show_level", Assert.Throws<FormatException>(parser.ResolveToGameConfig).Message);
        else
            Assert.Equal(number, parser.ResolveToGameConfig().GameplayConfigRateUs!.RateUsShowLevel);
    }

    [Fact]
    public void An_empty_document_leaves_its_section_empty_and_a_broken_one_is_named()
    {
        Assert.Null(Parser("""{ "BoosterConfigModel": "" }""").ResolveToGameConfig().BoosterConfigModel);
        Assert.Contains("BoosterConfigModel", Assert.Throws<ConfigurationException>(Parser("""{ "BoosterConfigModel": "{" }""").ResolveToGameConfig).Message);
    }

    [Fact]
    public void The_cache_file_holds_the_document_but_not_the_key_of_the_ad_network()
    {
        var parser = Parser("""{ "max_sdk_key": "very secret", "OrderGeneratorOption": "2" }""");

        parser.CacheFirebaseConfig(parser.ResolveToGameConfig());
        _game.Settle();

        var text = File.ReadAllText(_game.Get<IFileSystem>().GetFullPath(FirebaseParser.CachedConfigurationFilename, TargetDirectory.Cache));
        Assert.DoesNotContain("very secret", text);
        Assert.Equal("Algorithm", (string?)Json.Tree(text)["levels_boardBehavior"]!["OrderGeneratorOption"]);
    }

    [Theory]
    [InlineData("0.234", 0)]
    [InlineData("0.235", 0)]
    [InlineData("1.0.3", 40)]
    public void The_coin_queue_is_settled_only_after_a_version_that_is_a_number(string version, int left)
    {
        (PlayerData.Version, PlayerData.Instance.model.coinQueue) = (version, 40);

        ConfigInitializer.CheckCoinAndLotusQueue();

        Assert.Equal(left, PlayerData.Instance.model.coinQueue);
    }

    [Fact]
    public void A_key_that_stands_twice_and_a_missing_document_are_errors()
    {
        Assert.Throws<ArgumentException>(new LocalConfigScriptableObject("{}", [new("MaxLifeCount", "5")]).ToDictionary);
        Assert.Contains("Nowhere.json", Assert.Throws<FileNotFoundException>(() => InitialModels.Text("Nowhere")).Message);
    }

    private void ApplyKeys(string? remoteValues)
    {
        var provider = Provider(remoteValues);
        var stage = _game.Services.Create<StaggeredSDKInitializer>(_game.Services.Create<FirebaseInitializer>(provider), provider);
        _game.Finish(stage.InitializeCriticalAfterLoading(new(() => LocalConfigScriptableObject.BuiltIn(Keys), Keys), CancellationToken.None));
    }

    private FirebaseParser Parser(string remoteValues)
    {
        var provider = Provider(remoteValues);
        Assert.True(_game.Finish(provider.FirebaseRemoteConfig.FetchAsync()));
        return _game.Services.Create<FirebaseParser>(provider);
    }

    // The shipped remote values as a designer has edited them; none for a file that is gone.
    private EditedValues Provider(string? edits)
    {
        var file = Path.Combine(_game.DataFolder, $"{Guid.NewGuid()}.json");
        if (edits != null)
        {
            var values = JObject.Parse(File.ReadAllText(ContentFolder.File("settings/firebaseDefaultConfig.json")));
            values.Merge(JObject.Parse(edits));
            File.WriteAllText(file, values.ToString());
        }

        return new(new FirebaseLocalRemoteConfig(file, () => LocalConfigScriptableObject.BuiltIn(Keys).ToDictionary()));
    }

    private sealed record EditedValues(IFirebaseRemoteConfig FirebaseRemoteConfig) : IFirebaseInstanceProvider
    {
        public FirebaseInstallations FirebaseInstallations => throw new NotSupportedException();

        public string? AnalyticsInstanceId => null;

        public Task<DependencyStatus> CheckAndFixDependenciesAsync() => Task.FromResult(DependencyStatus.Available);

        public Task InitializeAnalyticsInstanceIdAsync() => Task.CompletedTask;
    }
}
