using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.GameLoop;

/// <summary>Each blocker with the reason for which an attempt fails when it can no longer be cleared.</summary>
internal static class BlockerReasons
{
    private static readonly Dictionary<BlockerType, FailReason> Reasons = new()
    {
        [BlockerType.Ice] = FailReason.ICE,
        [BlockerType.Weight] = FailReason.WEIGHT,
        [BlockerType.Cone] = FailReason.CONE,
        [BlockerType.LockedJelly] = FailReason.LOCKEDJELLY,
        [BlockerType.Cupcake] = FailReason.CUPCAKETRAY,
        [BlockerType.Crate] = FailReason.CRATE,
        [BlockerType.NestingJelly] = FailReason.NESTINGJELLY,
    };

    /// <summary>Without a blocker there was no more room.</summary>
    public static FailReason Of(BlockerType blocker) => Reasons.GetValueOrDefault(blocker, FailReason.STACKOVERSHOOT);

    public static BlockerType? BlockerOf(FailReason? reason) =>
        Reasons.Where(pair => pair.Value == reason).Select(pair => (BlockerType?)pair.Key).FirstOrDefault();
}
