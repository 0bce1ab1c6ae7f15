using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Play.Levels.Recovery.Snapshots;
using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Difficulty;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class DifficultyTests
{
    private static readonly object Hidden = new { name = "hidden" };
    private static readonly object Locked = new { name = "locked" };

    private readonly VedevIvuveLevelDifficultyPreprocessor _preprocessor = new(new RecordingLogger());

    [Theory]
    [InlineData(5, 50, 2)]
    [InlineData(7, 50, 4)]
    [InlineData(1, 50, 0)]
    [InlineData(3, 150, 3)]
    [InlineData(4, 0, 0)]
    public void Takes_the_share_and_rounds_halves_to_even(int hidden, int percentage, int removed)
    {
        var layout = HiddenColumn(hidden);
        var easier = _preprocessor.PreprocessLayout(7, new(HiddenDecreasePercentage: percentage), layout, out var report);

        Assert.Equal((hidden - removed, removed), (easier.FindHiddenShooters().Count, report.HiddenRemovedNumber));
        Assert.Equal(hidden, layout.FindHiddenShooters().Count);
        Assert.Equal(percentage == 0, ReferenceEquals(layout, easier));
    }

    [Fact]
    public void Takes_from_front_middle_and_back_in_turn()
    {
        var easier = _preprocessor.PreprocessLayout(3, new(HiddenDecreasePercentage: 50), HiddenColumn(8), out _);

        // Rows 100 to 93 make sections of 3, 3 and 2; the first of each goes, then the second of the front.
        Assert.Equal([98, 96, 95, 93], easier.FindHiddenShooters().Select(shooter => shooter.Position!.Y));
    }

    [Fact]
    public void Takes_other_ones_of_a_row_with_another_seed_and_the_same_with_the_same()
    {
        var board = new TestBoard("R");
        for (var x = 0; x < 20; x++)
            board.Add("shooter", x, 100, Hidden);
        string Left(int seed) => string.Join(' ', _preprocessor.PreprocessLayout(seed, new(HiddenDecreasePercentage: 50), board.Layout(), out _)
            .FindHiddenShooters().Select(shooter => shooter.Position!.X));

        Assert.Equal(Left(1), Left(1));
        Assert.NotEqual(Left(1), Left(2));
    }

    [Fact]
    public void Frees_what_a_group_wore_and_forgets_its_condition()
    {
        var layout = new TestBoard("R")
            .Add("shooter", 0, 100, Locked, Group(1), Worn("Ice"))
            .Add("shooter", 0, 99, Locked, Group(2), Worn("Crate"))
            .Add("shooter", 0, 98, Group(3)).Add("shooter", 1, 98, Group(3))
            .Add("queue_lock", 0, 97, Group(4), new { name = "blocker_view", view_type = "Weight" })
            .Condition(1, UnlockConditionType.DestroyCells, 5).Condition(2, UnlockConditionType.RemoveMachinesFromQueue, 1)
            .Condition(4, UnlockConditionType.RemoveMachinesFromQueue, 1, color: 0)
            .Layout();

        var easier = _preprocessor.PreprocessLayout(0, new(100, 100, 100, 100, 100, 100, 100), layout, out var report);

        Assert.Equal((1, 1, 1, 1), (report.IceRemovedNumber, report.CrateRemovedNumber, report.ConnectedRemovedNumber, report.WeightRemovedNumber));
        Assert.Equal((1f, 0f), (report.IceCubeDecreasePercentage, report.YinYangDecreasePercentage));
        Assert.Empty(easier.UnlockConditions);
        Assert.All(easier.Entities.Skip(1), shooter => Assert.Empty(shooter.Components));
        Assert.Equal(5, easier.Entities.Count);
    }

    [Fact]
    public void Takes_as_many_left_as_right_halves_and_the_free_ones_first()
    {
        var board = new TestBoard("R");
        for (var i = 0; i < 5; i++)
            board.Add("pair_shooter", 1, 100 - i, i < 4 ? [Half("right"), Locked] : [Half("right")]);
        for (var i = 0; i < 2; i++)
            board.Add("pair_shooter", 0, 100 - i, Half("left"));

        var easier = _preprocessor.PreprocessLayout(0, new(YinYangDecreasePercentage: 50), board.Layout(), out var report);

        Assert.Equal(1, report.YinYangRemovedNumber);
        var left = easier.FindPairShooterEntities();
        Assert.Equal(5, left.Count);
        Assert.All(left.Where(half => half.Position!.X == 1), half => Assert.True(half.HasComponent("locked")));
    }

    [Theory]
    [InlineData(2, false, 3, 0)]
    [InlineData(3, false, 0, 0)]
    [InlineData(9, false, 0, 0)]
    [InlineData(3, true, 3, 2)]
    public void Helps_from_the_attempt_on_that_the_backend_names(int attempt, bool skipsConnected, int gluedLeft, int jelliesFreed)
    {
        var board = new TestBoard("R");
        for (var group = 1; group <= 3; group++)
            board.Add("shooter", 0, 100 - group, Group(group)).Add("shooter", 1, 100 - group, Group(group));
        for (var i = 0; i < 2; i++)
            board.Add("shooter", 2, 100 - i, new { name = "toggled_component" });
        var toggles = new ConfigDefaultsService();
        toggles.Init(new Dictionary<string, bool> { ["vi_skip_connected_dlb_locked_jelly"] = skipsConnected }, null);
        var backend = new Backend(attempt);
        using var game = new TestGame().Start();

        var easier = new VedevIvuveDlbController(_preprocessor, backend, game.Get<IPlayerProgress>(), backend, backend, game.Get<IExpertLevelsService>(), toggles, new(new()))
            .PreprocessLayout(board.Layout());

        Assert.Equal((gluedLeft, 2 - jelliesFreed), (easier.FindConnectedShooterGroupIds().Count, easier.FindLockedJellyEntities().Count));
        Assert.Equal((3, 2, skipsConnected), (backend.Reported!.InitialConnectedShooters, backend.Reported.InitialLockedJellyCount, backend.Reported.IsSkipConnectedActivated));
        Assert.Equal(3 - gluedLeft, backend.Reported.ConnectedRemovedNumber);
    }

    [Theory]
    [InlineData(2, 3)]
    [InlineData(3, 0)]
    public void A_level_that_goes_on_has_the_board_of_its_beginning(int attempt, int gluedLeft)
    {
        var board = new TestBoard("R");
        for (var group = 1; group <= 3; group++)
            board.Add("shooter", 0, 100 - group, Group(group)).Add("shooter", 1, 100 - group, Group(group));
        using var game = new TestGame().Start();
        var door = new BoardDoor(new());
        int Build(int now, BoardJournal? former)
        {
            door.BeginJournal(former);
            var backend = new Backend(now);
            return new VedevIvuveDlbController(_preprocessor, backend, game.Get<IPlayerProgress>(), backend, backend, game.Get<IExpertLevelsService>(), new ConfigDefaultsService(), door)
                .PreprocessLayout(board.Layout()).FindConnectedShooterGroupIds().Count;
        }

        Assert.Equal(gluedLeft, Build(attempt, former: null));
        Assert.Equal(gluedLeft, Build(5 - attempt, BoardJournalFile.Decode("a", BoardJournalFile.Encode("a", door.Journal))));
    }

    private static VedevIvuveLevelLayout HiddenColumn(int count)
    {
        var board = new TestBoard("R");
        for (var i = 0; i < count; i++)
            board.Add("shooter", 0, 100 - i, Hidden);
        return board.Layout();
    }

    private static object Group(int id) => new { name = "blocker_group", group_id = id };

    private static object Worn(string view) => new { name = "extra_layer_view_component", view_type = view };

    private static object Half(string side) => new { name = "pair", side };

    private sealed class Backend(int attempt) : ILevelStateService, IReadOnlyLevelAttemptNumber, IDlbAnalyticsProvider
    {
        public IReadOnlyDictionary<string, object?> AnalyticsData { get; } = new Dictionary<string, object?>();

        public int SumTilesReduced => 0;

        public VedevIvuveLevelDifficultyAnalyticsData? Reported { get; private set; }

        public bool DlbEnable => true;

        public LevelStateData LevelStateData { get; } = new()
        {
            DynamicLevelBalancingData = new()
            {
                Config = [new() { Attempt = 3, Splits = [new() { Treatments = new() { ConnectedDecreasePercentage = 100 } }] }],
            },
        };

        public bool SeedSelectionEnabled => false;

        public bool SegmentedLevelsEnabled => true;

        public Task LoadCachedLevelStateDataAsync() => Task.CompletedTask;

        public DynamicLevelBalancingData? GetDlbData() => LevelStateData.DynamicLevelBalancingData;

        public (int Regular, int League) CalculateOfflineLevelDistribution(int currentProgress) => default;

        public string? GetCurrentLevelConfigurationName() => null;

        public int GetLevelAttemptNumber() => attempt;

        public void ResetLevelAttemptNumber() => throw new NotSupportedException();

        public void ResetExpertLevelAttempts() => throw new NotSupportedException();

        public void SetDlbAnalytics(DynamicLevelBalancingData? dlbData, int progress, int attemptNumber, int splitIndex)
        {
        }

        public void SetVedevIvuveDlbAnalytics(VedevIvuveLevelDifficultyAnalyticsData analyticsData) => Reported = analyticsData;

        public void Clear() => Reported = null;
    }
}
