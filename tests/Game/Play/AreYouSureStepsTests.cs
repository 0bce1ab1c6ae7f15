using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.AreYouSure.Achievements;
using Oravine.Game.Play.AreYouSure.Converters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels.Expert;
using static Oravine.Game.Play.AreYouSure.AreYouSureReason;

namespace Oravine.Game.Tests.Play;

/// <summary>Which steps the pop-up has for each reason and player, and what its last step warns of.</summary>
public sealed class AreYouSureStepsTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 14 }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Each_reason_has_its_steps()
    {
        const GameState normal = GameState.NORMALSEQUENCE;
        (AreYouSureReason Reason, GameState State, bool IsLimitless, string Steps)[] cases =
        [
            (OutOfSpace, normal, false, "Out of Space! > OutOfSpace+offer > OutOfSpaceLoseLife"),
            (OutOfSpace, normal, true, "Out of Space! > OutOfSpace+offer"),
            (OutOfSpace, GameState.DAILYQUEST, true, "Out of Space! > OutOfSpace+offer > DailyPuzzleLoseLife"),
            (OutOfTime, normal, false, "Out of Time! > OutOfTime+offer > OutOfTimeLoseLife"),
            (Bomb, normal, false, "Kaboom! > HoleBombFree > HoleBombLoseLife"),
            (CupcakeTray, normal, false, "Cupcake Blocked! > CupcakeTray+offer > QuitLoseLife"),
            (Ice, GameState.DAILYQUEST, false, "Ice Blocked! > Ice+offer > QuitDailyPuzzle"),
            (Quit, normal, false, "QuitLoseLife"),
            (Quit, normal, true, "QuitGeneral"),
        ];
        foreach (var (reason, state, isLimitless, steps) in cases)
            Assert.Equal(steps, Describe(Convert(reason, state, isLimitless)));

        while (_game.Get<IAreYouSureReviveService>().UseFreeBomb())
            _game.Get<IGumbrookGameDataModel>().UseFreeOutOfSpace();
        Assert.Equal("Kaboom! > HoleBomb+offer > HoleBombLoseLife", Describe(Convert(Bomb)));
        Assert.Throws<ArgumentOutOfRangeException>(() => Convert((AreYouSureReason)11));
    }

    [Fact]
    public void Achievements_show_where_the_configuration_lists_them_and_in_its_order()
    {
        var config = new AreYouSureConfigData
        {
            MaxAchievementsToShow = 2,
            AchievementPriorities = [Entry("late", 5), Entry("early", 1), Entry("tie", 1), Entry("empty", 0), Entry("daily", 0, GameState.DAILYQUEST)],
        };
        IAreYouSureAchievement[] all = [new Stake("late", 1), new Stake("tie", 2), new Stake("early", 3), new Stake("empty", 0), new Stake("daily", 4), new Stake("unlisted", 5)];

        var data = Convert(Quit, config: config, achievements: all);

        Assert.Equal("QuitAchievement", Describe(data));
        Assert.Equal(
            """{"achievement_1_type":"tie","achievement_1_subtype":"","achievement_1_amount":2,"achievement_2_type":"early","achievement_2_subtype":"","achievement_2_amount":3}""",
            data.AnalyticsDataWrapper.Achievements);
        Assert.Equal("null", Convert(Quit, achievements: all).AnalyticsDataWrapper.Achievements);
        Assert.Null(Convert(Quit, config: config).AnalyticsDataWrapper.Achievements);
    }

    [Fact]
    public void Whatever_is_lost_is_named_in_its_order()
    {
        var config = new AreYouSureConfigData { MaxAchievementsToShow = 4, AchievementPriorities = [Entry("cup", 0), Entry("ExpertLevel", 2)] };
        var (cup, chance) = (new Stake("cup", 5), new Stake("ExpertLevel", 200) { ContentData = new ExpertLevelAreYouSureContentItemData(200, 1) });

        Assert.Equal(("QuitLoseLife", "null"), Lost(new Stake("unlisted", 1)));
        Assert.Equal(("QuitAchievement", "cup ExpertLevel"), Lost(chance, cup));
        Assert.Equal(("QuitAchievement", "ExpertLevel"), Lost(chance));

        (string, string) Lost(params IAreYouSureAchievement[] all)
        {
            var data = Convert(Quit, config: config, achievements: all);
            var names = data.AnalyticsDataWrapper.Achievements!;
            return (Describe(data), names == "null" ? names : string.Join(' ', JObject.Parse(names).Properties().Where(field => field.Name.EndsWith("_type")).Select(field => field.Value)));
        }
    }

    [Fact]
    public void An_achievement_has_its_template_from_the_start_of_a_level_to_the_lobby()
    {
        var (before, during) = (new Stake("before", 1), new Stake("during", 1));
        var areYouSure = _game.Get<IAreYouSureService>();
        areYouSure.RegisterToContentFlow(before);
        Assert.Null(before.ContentPrefab);

        _game.EnterLevel();
        areYouSure.RegisterToContentFlow(during);
        _game.Step();
        Assert.Equal((true, true), (before.ContentPrefab?.Exists, during.ContentPrefab?.Exists));

        _game.GoHome();
        Assert.False(before.ContentPrefab!.Exists);
    }

    private static AreYouSureAchievementPriorityData Entry(string type, int priority, GameState state = GameState.NORMALSEQUENCE) =>
        new() { Type = type, SubType = "", Priority = priority, GameState = state };

    private static string Describe(AreYouSureViewData data) => string.Join(" > ", data.AreYouSureSteps.Select(step => string.Concat(
        step.ComponentsData.Select(component => component switch
        {
            AreYouSureStripComponentData strip => strip.StripDefaultText,
            AreYouSureContentComponentData content => $"{content.ContentType}",
            AreYouSureBannerComponentData => "+offer",
            _ => "",
        }))));

    private AreYouSureViewData Convert(
        AreYouSureReason reason, GameState state = GameState.NORMALSEQUENCE, bool isLimitless = false, AreYouSureConfigData? config = null,
        IAreYouSureAchievement[]? achievements = null) => AreYouSureDataConverterFactory.GetConverter(reason, new(
        config, state, LevelDifficulty.Normal, new Standing(isLimitless), _game.Get<IAreYouSureActions>(), achievements ?? [],
        _game.Get<IAreYouSureReviveService>(), _game.Get<IConfigDefaultsService>())).GetViewData();

    private sealed record Standing(bool HasLimitlessLife, bool HasJoinedQiroMaster = false) : IAreYouSureDataProvider;

    private sealed record Stake(string Type, int Amount) : IAreYouSureAchievement
    {
        public string SubType => "";

        public IAsset ContentAsset => new ResourceAsset(GoldenTilesAreYouSureAchievement.Asset);

        public AreYouSureItemTemplate? ContentPrefab { get; set; }

        public IAreYouSureContentItemData ContentData { get; init; } = new GoldenTilesAreYouSureContentItemData(Amount, IsStreakQuest: false);

        public bool ShouldDisplay() => Amount > 0;
    }
}
