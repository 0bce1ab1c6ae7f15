using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Play.Boosters.PreBoosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Rules;

namespace Oravine.Game.Tests.Puzzle.Rules;

public sealed class WinStreakTests
{
    private readonly RecordingLogger _logger = new();

    [Theory]
    [InlineData(GameState.NORMALSEQUENCE, true, 3, "Bomb Joker Joker")]
    [InlineData(GameState.DAILYQUEST, true, 0, "")]
    [InlineData(GameState.NORMALSEQUENCE, false, 0, "")]
    public void Knows_at_each_level_what_the_streak_brings(GameState state, bool isUnlocked, int step, string rewards)
    {
        var player = new Player(state, isUnlocked);
        var taken = new PreBoosterProviderContainer();
        foreach (var kind in new[] { PreBoosterKind.Joker, PreBoosterKind.Bomb, PreBoosterKind.Joker })
            taken.Add(kind, PreBoosterSource.LevelWinStreak);
        taken.Add(PreBoosterKind.ExtraSkateboard, PreBoosterSource.Inventory);
        var streak = new VedevIvuveWinStreakController(_logger, player, player, taken);
        streak.StartLevel(null!, null!, null!);

        Assert.Equal(step, streak.StreakRewardAnimationData!.Step);
        Assert.Equal(rewards, string.Join(' ', streak.StreakRewardAnimationData.RewardsData.Select(reward => reward.Kind)));
    }

    [Fact]
    public void Keeps_the_settings_of_the_last_configuration()
    {
        var streak = new VedevIvuveWinStreakController(_logger);
        using var signals = new Subscriptions();
        streak.Listen(signals);
        Assert.Null(streak.GetWinStreakConfig(PreBoosterKind.Joker));

        Apply(new() { BubbleStreak = new() { [PreBoosterKind.Joker] = new() { Metadata = new() { ["JokerCapacity"] = 30 } } } });
        Assert.Equal(30, streak.GetWinStreakConfig(PreBoosterKind.Joker)!["JokerCapacity"]);
        Assert.Null(streak.GetWinStreakConfig(PreBoosterKind.Bomb));
        Assert.Empty(_logger.Lines);

        Apply(new());
        Assert.Null(streak.GetWinStreakConfig(PreBoosterKind.Joker));
        Assert.Equal(["BubbleStreak is null during config retrieval"], _logger.Lines);

        static void Apply(GumbrookGameSettingsConfig settings) =>
            SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>().Invoke(new GameConfig { GumbrookGameSettings = settings });
    }

    private sealed class Player(GameState state, bool isUnlocked) : IGameStateManager, IReadOnlyLevelWinStreak
    {
        public GameState GameState => state;

        public string FailReason => "not_assigned";

        public bool IsInLevel => true;

        public bool GetFeatureUnlockedState() => isUnlocked;

        public int GetCurrentStep() => 3;
    }
}
