namespace Oravine.Game.LiveOps;

/// <summary>The words that events use for their states and in analytics. A feature's own constants derive from it.</summary>
public class LiveOpConst
{
    public const string LiveOp = "live_op";
    public const string BadgeClicked = "Badge_clicked";
    public const string InfoClicked = "info_clicked";
    public const string XClicked = "x_clicked";
    public const string Ftue = "FTUE";
    public const string TimeIsUp = "time_is_up";
    public const string Popup = "popup";
    public const string Competitors = "competitors";
    public const string Background = "bg";
    public const string Icon = "icon";
    public const string Info = "info";
    public const string Eligible = "ELIGIBLE";
    public const string Future = "FUTURE";
    public const string Active = "ACTIVE";
    public const string NonActive = "NonActive";
    public const string Badge = "badge";
    public const string AreYouSure = "areYouSure";
    public const string ContinueWinScreen = "ContinueWinScreen";
    public const string HomeWinScreen = "HomeWinScreen";
    public const string Restart = "restart";
    public const string ARE_YOU_SURE_V2 = "areYouSureV2";
    public const string CompensationPeriod = "COMPENSATION_PERIOD";
    public const string PendingRewards = "PENDING_REWARDS";

    /// <summary>The priority of actions that introduce a feature.</summary>
    public const int FTUE_PRIORITY = 10000;

    protected LiveOpConst() { }
}
