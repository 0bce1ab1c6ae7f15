using Oravine.Game.Home.Startup;

namespace Oravine.Tools.Gallery;

/// <summary>What the start says of a newer version.</summary>
internal static class UpdateScenes
{
    [PlayedScene("update/optional")]
    private static void Optional(TestGame game) => AddUpdates(game).DisplaySoftUpdatePopup().Forget();

    [PlayedScene("update/forced")]
    private static void Forced(TestGame game) => AddUpdates(game).DisplayForceUpdatePopup();

    private static UpdateManager AddUpdates(TestGame game)
    {
        game.Level = 5;
        game.Start().Screens.CloseAllScreensNow();
        Stage.Add(UpdateManager.Build());
        return Stage.Find<UpdateManager>()!;
    }
}
