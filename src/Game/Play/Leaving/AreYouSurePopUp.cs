using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Analytics.GameStats;
using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Play.Leaving.Buttons;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.Leaving;

/// <summary>The player is asked whether to leave the running level.</summary>
public sealed class AreYouSureV1PopupOpenedSignal : Signal;

public sealed class AreYouSureV1PopupClosedSignal : Signal;

/// <param name="gameState">Chooses the contents.</param>
public sealed class AreYouSurePopUpArguments(GameState gameState) : ScreenArguments
{
    public GameState gameState { get; } = gameState;
}

/// <summary>Asks before a running level is left, and shows all that it costs.</summary>
public sealed class AreYouSurePopUp : PopUp
{
    public const string Name = "AreYouSurePopUp";

    private readonly FailScreenContentFlowController _flow = new();
    private readonly FailScreenQuitLevelButtonController _quit = new();
    private readonly AreYouSurePopUpCloseButtonController _close = new();
    private readonly FailScreenButtonsContainer _buttons;
    private IGameStateManager _game = null!;
    private LiveEventAnalyticsService _liveEvents = null!;
    private IWinStreakService _winStreak = null!;

    private AreYouSurePopUp() => _buttons = new([_quit, _close]);

    [Inject]
    public void Inject(IGameStateManager game, LiveEventAnalyticsService liveEvents, IWinStreakService winStreak) =>
        (_game, _liveEvents, _winStreak) = (game, liveEvents, winStreak);

    public override string GetName() => Name;

    public override void Activate(ScreenArguments? screenArguments)
    {
        base.Activate(screenArguments);
        _buttons.Initialize(OnButtonClicked);
        _buttons.Activate(OnButtonClicked);
        _flow.PrepareContentFlow((screenArguments as AreYouSurePopUpArguments)?.gameState ?? _game.GameState);
        if (_winStreak.IsActive())
            _liveEvents.SendAreYouSurePopupFortunePathStat();
        _liveEvents.LevelWinStreakSendAreYouSureStat(_flow.GetCurrentContentFlowName());
        SignalBus.Get<AreYouSureV1PopupOpenedSignal>().Invoke();
    }

    public override void OnCloseButtonDown() => _close.OnCloseButtonDown();

    protected override void OnClosing()
    {
        SignalBus.Get<AreYouSureV1PopupClosedSignal>().Invoke();
        _buttons.GiveUpListeningFlow(OnButtonClicked);
    }

    private void OnButtonClicked(IFailScreenContentFlowButton button) =>
        _flow.OnButtonClicked(button, SendButtonSelection, shouldActivateNextStep: button.GetButtonType() is not (ButtonType.CLOSE or ButtonType.UNDO));

    private void SendButtonSelection(ButtonType button, string content)
    {
        GameStatsManager.Instance.OnAreYouSureScreenButtonSelection(button, content);
        _liveEvents.SendOnAreYouSureScreenButtonSelectionStat(button, content);
    }

    [Template(UIData.TemplateFolder + Name), UIScreen(State = UIState.SHAREDPLAY)]
    private static SceneObject Build()
    {
        var popUp = new AreYouSurePopUp();
        var stay = new BigButton(Text.Of("KEEP_PLAYING"), popUp.OnCloseButtonDown) { Size = new(740, 208) };
        stay.Add(popUp._close);
        return MessageLayout.Build(popUp, Name, Text.Of("LEAVE_LEVEL_TITLE"), popUp.OnCloseButtonDown, popUp._flow, stay, popUp._quit.View);
    }
}
