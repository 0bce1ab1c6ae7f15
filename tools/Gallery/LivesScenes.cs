/*
 * Shows the life counter and the offers of lives after lives or coins have changed. The templates
 * change the state inside the lobby through InLobby, or inside a level through LevelScenes.InGame,
 * while the played scenes start a test game first. Lives are static data, so the change always
 * follows the opening or start, and the popup command comes last, to find the lives already lost.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Lives;

namespace Oravine.Tools.Gallery;

/// <summary>The player's lives in each state, and the offers of more.</summary>
internal static class LivesScenes
{
    [Template("lives/none")]
    private static SceneObject None() => InLobby(() =>
    {
        Lose(5);
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: false, "level_start").Execute();
    });

    [PlayedScene("lives/some")]
    private static void Some(TestGame game)
    {
        game.Start().ReceiveTeamLives();
        Lose(3);
        new ShowNoLivesLeftPopupCommand(false, null, allowBulkUse: false, "lives_hud").Execute();
    }

    /// <summary>
    /// Enters a level instead of the lobby, and allows bulk use, unlike the other two popups.
    /// </summary>
    [Template("lives/retry")]
    private static SceneObject Retry() => LevelScenes.InGame(() =>
    {
        TestBoards.Load();
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().EnterLevelNow(new(GameState.NORMALSEQUENCE));
        Lose(5);
        new ShowNoLivesLeftPopupCommand(true, null, allowBulkUse: true, "retry").Execute();
    });

    [PlayedScene("lives/next")]
    private static void Next(TestGame game)
    {
        game.Start().ReceiveTeamLives();
        Lose(2);
    }

    [Template("lives/limitless")]
    private static SceneObject Limitless() => InLobby(() =>
    {
        // 7300 seconds are 2 hours, 1 minute and 40 seconds.
        LifeSystemData.AddToLimitlessLifeAsSeconds(7300);
        Tween.Call(1.9f, Arrive);
    });

    /// <summary>Limitless lives out of a chest, on their way.</summary>
    [Template("lives/limitless-won")]
    private static SceneObject LimitlessWon() => InLobby(() => LifeSystemData.AddToLifeQueue(900));

    /// <summary>Coins of the last level on their way to the counter.</summary>
    [Template("lives/coins")]
    private static SceneObject Coins() => InLobby(() => PlayerData.AddToCoinQueue(40));

    /// <summary>
    /// Raises the arrival events directly, so the counters react although no coin or heart has
    /// flown to them.
    /// </summary>
    private static void Arrive()
    {
        EventManager.InvokeCoinArrived();
        EventManager.InvokeHeartArrived();
    }

    /// <summary>
    /// Takes the lives one call at a time, so the game's own rule for losing a life applies to
    /// each. Zero changes nothing.
    /// </summary>
    internal static void Lose(int lives)
    {
        for (var i = 0; i < lives; i++)
            LifeSystemData.LooseLife();
    }

    /// <summary>
    /// Goes to the lobby before making the change, so that the change happens in front of an open
    /// lobby and is not merely found there when it opens.
    /// </summary>
    private static SceneObject InLobby(Action change) => LevelScenes.InGame(() =>
    {
        QiroApplication.RootContainer.Resolve<EnvironmentManager>().ReturnToLobbyNow();
        change();
    });
}
