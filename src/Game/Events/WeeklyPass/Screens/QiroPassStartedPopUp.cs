/*
 * Invites the player into a new week and passes on to the main pop-up. Both buttons end in
 * OnContinueButtonDown, which checks the connection, joins, redeems receipts, closes this pop-up
 * and opens the next. The opener's flow is not completed by that closing: CompleteFlow is handed
 * to the main pop-up instead. Showing, clicking and closing are each recorded.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Events.WeeklyPass;

/// <summary>Greets the player when a week begins. Both its buttons join the week and lead on to the main pop-up.</summary>
public sealed class QiroPassStartedPopUp : PopUp
{
    private const string PageName = "Join";

    private QiroPassController _pass = null!;
    /// <summary>
    /// True once the player goes on to the main pop-up; CompletesOnClose then leaves the completion
    /// to that one.
    /// </summary>
    private bool _leadsOn;
    private IConnectionCheckService _connection = null!;
    private LiveEventAnalyticsService _analytics = null!;
    private PassReceipts _receipts = null!;

    [Inject]
    public void Inject(QiroPassController pass, IConnectionCheckService connection, LiveEventAnalyticsService analytics, PassReceipts receipts) =>
        (_pass, _connection, _analytics, _receipts) = (pass, connection, analytics, receipts);

    /// <summary>The opener waits until the pop-up behind this one has closed.</summary>
    protected override bool CompletesOnClose => !_leadsOn;

    public override string GetName() => QiroPassScreens.Started;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Reset at each showing, or a flag left from an earlier one would keep a plain close from
        // completing the flow.
        _leadsOn = false;
        base.Activate(screenArguments);
        _analytics.SendSpecialEventPopupDisplayedStat(Record("popup_displayed"), PageName);
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        _analytics.SendSpecialEventPopupClosedStat(Record("popup_closed"), PageName);
    }

    public override void OnCloseButtonDown() => OnContinueButtonDown();

    public void OnContinueButtonDown()
    {
        _analytics.SendSpecialEventPopupClickedStat(Record("join"), PageName);
        // When the connection pop-up is shown, nothing is joined and this one stays open for
        // another try. Without a view the comparison with true fails, and joining goes on. The
        // click is already recorded either way.
        if (_connection.ConnectionLostView?.TryShowInternetConnectionLostPopup("QiroPassStartedPopup_OnContinueButtonDown", null) == true)
            return;
        _pass.Join();
        _receipts.Redeem();

        // Must be set before the close below, which would otherwise complete the opener's flow too
        // early.
        _leadsOn = true;
        base.OnCloseButtonDown();
        QiroPassScreens.Open(QiroPassScreens.Main, CompleteFlow);
    }

    private OnlineSpecialEvent Record(string action) => _pass.CreateOnlineSpecialEventStat(action, "defaultTheme");

    [Template(UIData.TemplateFolder + QiroPassScreens.Started), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroPassStartedPopUp();
        var time = QiroPassTimer.Make();
        return MessageLayout.BuildWithScenery(
            popUp, QiroPassScreens.Started, Text.Of(QiroPassTexts.PassName), popUp.OnCloseButtonDown, "headers/pass",
            [time, MessageLayout.Message(Text.Of("QIRO_PASS_START_TEXT")), new BigButton(Text.Of("CONTINUE"), popUp.OnContinueButtonDown) { Name = "Join" }]);
    }
}
