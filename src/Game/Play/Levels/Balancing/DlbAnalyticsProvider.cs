using Oravine.Game.Puzzle.Model.Difficulty;

namespace Oravine.Game.Play.Levels.Balancing;

public sealed class DlbAnalyticsProvider : IDlbAnalyticsProvider
{
    // What the puzzle took out of the present level, by attempt.
    private readonly Dictionary<int, Dictionary<string, object?>> _additionalParamsCache = [];
    private Dictionary<string, object?> _analyticsData = [];
    private int _cachedProgress;
    private int _cachedAttemptNumber;

    public IReadOnlyDictionary<string, object?> AnalyticsData => _analyticsData;

    public int SumTilesReduced { get; private set; }

    public void SetDlbAnalytics(DynamicLevelBalancingData? dlbData, int progress, int attemptNumber, int splitIndex)
    {
        if (progress != _cachedProgress)
            _additionalParamsCache.Clear();
        (_cachedProgress, _cachedAttemptNumber) = (progress, attemptNumber);

        dlbData ??= new();
        _analyticsData = dlbData.GetAnalyticsData(progress, attemptNumber, splitIndex);
        if (_additionalParamsCache.TryGetValue(attemptNumber, out var counts))
            Include(counts);
        SumTilesReduced = dlbData.SumTilesReduced(progress, attemptNumber);
    }

    public void SetVedevIvuveDlbAnalytics(VedevIvuveLevelDifficultyAnalyticsData analyticsData) =>
        Include(_additionalParamsCache[_cachedAttemptNumber] = new()
        {
            ["dlb_num_of_reduced_connected"] = analyticsData.ConnectedRemovedNumber,
            ["dlb_num_of_reduced_hidden"] = analyticsData.HiddenRemovedNumber,
            ["dlb_num_of_reduced_ice_cube"] = analyticsData.IceRemovedNumber,
            ["dlb_num_of_reduced_yin_yang"] = analyticsData.YinYangRemovedNumber,
            ["initial_connected_shooters"] = analyticsData.InitialConnectedShooters,
            ["initial_hidden_shooters"] = analyticsData.InitialHiddenShooters,
            ["initial_ice_cube_shooters"] = analyticsData.InitialIceCubeShooters,
            ["initial_yin_yang_pairs"] = analyticsData.InitialYinYangPairs,
            ["dlb_num_of_reduced_locked_jelly"] = analyticsData.LockedJellyRemovedNumber,
            ["initial_locked_jelly_count"] = analyticsData.InitialLockedJellyCount,
            ["is_skip_dlb_connected_activated"] = analyticsData.IsSkipConnectedActivated,
        });

    public void Clear()
    {
        _additionalParamsCache.Clear();
        SetDlbAnalytics(null, 0, 0, 0);
    }

    private void Include(Dictionary<string, object?> parameters)
    {
        foreach (var (name, value) in parameters)
            _analyticsData[name] = value;
    }
}
