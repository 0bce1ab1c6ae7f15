using System.Globalization;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Player = Oravine.Game.Base.PlayerData.PlayerData;

namespace Oravine.Game.Base.Analytics.FrameRate;

/// <summary>The frame times of one phase, with where and by whom they were measured.</summary>
public sealed class FpsReporter(GamePhase phase, int numberOfSamples, IReadOnlyDictionary<string, object?> fpsDict) : IStatReporter
{
    public void AddStat(Dictionary<string, object?> dictionary)
    {
        var stats = GameStatsManager.Instance;
        if (stats.GameState != GameState.LOBBY && phase is GamePhase.Game or GamePhase.Quest)
            dictionary["boardIds"] = stats.GetBoardIds();
        dictionary["phase"] = $"{phase}";
        dictionary["nos"] = numberOfSamples;
        dictionary["dpi"] = (96 * Display.Scale).ToString(CultureInfo.InvariantCulture);
        foreach (var (name, figure) in fpsDict)
            dictionary[name] = figure;
        stats.AddStat(dictionary);
        Player.AddProgressStat(dictionary);
    }
}
