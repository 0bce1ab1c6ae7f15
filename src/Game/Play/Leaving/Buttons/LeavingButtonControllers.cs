using Oravine.Game.Base.Common;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>Leads home, past the contents.</summary>
public sealed class HomeButtonController : BaseFailScreenContentFlowButton
{
    private readonly HomeButton _homeButton;

    public HomeButtonController()
    {
        var button = new SmallButton(default, OnHomeButtonClicked, Tone.Blue, "icons/home") { Size = new(160, 132), Icon = { Size = new(100) } };
        button.Add(this);
        _homeButton = new(button, failScreen: true);
        _homeButton.Initialize(ButtonLocation.FailScreenHomeButton);
    }

    public override ButtonType GetButtonType() => ButtonType.HOME;

    public override void Activate() => _homeButton.Activate();

    public override void Deactivate() => _homeButton.Deactivate();

    public override void OnSequenceCompleted() => ReturnHome();

    public void OnHomeButtonClicked() => InvokeOnButtonClick(this);

    public void ReturnHome() => _homeButton.OnHomeButtonDown();
}

/// <summary>Leads to another try, past the contents.</summary>
public sealed class RestartButtonController : BaseFailScreenContentFlowButton
{
    private readonly RestartButton _restartButton;

    public RestartButtonController()
    {
        var button = new BigButton(Text.Of("TRY_AGAIN"), OnRestartButtonClicked) { Size = new(700, 208) };
        button.Add(this);
        _restartButton = new(button);
        _restartButton.Initialize(ButtonLocation.FailScreenRestartButton);
    }

    public override ButtonType GetButtonType() => ButtonType.RESTART;

    public override void Activate() => _restartButton.Activate();

    public override void Deactivate() => _restartButton.Deactivate();

    public override void OnSequenceCompleted() => Restart();

    public void OnRestartButtonClicked() => InvokeOnButtonClick(this);

    public void Restart() => _restartButton.OnRestartButtonDown();
}

/// <summary>Leaves a running level, past the contents.</summary>
public sealed class FailScreenQuitLevelButtonController : BaseFailScreenContentFlowButton
{
    private readonly QuitLevelButtonView _quitLevelButtonView;

    public FailScreenQuitLevelButtonController()
    {
        var button = new SmallButton(Text.Of("LEAVE_LEVEL_CONFIRM"), OnQuitButtonDown, Tone.Red) { Size = new(420, 144) };
        button.Add(this);
        _quitLevelButtonView = new(button);
    }

    public override ButtonType GetButtonType() => ButtonType.QUIT;

    public override void Initialize() => _quitLevelButtonView.Initialize(ButtonLocation.AreYouSureScreenQuitButton, LevelState.LevelCancelled);

    public override void Activate() => _quitLevelButtonView.Activate();

    public override void Deactivate() => _quitLevelButtonView.Deactivate();

    public override void OnSequenceCompleted() => Quit();

    public void OnQuitButtonDown() => InvokeOnButtonClick(this);

    public void Quit() => _quitLevelButtonView.OnQuitLevelButtonDown();
}
