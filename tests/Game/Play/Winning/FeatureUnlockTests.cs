using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.Winning.Unlocks;
using Oravine.Game.Teams.Screens;
using Oravine.Game.Tests.Teams;

namespace Oravine.Game.Tests.Play.Winning;

public sealed class FeatureUnlockTests : IDisposable
{
    // What a board's document holds when the blocker is on it.
    private static readonly Dictionary<string, Func<JsonNode, bool>> BlockerMarks = new()
    {
        ["hiddenShooter"] = Has("shooter", "\"hidden\""), ["connectedShooters"] = Has("shooter", "blocker_group"), ["ice"] = Has("shooter", "\"Ice\""),
        ["bigBlock"] = Has("merged_cell"), ["mysteryBlocks"] = Has("regular_cell", "\"hidden\""), ["lock"] = Has("queue_lock"),
        ["crate"] = Has("shooter", "\"Crate\""), ["pencil"] = Has("gate_cell"), ["weight"] = Has("queue_lock", "\"Weight\""), ["chain"] = Has("chain"),
        ["accordion"] = Has("accordion_cell"), ["barrier"] = Has("blocked_area"), ["sleepyJelly"] = Has("shooter", "toggled_component"),
        ["brickWall"] = Has("removable_wall"), ["halfJelly"] = Has("pair_shooter"), ["colourTube"] = Has("color_changing_cell"),
        ["nestingJelly"] = Has("nesting_jelly"), ["cow"] = Has("cow"), ["cupcakes"] = Has("cupcake_tray"),
    };

    private readonly TestGame _game = new() { Level = 5, HasUnlocks = true };

    private IWinScreenFeatureProgressService Unlocks => _game.Get<IWinScreenFeatureProgressService>();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void The_win_that_reaches_an_unlock_announces_it_and_begins_the_bar_of_the_next()
    {
        StartWith("""{ "Boosters": { "merger": 10 }, "PreBoosters": { "bomb": 6 }, "Features": { "teams": 30, "gae": 7 } }""");
        _game.WinLevel();
        _game.RunUntil(() => _game.IsVisible("Current unlock"));
        Assert.Equal("4/5", _game.Text("Current unlock/ProgressBar"));

        _game.RunUntil(() => _game.CanPress("Great"));
        Assert.Equal(("5/5", "Firework", false), (_game.Text("Current unlock/ProgressBar"), _game.Text("FeatureUnlock/Header"), _game.IsVisible("CONTINUE")));
        _game.Press("Great");
        _game.RunUntil(() => _game.IsVisible("Current unlock/Tick"));
        _game.RunUntil(() => _game.CanPress("CONTINUE"));
        Assert.Equal(("0/5", "Next: Magnet"), (_game.Text("Next unlock/ProgressBar"), _game.Text("Next unlock/Title")));

        _game.Press("CONTINUE");
        _game.Run(1);
        _game.WinLevel();
        _game.RunUntil(() => _game.IsVisible("Current unlock"));
        Assert.Equal("0/5", _game.Text("Current unlock/ProgressBar"));
        _game.Run(2);
        Assert.Equal(("1/5", true), (_game.Text("Current unlock/ProgressBar"), _game.CanPress("CONTINUE")));
    }

    [Fact]
    public void Of_several_unlocks_of_one_level_the_first_is_announced()
    {
        StartWith("""{ "Boosters": { "merger": 5, "claw": 9 }, "PreBoosters": { "bomb": 6 } }""");
        _game.WinLevel();
        _game.RunUntil(() => _game.CanPress("Great"));
        Assert.Equal("Magnet", _game.Text("FeatureUnlock/Header"));
        _game.Press("Great");
        _game.RunUntil(() => _game.CanPress("CONTINUE"));
        Assert.Equal("0/4", _game.Text("Next unlock/ProgressBar"));
    }

    [Fact]
    public void An_unlock_of_the_next_win_says_so_instead_of_a_count()
    {
        StartWith("""{ "Boosters": { "merger": 5, "claw": 6 } }""");
        _game.WinLevel();
        _game.PressWhenReady("Great");
        _game.RunUntil(() => _game.CanPress("CONTINUE"));
        Assert.Equal(("Next: Claw", "Just one more win!"), (_game.Text("Next unlock/Title"), _game.Text("Next unlock/ProgressBar")));
    }

    [Theory]
    [InlineData(7, "bomb", "merger", 2, 5, null)]
    [InlineData(10, "bomb", "merger", 5, 5, null)]
    [InlineData(4, "firstItem", "bomb", 4, 5, "merger")]
    public void Progress_counts_from_the_last_unlock(int progress, string previous, string current, int done, int target, string? next)
    {
        StartWith("""{ "Boosters": { "merger": 10 }, "PreBoosters": { "bomb": 6 } }""");
        PlayerData.Progress = progress;
        var data = Unlocks.GetWinScreenFeatureProgressData()!;
        Assert.Equal(
            (previous, current, done, target, next),
            (data.PreviousFeatureName, data.CurrentFeatureName, data.CurrentFeatureProgress, data.CurrentFeatureTarget, data.NextFeatureName));
    }

    [Fact]
    public void On_one_level_teams_come_first_and_then_the_categories_by_their_priority()
    {
        _game.Bind = services => services.Instance<ITeamsTutorialService>(new TeamsAt(8));
        StartWith("""{ "Boosters": { "claw": 8, "merger": 8 } }""");
        var list = ((WinScreenFeatureProgressService)Unlocks).GetAllFeaturesSortedList(
            new() { Boosters = new() { ["claw"] = 8 }, PreBoosters = new() { ["joker"] = 9 }, Blockers = new() { ["ice"] = 8 }, Features = new() { ["teams"] = 2 } },
            ["blockers", "boosters", "features"]);

        Assert.Equal(["firstItem", "teams", "joker", "ice", "claw"], list.Select(unlock => unlock.Name));
        Assert.Equal(((true, "claw"), (false, null)), (Unlocks.TryGetUnlockedBoosterAtLevel(8), Unlocks.TryGetUnlockedBoosterAtLevel(9)));
    }

    [Fact]
    public void Everything_shipped_is_announced_with_picture_and_texts_by_the_win_before_its_first_level()
    {
        _game.Start();
        var section = _game.Get<IReadOnlyConfigurationResolver>().AdminConfiguration!.LevelCompleteFeatureUnlock!.FeatureUnlockElementsWrapper!;
        var unlocks = ((WinScreenFeatureProgressService)Unlocks).GetAllFeaturesSortedList(section.FeatureUnlockElements!, section.PriorityList).Skip(1).ToList();
        var defaults = _game.Get<IConfigDefaultsService>();
        var boards = Directory.GetFiles(ContentFolder.File("boards"), "*.json")
            .Select(file => (Level: int.Parse(Path.GetFileName(file).Split('-')[0]), Elements: JsonNode.Parse(File.ReadAllText(file))!["elements"]!.AsArray()))
            .OrderBy(board => board.Level).ToList();
        var firstLevels = BlockerMarks
            .Select(blocker => (blocker.Key.ToLowerInvariant(), boards.First(board => board.Elements.Any(element => blocker.Value(element!))).Level))
            .Concat(Enum.GetNames<BoosterType>().Select(name => Configured("booster", name)))
            .Concat(Enum.GetNames<PreBoosterKind>().Skip(1).Select(name => Configured("prebooster", name)))
            .Append(("vi_super_booster", _game.Get<IReadOnlyConfigurationResolver>().AdminConfiguration!.GumbrookGameSettings!.ViSuperBooster!.UnlockLevel + 1));

        Assert.Equal(firstLevels.Order(), unlocks.Select(unlock => (unlock.Name!.ToLowerInvariant(), unlock.Level + 1)).Order());
        Assert.All(unlocks, unlock =>
        {
            var view = SettingsFile.Load<FeatureUnlockDataAsset>("feature-unlocks").GetFeatureTypeToViewData(unlock.Name)!;
            Assert.True(File.Exists(ContentFolder.File($"art/{view.FeatureUnlockView}.svg")));
            Assert.NotEqual(view.FeatureUnlockName, view.GetHeader().ToString());
            Assert.NotEqual(view.FeatureUnlockType, view.GetTitle().ToString());
        });

        (string, int) Configured(string sort, string name) =>
            (name.ToLowerInvariant(), defaults.GetClientDefault($"{sort}_{name.ToLowerInvariant()}_unlock_level", 0));
    }

    private static Func<JsonNode, bool> Has(string type, string mark = "") =>
        element => (string?)element["element_type"] == type && element.ToJsonString().Contains(mark);

    private void StartWith(string elements)
    {
        _game.Backend.Edit("game-config", configuration =>
            configuration["levelCompleteFeatureUnlock"]!["FeatureUnlockElementsWrapper"]!["FeatureUnlockElements"] = JsonNode.Parse(elements));
        _game.Start();
    }
}

/// <summary>Teams that the win screen announces at this progress.</summary>
internal sealed record TeamsAt(int? Progress) : TeamsClosed
{
    public override int? WinScreenUnlockProgress => Progress;

    public override int UnlockLevel => Progress + 1 ?? 0;
}
