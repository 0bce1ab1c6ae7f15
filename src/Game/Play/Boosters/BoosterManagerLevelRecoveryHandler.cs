using Newtonsoft.Json.Linq;
using Oravine.Game.Play.Levels.Recovery;

namespace Oravine.Game.Play.Boosters;

/// <summary>The boosters and play-ons of an attempt, as a snapshot keeps them.</summary>
/// <param name="SuperUndoMoveCount">The uses of the Merger.</param>
/// <param name="LostPlayOnOutOfTimeCount">Of the play-ons, those of boards that could not be restored; so the next one.</param>
public sealed record BoosterManagerLevelRecoveryHandlerData(
    int MagnetUseCount, int MagnetSpentAmount, int PlayOnOutOfTimeCount, int PlayOnBombCount, int SuperUndoMoveCount, int UndoUseCount, int ShuffleUseCount,
    int LostPlayOnOutOfTimeCount = 0, int LostPlayOnBombCount = 0);

/// <summary>Puts the booster manager's counts into every snapshot, so that the attempt's reports stay whole.</summary>
public sealed class BoosterManagerLevelRecoveryHandler(BoosterManager boosters) : ILevelRecoveryStateCustomData
{
    public const string Domain = "BoosterManager";

    public string LevelRecoveryDomain => Domain;

    public JToken? Serialize() => JObject.FromObject(boosters.GetLevelRecoveryData());
}
