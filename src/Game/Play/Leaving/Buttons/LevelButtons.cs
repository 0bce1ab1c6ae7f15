using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Leaving.Buttons;

/// <summary>What a button does that ends an attempt, and where it stands as adverts know it.</summary>
/// <param name="container">Is shown and hidden with it.</param>
public abstract class LevelButton(SceneObject container)
{
    protected static GameState GameState => QiroApplication.RootContainer.Resolve<IGameStateManager>().GameState;

    protected ButtonLocation ButtonLocation { get; private set; }

    public void Initialize(ButtonLocation buttonLocation) => ButtonLocation = buttonLocation;

    public void Activate() => container.Active = true;

    public void Deactivate() => container.Active = false;

    protected void QuitToLobby(LevelState levelState)
    {
        new QuitLevelCommand().Execute();
        new ReturnToLobbyCommand(ButtonLocation, levelState).Execute();
    }
}

/// <summary>Leads home: at once from the fail screen, and after asking from a running level.</summary>
public sealed class HomeButton(SceneObject container, bool failScreen) : LevelButton(container)
{
    public void OnHomeButtonDown()
    {
        if (failScreen)
            QuitToLobby(LevelState.LevelCancelled);
        else if (!TriggerAreYouSurePopupCommand.Create().TryShowPopup(AreYouSureReason.Quit))
            UIContainer.Instance!.ScreenManager.OpenScreen(AreYouSurePopUp.Name, new AreYouSurePopUpArguments(GameState));
    }
}

/// <summary>Gives the attempt up for another one.</summary>
public sealed class RestartButton(SceneObject container) : LevelButton(container)
{
    public void OnRestartButtonDown() => new RestartCommand(ButtonLocation, GameState, isDailyWanted: true).Execute();
}

/// <summary>Gives the attempt up and leads home.</summary>
public sealed class QuitLevelButtonView(SceneObject container) : LevelButton(container)
{
    private LevelState _levelState;

    public void Initialize(ButtonLocation buttonLocation, LevelState levelState)
    {
        Initialize(buttonLocation);
        _levelState = levelState;
    }

    public void OnQuitLevelButtonDown() => QuitToLobby(_levelState);
}
