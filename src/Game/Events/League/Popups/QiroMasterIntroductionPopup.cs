/*
 * Tells the player at which level the league opens, shows the time left for the event and offers
 * to play. The opener passes type, variant and level in the arguments; Activate stores them, fills
 * in the text, starts the timer and reports the display. Both buttons note a reason and close the
 * screen, and Deactivate stops the timer and reports that reason. The text on display and the
 * source go along with each report, so the text must be set before the first one.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Localization;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.LiveOps.Inbox;
using Oravine.Game.Play.Boosters.PreLevel;

namespace Oravine.Game.Events.League.Popups;

/// <param name="type">Which moment has opened it.</param>
/// <param name="variant">0 for the text without rewards.</param>
/// <param name="levelToEnterQiroMasters">The level at which the league opens.</param>
public sealed class QiroMasterIntroductionScreenArguments(DisplayType type, int variant, int levelToEnterQiroMasters, Action? onCompleteAction)
    : ScreenArguments(onCompleteAction)
{
    public DisplayType Type => type;

    public int Variant => variant;

    public int LevelToEnterQiroMasters => levelToEnterQiroMasters;
}

/// <summary>Tells a player who is not there yet at which level the league opens.</summary>
public sealed class QiroMasterIntroductionPopup : PopUp
{
    public const string Name = "QiroMasterIntroductionPopup";

    private const string OvIntroductionNoRewards = "OV_INTRODUCTION_NO_REWARDS";
    private const string OvIntroductionRewards = "OV_INTRODUCTION_REWARDS";
    private const string OvIntroductionDefaultDescription = "Reach level {0} to enter Qiro Masters!";

    private readonly Label _description = MessageLayout.Message();
    private readonly Pill _timer;
    private readonly QiroMasterTimer _qiroMasterTimer;
    private QiroMasterIntroductionScreenArguments? _arguments;
    /// <summary>
    /// Set by the button handlers before they close the screen, because Deactivate sends it with
    /// the closing report.
    /// </summary>
    private string? _closeReason;

    /// <summary>
    /// The timer component is kept beside its pill, since Activate and Deactivate have to start and
    /// stop it.
    /// </summary>
    private QiroMasterIntroductionPopup() => _timer = QiroMasterTimer.Make(isEventTimer: true, out _qiroMasterTimer);

    private static LiveEventAnalyticsService Analytics => LiveEventAnalyticsService.Instance;

    private string Source => $"{_arguments?.Type ?? DisplayType.None}";

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        // Arguments of another type, or none, become null here. The pop-up then still works, with
        // the source None, the text without rewards and level 0.
        _arguments = screenArguments as QiroMasterIntroductionScreenArguments;
        base.Activate(screenArguments);
        // Must come before the report below, which sends the text that the label shows.
        SetDescription();
        _qiroMasterTimer.Activate();
        Analytics.SendQiroMasterIntroductionPopupDisplayed(_description.Shown, Source);
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        _qiroMasterTimer.Deactivate();
        Analytics.SendQiroMasterIntroductionPopupClosed(_description.Shown, Source, _closeReason);
    }

    public void CloseScreen()
    {
        _closeReason = "Close Button Clicked";
        OnCloseButtonDown();
    }

    public void PlayClicked()
    {
        _closeReason = "Play Clicked";
        Analytics.SendQiroMasterIntroductionPlayClicked(_description.Shown, Source);
        // Closes this screen before the play command runs, so the command does not start with the
        // pop-up still asked to stay open.
        OnCloseButtonDown();
        new InLobbyPlayCommand(GameState.NORMALSEQUENCE).Execute();
    }

    private void SetDescription()
    {
        // The pattern fails on null as well as on variant 0, so both lead to the text without
        // rewards.
        var key = _arguments is { Variant: not 0 } ? OvIntroductionRewards : OvIntroductionNoRewards;
        var text = LocalizationUtil.GetTranslationOrDefault(key, OvIntroductionDefaultDescription);
        // The level replaces {0} in the translation or the default: level 500 turns the default
        // into "Reach level 500 to enter Qiro Masters!".
        _description.Text = string.Format(text, _arguments?.LevelToEnterQiroMasters ?? 0);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen]
    private static SceneObject Build()
    {
        var popUp = new QiroMasterIntroductionPopup();
        return MessageLayout.BuildWithScenery(
            popUp, Name, Text.Of("LEAGUE_NAME"), popUp.CloseScreen, "headers/league",
            [popUp._timer, popUp._description, new BigButton(Text.Of("PLAY"), popUp.PlayClicked)]);
    }
}
