using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.LevelScreen;
using Oravine.Game.Play.WinStreak;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>The fail screen's cross: past the contents it gives the level up and offers another try.</summary>
public sealed class FailScreenCloseButtonController(string onWhichScreen = FailScreen.Name) : BaseFailScreenContentFlowButton
{
    private FailScreenStatSender _stats = null!;
    private IGameStateManager _game = null!;
    private IWinStreakService _winStreak = null!;
    private LostLevelExit _exit = null!;

    [Inject]
    public void Inject(FailScreenStatSender stats, IGameStateManager game, IWinStreakService winStreak, LostLevelExit exit) =>
        (_stats, _game, _winStreak, _exit) = (stats, game, winStreak, exit);

    public override ButtonType GetButtonType() => ButtonType.CLOSE;

    public void OnCloseButtonClicked()
    {
        InvokeOnButtonClick(this);
        _stats.SendButtonClickedOnNewRetryFlow(NewRetryFlowButtonType.CloseButton);
    }

    /// <summary>Leads back to the offer to play on.</summary>
    public void OnPopUpOutsideClicked()
    {
        Screens.CloseScreen(onWhichScreen);
        _stats.SendButtonClickedOnNewRetryFlow(NewRetryFlowButtonType.OutSideOfPopUp);
    }

    public override void OnSequenceCompleted()
    {
        Screens.CloseScreen(FailScreen.Name);
        Screens.CloseScreen(PlayOnScreenLifeSystem.Name);
        if (_game.GameState == GameState.NORMALSEQUENCE)
            _winStreak.ResetWinStreak();
        new QuitLevelCommand().Execute();
        _exit.OpenPreBoosterPopUp(ButtonLocation.FailScreenRestartButton);
    }
}

/// <summary>A cross that only closes its screen, and tells nobody.</summary>
public sealed class OldCloseButtonController(string onWhichScreen = FailScreen.Name) : BaseFailScreenContentFlowButton
{
    public override ButtonType GetButtonType() => ButtonType.CLOSE;

    public void OnCloseButtonClicked() => Screens.CloseScreen(onWhichScreen);
}

/// <summary>Lets the player stay in the level after all.</summary>
public sealed class AreYouSurePopUpCloseButtonController(string screenName = AreYouSurePopUp.Name) : BaseFailScreenContentFlowButton
{
    public override ButtonType GetButtonType() => ButtonType.CLOSE;

    public void OnCloseButtonDown()
    {
        InvokeOnButtonClick(this);
        Screens.CloseScreen(screenName);
    }
}
