using Oravine.Game.Base.Foundation;

namespace Oravine.Tools.Gallery;

/// <summary>What the player is told when the start or the disk fails.</summary>
internal static class FailureScenes
{
    [PlayedScene("failure/start")]
    private static void Start(TestGame game)
    {
        game.Finish(Stage.Scenes.Load("SplashScene").Done);
        FailedStart.Show();
    }

    [PlayedScene("failure/save")]
    private static void Save(TestGame game)
    {
        game.Start();
        Writes.NoteFailure();
    }
}
