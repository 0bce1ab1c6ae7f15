using Newtonsoft.Json.Linq;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Levels.Recovery;

/// <param name="IsFirstTilePickedReported">Always false: the puzzle has no tiles.</param>
/// <param name="BombExplodedIndicators">A bomb has gone off in this attempt.</param>
public sealed record LevelAnalyticsRecoveryData(bool IsFirstTilePickedReported, bool BombExplodedIndicators);

/// <summary>Remembers beyond a play-on and the end of the program that a bomb went off in the attempt.</summary>
public sealed class LevelAnalyticsLevelRecoveryHandler(ILevelRecoveryModeStateProvider recovery)
    : LevelEventDependent<LevelAnalyticsLevelRecoveryHandler>, ILevelRecoveryStateCustomData
{
    public bool BombExplodedIndicators { get; private set; }

    public string LevelRecoveryDomain => "LevelAnalytics";

    public JToken? Serialize() => JObject.FromObject(new LevelAnalyticsRecoveryData(IsFirstTilePickedReported: false, BombExplodedIndicators));

    public override void LevelStart(LevelEntranceDetails details) =>
        BombExplodedIndicators = recovery.TryLoadGameStateData<LevelAnalyticsRecoveryData>(LevelRecoveryDomain, out var saved) && saved.BombExplodedIndicators;

    public override void LevelFail(LevelLostEventParams lost) => BombExplodedIndicators |= lost.failReason == FailReason.BOMB;
}
