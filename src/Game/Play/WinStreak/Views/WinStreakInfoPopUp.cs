/*
 * Activate draws the current streak in the header and the step view, chooses the message and the
 * timer, runs the command for the notification icon and reports the display. The close button
 * reports a click before the base class closes the pop-up. Deactivate reports the closing and lets
 * the timer go with the closing sequence, while DeactivateNow switches it off at once. Build puts
 * the parts into the shared message layout.
 */
using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;

namespace Oravine.Game.Play.WinStreak.Views;

/// <summary>Explains the streak, shows the next steps with their rewards, and leads into the next level.</summary>
public sealed class WinStreakInfoPopUp : PopUp
{
    public const string Name = "WinStreakInfoPopUp";

    private const string PageName = "Info";

    private readonly WinStreakInfoPopUpInformation _information = new();
    private readonly WinStreakUIModuleSelector _selector = new() { CalendricProgressVisualizer = { HasInfoButton = false } };
    private readonly PlayButton _playButton = new() { IsOnLobby = false };
    private readonly WinStreakTimer _winStreakTimer = new();
    private readonly WinStreakInfoPopUpHeader _header = new();
    /// <summary>
    /// Set by Inject, which must run before Activate.
    /// </summary>
    private IWinStreakService _winStreakService = null!;
    private Container _container = null!;

    private static LiveEventAnalyticsService Analytics => LiveEventAnalyticsService.Instance;

    [Inject]
    public void Inject(IWinStreakService streak, Container container) => (_winStreakService, _container) = (streak, container);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _playButton.Activate(GameState.NORMALSEQUENCE, PlayButtonOpenLocation.WinStreak);
        _information.Activate(_winStreakService.GetWinStreakInfoPopUpState());
        TryVisualizer(_winStreakService.GetCurrentWinStreakCount());
        CheckIfWinStreakTimerIsRequired();
        // Runs at every opening, whichever way the player came here.
        _container.Create<WinStreakStopShowingNotificationIconCommand>().Execute();
        Analytics.SendSpecialEventPopupDisplayedStat(Record("popup_displayed"), PageName);
    }

    /// <summary>
    /// Gives the same number to the steps and the header, so the two can't disagree.
    /// </summary>
    public void TryVisualizer(int streak)
    {
        _selector.PrepareForDisplay(streak);
        _header.Show(streak);
    }

    /// <summary>The calendric view has a timer of its own.</summary>
    public void CheckIfWinStreakTimerIsRequired()
    {
        // Every other kind switches the timer off, so an instance that is opened again doesn't
        // keep one from an earlier kind.
        if (_winStreakService.GetTimerKind() == WinStreakTimerKind.OldTimer)
            _winStreakTimer.Activate();
        else
            _winStreakTimer.Deactivate();
    }

    public override void OnCloseButtonDown()
    {
        // Sent before the base class acts, so the click is recorded ahead of the closing that may
        // follow from it.
        Analytics.SendSpecialEventPopupClickedStat(Record("close"), PageName);
        base.OnCloseButtonDown();
    }

    public override void Deactivate(CloseScreenArguments closeScreenArguments)
    {
        base.Deactivate(closeScreenArguments);
        // The base call has to come first, because Sequence is used here without a null check. As
        // a callback of that sequence, the timer stays visible while the pop-up goes away.
        Sequence!.Callback(_winStreakTimer.Deactivate);
        Analytics.SendSpecialEventPopupClosedStat(Record("popup_closed"), PageName);
    }

    /// <summary>
    /// There is no closing sequence to wait for here, and this override sends no record of its own.
    /// </summary>
    public override void DeactivateNow(CloseScreenArguments closeScreenArguments)
    {
        base.DeactivateNow(closeScreenArguments);
        _winStreakTimer.Deactivate();
    }

    protected override void OnClosing() => _playButton.Deactivate();

    private OnlineSpecialEvent Record(string action) => _winStreakService.CreateOnlineSpecialEventStat(action, WinStreakUtil.DefaultTheme);

    [Template(UIData.TemplateFolder + Name)]
    private static SceneObject Build()
    {
        var popUp = new WinStreakInfoPopUp();
        // The timer is a child of the header, placed from its lower edge, so it moves along with
        // it.
        popUp._header.Add(popUp._winStreakTimer.At(Side.Bottom, 0, -30));
        return MessageLayout.Build(
            popUp, Name, Text.Of("WIN_STREAK"), popUp.OnCloseButtonDown, popUp._header, popUp._information, popUp._selector, popUp._playButton.Button);
    }
}

/// <summary>The wins in a row, on a flame before rays.</summary>
public sealed class WinStreakInfoPopUpHeader : Plate
{
    private readonly Label _headerText = new(name: "Count") { Size = new(260, 150), Offset = new(0, -22), Style = Lettering.On(Tone.Orange, 124) };

    public WinStreakInfoPopUpHeader() : base(Moulds.VioletRays with { Radius = 48 }, "Header")
    {
        // As wide as the card of the step view, so that their edges line up.
        Size = new(WinStreakUIModuleSelector.CardSize.X, 400);
        Content =
        [
            Marks.Sparkle(-250, 90, 70), Marks.Sparkle(270, -50, 56), Marks.Sparkle(210, 120, 40), Marks.Sparkle(-310, -80, 44),
            new Picture("icons/flame") { Size = new(360), Offset = new(0, 26), Shadow = 12 }, _headerText,
        ];
    }

    public void Show(int streak) => _headerText.Text = $"{streak}";
}

/// <summary>Says how the streak works, or that the next win brings a reward.</summary>
public sealed class WinStreakInfoPopUpInformation : Label
{
    public WinStreakInfoPopUpInformation() : base(name: "Message") => (Size, FitHeight, Style, Color) = (new(820, 0), true, Lettering.Plain(52), Palette.Plum);

    /// <summary>
    /// The opportunity text needs both a streak that isn't calendric and a state other than
    /// DEFAULT; a calendric streak gets the general text in any state. The class is written with
    /// its namespace because plain Text means the label's own property here.
    /// </summary>
    public void Activate(WinStreakInfoPopUpState state) => Text = Engine.Text.Text.Of(
        WinStreakUtil.IsCalendricConfigured || state == WinStreakInfoPopUpState.DEFAULT ? "FORTUNE_PATH_EXPLANATION" : "FORTUNE_PATH_EXPLANATION_OPPORTUNITY");
}
