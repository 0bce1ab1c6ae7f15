/*
 * Builds the tutorial canvases for the store's two lessons, each registered under a template path
 * that ends in its tutorial id. The same id is set on the canvas step, so both have to change
 * together.
 */
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;

namespace Oravine.Game.Events.VanityIsland.Tutorials;

/// <summary>The two lessons of the store, and the controls at which they point.</summary>
public static class VanityIslandLessons
{
    /// <summary>
    /// The store's look tags its controls with these same constants, which is how a step finds its
    /// target.
    /// </summary>
    public const string FirstItem = "island_first_item";
    public const string Prize = "island_prize";

    [Template(TutorialAssetMap.Folder + TutorialIdMap.VanityIslandFtueStep1)]
    private static SceneObject BuildFirst() => TutorialCanvas.Build(
        "Island lesson 1", new CanvasStep(Text.Of("ISLAND_LESSON_BUILD"), FirstItem) { Id = TutorialIdMap.VanityIslandFtueStep1 });

    [Template(TutorialAssetMap.Folder + TutorialIdMap.VanityIslandFtueStep2)]
    private static SceneObject BuildSecond() => TutorialCanvas.Build(
        "Island lesson 2", new CanvasStep(Text.Of("ISLAND_LESSON_PRIZE"), Prize) { Id = TutorialIdMap.VanityIslandFtueStep2, IsOnlyShown = true });
}
