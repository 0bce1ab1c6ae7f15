using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Levels;
using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Rules.Replays;

namespace Oravine.Game.Puzzle.Rules.Difficulty;

/// <summary>Makes a level easier for a player who keeps failing it, as the backend says for each attempt.</summary>
public sealed class VedevIvuveDlbController(
    VedevIvuveLevelDifficultyPreprocessor preprocessor,
    ILevelStateService levelState,
    IPlayerProgress playerProgress,
    IReadOnlyLevelAttemptNumber attemptNumber,
    IDlbAnalyticsProvider dlbAnalytics,
    IExpertLevelsService expertLevels,
    IConfigDefaultsService configDefaults,
    BoardDoor door)
{
    // Beyond the last level the rounds count.
    private int Progress => playerProgress.GetRound() is var round and not -1 ? round : playerProgress.GetProgress();

    // A restored attempt keeps its number, and so its board.
    private int CurrentAttempt => attemptNumber.GetLevelAttemptNumber();

    private bool SkipConnected => configDefaults.GetToggle("vi_skip_connected_dlb_locked_jelly", false);

    /// <summary>The layout itself when nothing is to be reduced, otherwise a copy.</summary>
    public VedevIvuveLevelLayout PreprocessLayout(VedevIvuveLevelLayout layout)
    {
        var easier = layout;
        var report = new VedevIvuveLevelDifficultyAnalyticsData();
        if (door.Ask("easing", () => GetTreatment() is { } split ? AdjustTo(layout, split) : null) is { } treatment && treatment.HasAnyReduction())
            easier = preprocessor.PreprocessLayout(Progress, treatment, layout, out report);
        PopulateInitialCounts(layout, report);
        dlbAnalytics.SetVedevIvuveDlbAnalytics(report);
        return easier;
    }

    private VedevIvuveLevelDifficultyParams? GetTreatment()
    {
        if (!levelState.DlbEnable || levelState.GetDlbData() is not { } balancing)
            return null;
        var item = balancing.GetDlbItem(Progress, CurrentAttempt);
        return balancing.GetSplitTreatment(item, expertLevels.GetLevelSplitIndex(Progress)) is { } split
            ? new(
                split.ConnectedDecreasePercentage, split.HiddenDecreasePercentage, split.IceCubeDecreasePercentage, split.WeightDecreasePercentage,
                split.YinYangDecreasePercentage, split.LockedJellyDecreasePercentage, split.CrateDecreasePercentage)
            : null;
    }

    private VedevIvuveLevelDifficultyParams AdjustTo(VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyParams treatment) =>
        SkipConnected && layout.FindConnectedShooterGroupIds().Count > 0 && layout.FindLockedJellyEntities().Count > 0
            ? treatment.WithConnectedConvertedToLockedJelly()
            : treatment;

    private void PopulateInitialCounts(VedevIvuveLevelLayout layout, VedevIvuveLevelDifficultyAnalyticsData analyticsData)
    {
        analyticsData.IsSkipConnectedActivated = SkipConnected;
        analyticsData.InitialConnectedShooters = layout.FindConnectedShooterGroupIds().Count;
        analyticsData.InitialHiddenShooters = layout.FindHiddenShooters().Count;
        analyticsData.InitialIceCubeShooters = layout.FindIceCubeGroupIds().Count;
        analyticsData.InitialWeightBlockers = layout.FindWeightGroupIds().Count;
        analyticsData.InitialYinYangPairs = layout.FindPairShooterEntities().Count / 2;
        analyticsData.InitialLockedJellyCount = layout.FindLockedJellyEntities().Count;
        analyticsData.InitialCrateBlockers = layout.FindCrateGroupIds().Count;
    }
}
