using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.League.Winning;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Play.Boosters.Tutorials;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.GameLoop.Changers;
using Oravine.Game.Play.Leaving;
using Oravine.Game.Play.LevelEnd.Ladder;
using Oravine.Game.Play.Levels.Expert;
using Oravine.Game.Play.Winning.Revamp;
using Oravine.Game.Puzzle.Model.Signals;
using Oravine.Game.Puzzle.View.Tutorials.FirstEncounters;

namespace Oravine.Harness;

/// <summary>Short cuts through a level, for tests of what lies around it. Each ends when the next screen can be used.</summary>
public sealed partial class TestGame
{
    private const double OpeningSeconds = 0.5;

    public ScreenManager Screens => UIContainer.Instance?.ScreenManager ?? throw new InvalidOperationException("The interface does not stand");

    /// <summary>The name of the screen or pop-up in front of all others.</summary>
    public string? TopScreen => Screens.Peek()?.GetName();

    /// <summary>A level stands. While the curtain closes on the way in, it does not yet.</summary>
    public bool IsInLevel => Get<GameStateManager>().IsInLevel && !(Get<EnvironmentGameStateController>().Changer is { IsCurtainClosing: true, HasLeftLevel: false });

    /// <summary>The pop-up of a won level, while it is open.</summary>
    public WinScreenRevamp? WinPopUp => Get<IPopupService>().PopupsContainer?.GetBelow<WinScreenRevamp>() is { IsClosed: false } open ? open : null;

    private LevelState LevelState => Get<GameStateManager>().LevelState;

    /// <summary>Runs until the screen is open and has come in.</summary>
    public void WaitForScreen(string screen)
    {
        WaitFor(() => Screens.IsScreenActive(screen), $"the screen '{screen}'");
        Run(OpeningSeconds);
    }

    /// <summary>Runs until the object can be seen and nothing is in front of it, and presses it.</summary>
    public void PressWhenReady(string name)
    {
        WaitFor(() => CanPress(name), $"'{name}' to take a press");
        Press(name);
    }

    /// <summary>Begins the player's next level, past the pop-ups that stand before it.</summary>
    public void EnterLevel()
    {
        TestBoards.Load();
        Get<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        Run(OpeningSeconds);
    }

    /// <summary>Clears the board of the running level, or else of the next one. Ends on the win screen.</summary>
    public void WinLevel()
    {
        EnsureLevelRuns();
        SignalBus.Get<VedevIvuveAllCellsClearedSignal>().Invoke();
        WaitForWinScreen();
    }

    /// <summary>Runs until the pop-up of a won level, or the screen of a won round, has come in.</summary>
    public void WaitForWinScreen()
    {
        WaitFor(() => WinPopUp != null || Screens.IsScreenActive(QiroMasterWinScreen.Name), "the win screen");
        Run(OpeningSeconds);
    }

    /// <summary>Fills the holder of the running level, or else of the next one. Ends on the offer to play on.</summary>
    public void LoseLevel()
    {
        EnsureLevelRuns();
        SignalBus.Get<VedevIvuveHolderFullSignal>().Invoke(0);
        WaitFor(() => CanPress("PLAY_ON"), "the offer to play on");
        Run(OpeningSeconds);
    }

    /// <summary>Returns to the lobby. A level that was not won is given up, at its usual price.</summary>
    public void GoHome()
    {
        if (LevelState is LevelState.InLevel or LevelState.LevelFailed)
            new QuitLevelCommand().Execute();
        Finish(Get<EnvironmentManager>().ReturnToLobby());
        WaitFor(() => !UIContainer.Instance!.Curtain.BlocksInput, "the curtain to open");
        Run(OpeningSeconds);
        var standing = 0;
        WaitFor(() =>
        {
            standing = Get<IPopupService>().PopupsContainer?.GetBelow<PopupViewBase>() is { IsClosed: false } ? standing + 1 : 0;
            return UIContainer.Instance!.MenuManager.IsSwipeEnabled || Screens.Peek() is PopUp || standing * FrameSeconds > 2;
        }, "the lobby to take input, or a pop-up");
    }

    private void MarkLessonsSeen()
    {
        var tutorials = Get<TutorialsDataModel>();
        foreach (var lesson in Services.ResolveAll<IService>().OfType<VedevIvuveTriggerTutorialBaseCore>())
            tutorials.GetTutorialDataSafe(lesson.GetTutorialId()).SeenFtue = true;
        tutorials.GetTutorialDataSafe("teams").SeenFtue = true;
    }

    // Not at the start: the streak gives its first step to who has not had its lesson.
    private void MarkPreLevelLessonsSeen(GameState state)
    {
        foreach (var lessons in (ITutorialFlowService[])[Get<PreBoosterTutorialFlowService>(), Get<LevelWinStreakTutorialFlowService>()])
        {
            foreach (var id in lessons.GetTutorialIdList()!.Where(lessons.IsTutorialActive))
                lessons.SaveTutorialAsShown(id);
        }

        Get<TutorialsDataModel>().GetTutorialDataSafe(ExpertLevelConst.TutorialId).SeenFtue = true;
    }

    private void EnsureLevelRuns()
    {
        if (LevelState != LevelState.InLevel)
            EnterLevel();
        else
            WaitFor(() => !UIContainer.Instance!.Curtain.BlocksInput, "the level to start");
    }

    private void WaitFor(Func<bool> condition, string what)
    {
        try
        {
            RunUntil(condition);
        }
        catch (TimeoutException e)
        {
            throw new TimeoutException($"Waited in vain for {what}; '{TopScreen}' is in front", e);
        }
    }
}
