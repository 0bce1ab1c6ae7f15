using Oravine.Game.Base.Foundation;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Tools.Gallery;

/// <summary>Each tutorial over the first board that it is shown on: "tutorial/" and its address.</summary>
internal static class TutorialScenes
{
    // Boards by the first of them that has something new to show.
    private static readonly Dictionary<string, int> Boards = new()
    {
        ["VI_Tutorial_Second_Level"] = 2, ["VedevIvuveIceBlockerTutorial"] = 10, ["VedevIvuveCrateTutorial"] = 21, ["VedevIvuveHiddenShooterTutorial"] = 6,
        ["VedevIvuveConnectedShootersTutorial"] = 8, ["VedevIvuveLockedQueueTutorial"] = 18, ["VedevIvuveWeightTutorial"] = 26, ["VedevIvuveGateBlockerTutorial"] = 24,
        ["VedevIvuveLockedJelliesTutorial"] = 36, ["VedevIvuveChainBlockerTutorial"] = 28, ["VedevIvuveBricksWallTutorial"] = 33, ["VedevIvuveMysteryCubesTutorial"] = 16,
        ["VedevIvuveCubeBlockTutorial"] = 13, ["VedevIvuveHedgeTutorial"] = 39, ["VedevIvuveColorChangingTutorial"] = 43, ["VedevIvuveCupcakeBoxTutorial"] = 50,
        ["VedevIvuveHalfJellyTutorial"] = 41, ["VedevIvuveAccordionTutorial"] = 31, ["VedevIvuveNestingJellyTutorial"] = 46, ["VedevIvuveHolderBlockerTutorial"] = 48,
    };

    public static IEnumerable<(string Name, Func<SceneObject> Build)> All =>
        TutorialSettings.Load().Tutorials.Keys.Select(address => ($"tutorial/{address}", (Func<SceneObject>)(() => Show(address))));

    private static SceneObject Show(string address)
    {
        var board = Directory.GetFiles(ContentFolder.File("boards"), $"{Boards.GetValueOrDefault(address, 1):00}-*.json")[0];
        var scene = PuzzleScenes.PlayFile(board, "");
        scene.Add(new SceneObject { new Teacher(address) });
        return scene;
    }

    private sealed class Teacher(string address) : Component
    {
        protected override void OnStart() => Stage.Add(QiroApplication.RootContainer.Spawn(address));
    }
}
