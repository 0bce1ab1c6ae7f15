using Oravine.Game.Play.AreYouSure;
using Oravine.Game.Play.LevelEnd;

namespace Oravine.Tools.Gallery;

/// <summary>The pop-up that asks before an attempt is lost.</summary>
internal static class AreYouSureScenes
{
    [PlayedScene("are-you-sure/holder-full")]
    private static void HolderFull(TestGame game)
    {
        EnterLevel(game);
        game.LoseLevel();
    }

    [PlayedScene("are-you-sure/loss")]
    private static void Loss(TestGame game)
    {
        HolderFull(game);
        game.Press("GIVE_UP");
    }

    [PlayedScene("are-you-sure/achievements")]
    private static void Achievements(TestGame game)
    {
        game.Prepare = () => LevelWinStreakData.CurrentStep = 2;
        Loss(game);
    }

    [PlayedScene("are-you-sure/out-of-time")]
    private static void OutOfTime(TestGame game) => Show(game, AreYouSureReason.OutOfTime);

    [PlayedScene("are-you-sure/bomb")]
    private static void Bomb(TestGame game) => Show(game, AreYouSureReason.Bomb);

    [PlayedScene("are-you-sure/ice")]
    private static void Ice(TestGame game) => Show(game, AreYouSureReason.Ice);

    [PlayedScene("are-you-sure/quit")]
    private static void Quit(TestGame game) => Show(game, AreYouSureReason.Quit);

    private static void Show(TestGame game, AreYouSureReason reason)
    {
        EnterLevel(game);
        TriggerAreYouSurePopupCommand.Create().TryShowPopup(reason);
    }

    private static void EnterLevel(TestGame game)
    {
        (game.Level, game.Toggles[AreYouSureConst.Toggle]) = (14, true);
        game.Start();
        game.EnterLevel();
    }
}
