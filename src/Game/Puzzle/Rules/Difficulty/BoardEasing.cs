using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Takes blockers out of a board before it starts. A board that is played on its own has nobody who does.</summary>
public interface IBoardEasing
{
    /// <param name="analytics">What the level's own configuration took out.</param>
    VedevIvuveLevelLayout Ease(int levelId, VedevIvuveLevelLayout layout, out VedevIvuveLevelDifficultyAnalyticsData analytics);
}

/// <summary>Eases a board as its level is configured, and then as the backend balances this attempt.</summary>
public sealed class BoardEasing(
    VedevIvuveLevelDifficultyDataProvider difficultyData, VedevIvuveLevelDifficultyPreprocessor preprocessor, VedevIvuveDlbController balancing,
    BoardDoor door) : IBoardEasing
{
    public VedevIvuveLevelLayout Ease(int levelId, VedevIvuveLevelLayout layout, out VedevIvuveLevelDifficultyAnalyticsData analytics) =>
        balancing.PreprocessLayout(preprocessor.PreprocessLayout(
            levelId, door.Ask("own_easing", () => difficultyData.GetDifficultyParams(levelId)), layout, out analytics));
}

[RootInstaller]
public sealed class BoardEasingInstaller : Installer
{
    protected override void Install(Container bind)
    {
        bind.Single<VedevIvuveLevelDifficultyDataProvider>();
        bind.Single<VedevIvuveLevelDifficultyPreprocessor>();
        bind.Single<VedevIvuveDlbController>();
        bind.Single<BoardEasing>().AsInterfaces();
    }
}
