using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.GameLoop;

/// <summary>A blocker with which an attempt fails when it can no longer be cleared: what the rules, the attempt and its last pop-up call it.</summary>
/// <param name="Picture">Stands in the offer to play on.</param>
internal sealed record LosingBlocker(BlockerType Type, FailReason FailReason, AreYouSureReason Reason, AreYouSureContentType Content, string Picture)
{
    public static readonly LosingBlocker[] All =
    [
        new(BlockerType.Ice, FailReason.ICE, AreYouSureReason.Ice, AreYouSureContentType.Ice, "icons/ice"),
        new(BlockerType.Weight, FailReason.WEIGHT, AreYouSureReason.Weight, AreYouSureContentType.Weight, "icons/weight"),
        new(BlockerType.Cone, FailReason.CONE, AreYouSureReason.Cone, AreYouSureContentType.Cone, "icons/lock"),
        new(BlockerType.LockedJelly, FailReason.LOCKEDJELLY, AreYouSureReason.LockedJelly, AreYouSureContentType.LockedJelly, "icons/sleepy-jelly"),
        new(BlockerType.Cupcake, FailReason.CUPCAKETRAY, AreYouSureReason.CupcakeTray, AreYouSureContentType.CupcakeTray, "icons/cupcakes"),
        new(BlockerType.Crate, FailReason.CRATE, AreYouSureReason.Crate, AreYouSureContentType.Crate, "icons/crate"),
        new(BlockerType.NestingJelly, FailReason.NESTINGJELLY, AreYouSureReason.NestingJelly, AreYouSureContentType.NestingJelly, "icons/nesting"),
    ];

    public static LosingBlocker? Of(FailReason? reason) => Array.Find(All, blocker => blocker.FailReason == reason);

    public static LosingBlocker? Of(AreYouSureReason reason) => Array.Find(All, blocker => blocker.Reason == reason);

    /// <summary>Without a blocker there was no more room.</summary>
    public static FailReason FailReasonOf(BlockerType type) => Array.Find(All, blocker => blocker.Type == type)?.FailReason ?? FailReason.STACKOVERSHOOT;
}
