using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Analytics;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Difficulty;
using Oravine.Game.Puzzle.Rules;
using Oravine.Game.Puzzle.Rules.Analytics;

namespace Oravine.Game.Play.Levels.Analytics;

/// <summary>Describes the board in an event: as it was dealt at the start, and later what is left of it, under the same names.</summary>
internal static class PuzzleFields
{
    public static void Add(IAnalyticsEvent report, IVedevIvuveController puzzle, bool isStart)
    {
        if (puzzle is not { CurrentAnalyticsData: { } dealt, CurrentLevelState: { } state, CurrentLevelLayout: { } layout })
            return;

        // Golden tiles are counted by their own feature; these names stay for those who read the events.
        report.AddParam("total_golden_tile", 0);
        if (isStart)
            AddDealt(report, dealt);
        else
            AddRemaining(report, dealt, state);
        report.AddParam("blocker_details", isStart
            ? dealt.InitialBlockerDetails
            : BlockerAnalyticsHelper.BuildBlockerDetails(state.World, layout, layout.UnlockConditions, includeOnlyRemaining: true));
        if (dealt.LevelDifficultyAnalytics is { } eased)
            AddEasing(report, eased);
        AddFireworks(report, dealt.FireworkPlacements);
    }

    private static void AddFireworks(IAnalyticsEvent report, IReadOnlyList<GridPoint> places)
    {
        if (places is [var only])
            report.AddParam("queue_index", only.X).AddParam("row_index", only.Y);
        else if (places.Count > 1)
            report.AddParam("queue_index", new JArray(places.Select(place => place.X))).AddParam("row_index", new JArray(places.Select(place => place.Y)));
    }

    private static void AddDealt(IAnalyticsEvent report, VedevIvuveCachedAnalyticsData dealt) => report
        .AddParam("initial_tiles_count_1", dealt.InitialCellCount)
        .AddParam("unique_tile_count_1", dealt.UniqueColorCount)
        .AddParam("goal_initial_tile_count", dealt.InitialShooterCount)
        .AddParam("lucky_tile_count_1", dealt.HiddenShooterCount)
        .AddParam("locked_items_tiles", dealt.LockedQueueCount)
        .AddParam("number_of_queues", dealt.NumberOfQueues)
        .AddParam("level_goal_content_1", dealt.ShooterChainDistribution)
        .AddParam("level_goal_content_2", dealt.ShooterBulletDistribution);

    private static void AddRemaining(IAnalyticsEvent report, VedevIvuveCachedAnalyticsData dealt, VedevIvuveLevelState state)
    {
        var shooters = VedevIvuveCachedAnalyticsData.GetRemainingShooters(state);
        report
            .AddParam("initial_tiles_count_1", state.RemainingCells.Value)
            .AddParam("unique_tile_count_1", VedevIvuveCachedAnalyticsData.GetRemainingUniqueColors(state))
            .AddParam("goal_initial_tile_count", shooters)
            .AddParam("lucky_tile_count_1", VedevIvuveCachedAnalyticsData.GetRemainingHiddenShooters(state))
            .AddParam("locked_items_tiles", VedevIvuveCachedAnalyticsData.GetRemainingLockedQueues(state))
            .AddParam("level_goal_content_1", VedevIvuveCachedAnalyticsData.GetRemainingShooterChainDistribution(state))
            .AddParam("level_goal_content_2", VedevIvuveCachedAnalyticsData.GetRemainingShooterBulletDistribution(state))
            .AddParam("total_collected_tile_count", state.CellsDestroyed.Value)
            .AddParam("complete_ratio", Ratio(state.RemainingCells.Value, dealt.InitialCellCount))
            .AddParam("complete_ratio_2", Ratio(shooters, dealt.InitialShooterCount))
            .AddParam("holder_reached_full", state.HolderReachedFullCount)
            .AddParam("total_shooters_on_conveyer", state.TotalShootersPlacedOnTreadmill)
            .AddParam("total_shooters_tapped", state.TotalShootersTapped)
            .AddParam("rioc_rate", Ratio(state.ShootersOneClickRemoved, dealt.InitialShooterCount))
            .AddParam("collected_golden_tiles", 0)
            .AddParam("collected_golden_tiles_percentage", 0f);
    }

    private static void AddEasing(IAnalyticsEvent report, VedevIvuveLevelDifficultyAnalyticsData eased) => report
        .AddParam("num_of_reduced_connected", eased.ConnectedRemovedNumber)
        .AddParam("num_of_reduced_hidden", eased.HiddenRemovedNumber)
        .AddParam("num_of_reduced_ice_cube", eased.IceRemovedNumber)
        .AddParam("num_of_reduced_weight", eased.WeightRemovedNumber)
        .AddParamIfNotNull("connected_decrease_percentage", eased.ConnectedDecreasePercentage)
        .AddParamIfNotNull("hidden_decrease_percentage", eased.HiddenDecreasePercentage)
        .AddParamIfNotNull("ice_cube_decrease_percentage", eased.IceCubeDecreasePercentage)
        .AddParamIfNotNull("weight_decrease_percentage", eased.WeightDecreasePercentage);

    private static float Ratio(int part, int whole) => whole < 1 ? 0 : (float)part / whole;
}
