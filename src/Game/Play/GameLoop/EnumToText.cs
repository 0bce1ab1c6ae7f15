using Oravine.Game.Play.AreYouSure;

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
        _ when LosingBlocker.Of(reason) != null => "blocker_deadlock",
        _ => "out_of_time",
    };

    /// <summary>The pop-up has other words for some of the same ends.</summary>
    public static string AreYouSureReasonToText(AreYouSureReason reason) => reason switch
    {
        AreYouSureReason.OutOfSpace => "out_of_space",
        AreYouSureReason.OutOfTime => "time_ran_out",
        AreYouSureReason.Bomb => "bomb_exploded",
        AreYouSureReason.Quit => "user_exit",
        _ when LosingBlocker.Of(reason) != null => "blocker_deadlock",
        _ => "",
    };
}
