using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Pages;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Targets;

namespace Oravine.Game.Teams.CardAlbums.Views;

/// <summary>The canvases of the album's tutorial, and the ids of what they point at.</summary>
internal static class AlbumTutorial
{
    public const string FirstSet = "album_first_set";
    public const string GrandPrize = "album_grand_prize";

    private const string SetReward = "album_set_reward";
    private const string CloseSet = "album_close_set";

    /// <summary>Makes the page on which the carousel opens the one that is explained.</summary>
    public static void Mark(SetPopupView page)
    {
        page.Prize.Add(new TutorialObject(SetReward));
        TutorialObject.On(page.Panel.CloseButton!, CloseSet);
    }

    [Template("Albums/Tutorial/Tab")]
    private static SceneObject Tab() => TutorialCanvas.Build(
        "Album tab tutorial", new CanvasStep(Text.Of("TUTORIAL_ALBUM_TAB"), MenuScreen.TargetOf(AlbumScreen.Name)) { Id = CardsLiveOpConst.TutorialStep1 });

    [Template("Albums/Tutorial/Set")]
    private static SceneObject Set() => TutorialCanvas.Build(
        "Album set tutorial", new CanvasStep(Text.Of("TUTORIAL_ALBUM_SET"), FirstSet) { Id = CardsLiveOpConst.TutorialStep2 });

    [Template("Albums/Tutorial/Reward")]
    private static SceneObject Reward() => TutorialCanvas.Build(
        "Album reward tutorial",
        new(Text.Of("TUTORIAL_ALBUM_REWARD"), SetReward) { Id = CardsLiveOpConst.TutorialStep3 },
        new(Text.Of("TUTORIAL_ALBUM_CLOSE"), CloseSet) { Id = CardsLiveOpConst.TutorialStep4 });

    [Template("Albums/Tutorial/Prize")]
    private static SceneObject Prize() => TutorialCanvas.Build(
        "Album prize tutorial", new CanvasStep(Text.Of("TUTORIAL_ALBUM_PRIZE"), GrandPrize) { Id = CardsLiveOpConst.TutorialStep5 });
}
