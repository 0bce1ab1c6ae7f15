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
}
