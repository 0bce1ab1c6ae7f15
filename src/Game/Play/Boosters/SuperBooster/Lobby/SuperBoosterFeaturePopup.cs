/*
 * Shows the super booster's page in the lobby, with a divided progress bar and one of two buttons.
 * The services are injected first, then Initialize fills the bar and picks the button, and OnStart
 * offers the info lesson. Every button of the page goes through Leave, which closes it and reports
 * which one was pressed.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Play.Boosters.Tutorials;

namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

/// <param name="DisablePlayButton">The lobby has more to show first.</param>
public sealed record SuperBoosterViewData(SuperBoosterAccumulationData AccumulationData, bool DisablePlayButton);

/// <summary>The feature's page: how far the booster is charged, and the way into the next level.</summary>
public sealed class SuperBoosterFeaturePopup : PopupViewBase, IPopupDataInitializable<SuperBoosterViewData>
{
    public const string Template = "SuperBooster/FeaturePopup";

    private readonly PlayButton _playButton = new();
    /// <summary>
    /// Stands in the play button's place when that is disabled, and only closes and reports.
    /// </summary>
    private readonly BigButton _letsGoButton;
    private readonly ProgressBar _progressBar = new() { Size = new(760, 84), MinSize = new(760, 84), Tone = Tone.Orange };
    private readonly ProgressBarSeparatorHandler _progressBarSeparatorHandler = new();
    private readonly Label _descriptionText = MessageLayout.Message();
    /// <summary>
    /// Filled by Inject, which must run before Initialize, because the description asks this
    /// service whether the booster is active.
    /// </summary>
    private SuperboosterService _superBoosterService = null!;
    private TutorialFlowController<SuperBoosterTutorialFlowService> _tutorialFlowController = null!;

    public SuperBoosterFeaturePopup()
    {
        _letsGoButton = new(Text.Of("SUPER_BOOSTER_LETS_GO"), () => Leave("LetsGo")) { Name = "Lets go" };
        // Leave is only one listener of the click; starting the level isn't done in this class.
        _playButton.Button.Clicked += () => Leave("Play");
        // As a child of the bar, the handler can take its measure for placing the lines from the
        // space that the bar gives it.
        _progressBar.Add(_progressBarSeparatorHandler);
    }

    [Inject]
    public void Inject(SuperboosterService superBoosterService, TutorialFlowController<SuperBoosterTutorialFlowService> tutorialFlowController) =>
        (_superBoosterService, _tutorialFlowController) = (superBoosterService, tutorialFlowController);

    public void Initialize(SuperBoosterViewData data)
    {
        SetProgressBarValues(data.AccumulationData.Streak, data.AccumulationData.MaxStreak);
        // The play button is activated first and its visibility set afterwards, so
        // DisablePlayButton has the last word. Exactly one of the two buttons is active.
        _playButton.Activate(GameState.NORMALSEQUENCE, PlayButtonOpenLocation.Lobby);
        (_playButton.Button.Active, _letsGoButton.Active) = (!data.DisablePlayButton, data.DisablePlayButton);
    }

    /// <summary>
    /// A streak of 3 out of 5 gives a value of 0.6, the text "3/5" and four separators. A maximum
    /// of 0 is divided as 1, which avoids a division by zero, though the text still shows the 0.
    /// </summary>
    public void SetProgressBarValues(int currentStreak, int maxStreak)
    {
        // Without a handler the comparison with true fails, and the text asks for wins as if the
        // booster were not active.
        _descriptionText.Text = _superBoosterService.Handler?.IsActiveState() == true
            ? Text.Of("sb_feature_popup_body_active", "Activated!")
            : Text.Of("sb_feature_popup_body", "Beat {0} Levels to activate the Super Booster!", maxStreak);
        (_progressBar.Value, _progressBar.Text) = ((float)currentStreak / Math.Max(1, maxStreak), $"{currentStreak}/{maxStreak}");
        _progressBarSeparatorHandler.InitializeSeparators(maxStreak);
    }

    public void OnInfoButtonClicked() => SignalBus.Get<FeaturePopupClickSignal>().Invoke(new("Info", SuperBoosterConsts.SuperChameleon));

    /// <summary>
    /// The lesson is tried when the page starts, since its target, the booster's banner, is part of
    /// this page.
    /// </summary>
    protected override void OnStart() => _tutorialFlowController.TryTriggerTutorial(TutorialIdMap.SuperBoosterInfo);

    /// <summary>
    /// The button's name goes into both signals, the click before the closing: "Play", "LetsGo" or
    /// "X".
    /// </summary>
    private void Leave(string button)
    {
        Close();
        SignalBus.Get<FeaturePopupClickSignal>().Invoke(new(button, SuperBoosterConsts.SuperChameleon));
        SignalBus.Get<FeaturePopupClosedSignal>().Invoke(new(button, SuperBoosterConsts.SuperChameleon));
    }

    [Template(Template)]
    private static SceneObject Build()
    {
        // The view is made first because the layout below is built from the elements that its
        // constructor and fields have already made.
        var view = new SuperBoosterFeaturePopup();
        // The tag of a hard level stands out above the play button.
        var progress = new Slot("Progress") { Size = new(760, 120), MinSize = new(760, 120), Content = [view._progressBar.At(Side.Top, 0, 0)] };
        // The lesson shows it with what it leads to.
        var booster = new Column(40, "Booster")
        {
            Content = [MessageLayout.Prize("icons/super-booster"), view._descriptionText, progress, new TutorialObject(SuperBoosterLesson.Banner)],
        };
        return MessageLayout.Build(
            view, "Super booster page", Text.Of("SUPER_BOOSTER_TITLE"), () => view.Leave("X"),
            booster, view._playButton.Button, view._letsGoButton);
    }
}
