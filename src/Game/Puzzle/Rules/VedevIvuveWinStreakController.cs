using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.LevelEnd;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Tells what the player's streak of wins brings into the level, and how its helpers are set.</summary>
public interface IVedevIvuveWinStreakController
{
    /// <summary>As it was at the last start of a level.</summary>
    LevelStreakRewardAnimationData? StreakRewardAnimationData { get; }

    /// <summary>None when the configuration says nothing of that helper.</summary>
    IReadOnlyDictionary<string, object?>? GetWinStreakConfig(PreBoosterKind kind);
}

public sealed class VedevIvuveWinStreakController(
    ILogger logger,
    IGameStateManager? gameState = null,
    IReadOnlyLevelWinStreak? winStreak = null,
    IPreBoosterProviderContainer? preBoosters = null) : IVedevIvuveWinStreakController, IVedevIvuveService, IListener
{
    private GumbrookGameSettingsConfig? _gameSettings;

    public LevelStreakRewardAnimationData? StreakRewardAnimationData { get; private set; }

    public IReadOnlyDictionary<string, object?>? GetWinStreakConfig(PreBoosterKind kind) =>
        _gameSettings?.BubbleStreak?.GetValueOrDefault(kind)?.Metadata;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<UpdateAdminOnlyRuntimeDataSignal>(), OnConfigurationApplied);

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) =>
        StreakRewardAnimationData = winStreak?.GetFeatureUnlockedState() == true && gameState?.GameState == GameState.NORMALSEQUENCE
            ? new(winStreak.GetCurrentStep(), CollectRewards())
            : new(0, []);

    public void DeinitializeLevel() { }

    private List<LevelStreakRewardData> CollectRewards() => Enum.GetValues<PreBoosterKind>()
        .Where(static kind => kind != PreBoosterKind.None)
        .SelectMany(kind => Enumerable.Repeat(new LevelStreakRewardData(kind), preBoosters?.GetCountDataBySourceAndKind(PreBoosterSource.LevelWinStreak, kind) ?? 0))
        .ToList();

    private void OnConfigurationApplied(GameConfig? gameConfig)
    {
        _gameSettings = gameConfig?.GumbrookGameSettings;
        if (_gameSettings is { BubbleStreak: null })
            logger.Error("BubbleStreak is null during config retrieval", "VedevIvuve");
    }
}
