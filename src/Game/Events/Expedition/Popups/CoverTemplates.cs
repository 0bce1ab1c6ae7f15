/*
 * Builds the covers that the cover pop-ups show, each as a scene with its view, its show and hide
 * scenarios and, apart from the curtain, a loading bar. The templates differ in backdrop and
 * caption, while Travel holds the landscape shared by the chapter transition and the loading
 * cover. Fading makes the two scenarios first and passes them to a callback, since the view needs
 * them when it is created.
 */
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Interface.Screens.Curtains;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>What the covers look like: clouds for a change of the world, a landscape where it takes longer.</summary>
internal static class CoverTemplates
{
    [Template(ExpeditionPopupLayout.Folder + "Curtain")]
    private static SceneObject Curtain()
    {
        var clouds = new CloudCurtain("Expedition curtain");
        // The names are seen from the clouds: they close to show the cover and open to hide it.
        clouds.Add(new ExpeditionTransitionPopup { ShowScenario = clouds.Closing, HideScenario = clouds.Opening });
        return clouds;
    }

    [Template(ExpeditionPopupLayout.Folder + "ChapterCompleted")]
    private static SceneObject ChapterCompleted()
    {
        var bar = new ProgressBar { Size = new(700, 72) };
        var cover = ExpeditionPopupLayout.Festival("Chapter completed", "EXPEDITION_CHAPTER_DONE", "explorer/cheering", 760);
        // Relies on Festival naming an element "Play area"; a new name there has to be followed
        // here and in the next line.
        cover.Find("Play area")!.Add(bar.At(Side.Bottom, 0, 260));
        cover.Find("Play area")!.Add(Caption("EXPEDITION_NEXT_CHAPTER").At(Side.Bottom, 0, 370));
        return Fading(cover, (show, hide) => new ExpeditionChapterCompletedPopup
        {
            LoadingProgressHolder = ExpeditionPopupLayout.LoadingBar(bar), ShowScenario = show, HideScenario = hide,
        });
    }

    [Template(ExpeditionPopupLayout.Folder + "ChapterTransition")]
    private static SceneObject ChapterTransition() => Travel("Chapter transition", "EXPEDITION_TRAVEL", (bar, show, hide) => new ExpeditionChapterCompletedPopup
    {
        LoadingProgressHolder = ExpeditionPopupLayout.LoadingBar(bar), ShowScenario = show, HideScenario = hide,
    });

    [Template(ExpeditionPopupLayout.Folder + "Loading")]
    private static SceneObject Loading() => Travel("Expedition loading", "EXPEDITION_LOADING", (bar, show, hide) => new ExpeditionLoadingPopup
    {
        LoadingProgressHolder = ExpeditionPopupLayout.LoadingBar(bar), SettingsHolder = new(new(new(), new(), new())), ShowScenario = show, HideScenario = hide,
    });

    /// <summary>The explorer under way, above a bar.</summary>
    private static Slot Travel(string name, string caption, Func<ProgressBar, Scenario, Scenario, PopupViewBase> view)
    {
        // One bar goes both into the play area and to the view callback, so the progress holder
        // drives the bar that is on display. The caption sits 110 above it (560 against 450), as
        // in the chapter-completed cover (370 against 260).
        var bar = new ProgressBar { Size = new(700, 72) };
        var explorer = new Picture("explorer/walking") { Size = new(620), KeepShape = true, Shadow = 14 };
        var area = new PlayArea { Content = [explorer.At(Side.Center, 0, -60), Caption(caption).At(Side.Bottom, 0, 560), bar.At(Side.Bottom, 0, 450)] };
        return Fading(new Slot(name) { Inset = default, Content = [new Dim(), new Valley(), area] }, (show, hide) => view(bar, show, hide));
    }

    private static Slot Fading(Slot cover, Func<Scenario, Scenario, PopupViewBase> view)
    {
        var (show, hide) = (new Scenario(), new Scenario());
        // Comes before the fade, so that each showing rises from 0 to 1, even if the cover was
        // left opaque.
        show.Add(_ => cover.Alpha = 0);
        show.Add(_ => cover.FadeTo(1, 0.25f).Unscaled());
        // No starting value is set here, so the cover fades from whatever alpha it has.
        hide.Add(_ => cover.FadeTo(0, 0.2f).Unscaled());
        cover.Content = [show, hide, view(show, hide)];
        return cover;
    }

    private static Label Caption(string text) => new(Text.Of(text)) { Size = new(900, 90), Style = Lettering.Edged(64) };
}
