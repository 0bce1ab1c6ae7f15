using Newtonsoft.Json.Linq;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Boosters;

/// <summary>The boosters and play-ons of an attempt, as a snapshot keeps them.</summary>
/// <param name="SuperUndoMoveCount">The uses of the Merger.</param>
public sealed record BoosterManagerLevelRecoveryHandlerData(
    int MagnetUseCount, int MagnetSpentAmount, int PlayOnOutOfTimeCount, int PlayOnBombCount, int SuperUndoMoveCount, int UndoUseCount, int ShuffleUseCount);

/// <summary>Puts the booster manager's counts into every snapshot, so that the attempt's reports stay whole.</summary>
public sealed class BoosterManagerLevelRecoveryHandler(BoosterManager boosters) : ILevelRecoveryStateCustomData
{
    public const string Domain = "BoosterManager";

    public string LevelRecoveryDomain => Domain;

    public JToken? Serialize() => JObject.FromObject(boosters.GetLevelRecoveryData());
}
