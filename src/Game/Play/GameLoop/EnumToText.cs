using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Play.GameLoop;

/// <summary>The names that analytics know the ends of an attempt by.</summary>
public static class EnumToText
{
    public static string FailReasonToText(FailReason reason) => reason switch
    {
        FailReason.STACKOVERSHOOT => "out_of_space",
        FailReason.RESTART => "restart",
        FailReason.BOMB => "bomb_went_off",
        FailReason.QUIT => "quit",
        >= FailReason.ICE and <= FailReason.NESTINGJELLY => "blocker_deadlock",
        _ => "out_of_time",
    };

    public static string? DeadlockSourceToText(BlockerType blocker) => blocker switch
    {
        BlockerType.Ice => "ice_deadlock",
        BlockerType.Weight => "weight_deadlock",
        BlockerType.Cone => "cone_deadlock",
        BlockerType.LockedJelly => "locked_jelly_deadlock",
        BlockerType.Cupcake => "cupcake_deadlock",
        BlockerType.Crate => "crate_deadlock",
        BlockerType.NestingJelly => "nested_jelly_deadlock",
        _ => null,
    };
}
