using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.World;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Events.Expedition.Popups;

/// <summary>What the covers look like: clouds for a change of the world, a landscape where it takes longer.</summary>
internal static class CoverTemplates
{
    private const float ClosingSeconds = 0.45f;

    // Enough for the widest window.
    private const int Columns = 5;
    private const float Apart = 420;

    private static readonly Color CloudTop = Color.Hex("#D9CBF8");
    private static readonly Color CloudBottom = Color.Hex("#B9A3EE");

    // Where the clouds stand on the inner edge of each half, by their share of the display's height.
    private static readonly (float Height, float Size, int Kind)[] Edge = [(0.03f, 620, 1), (0.1f, 620, 3), (0.2f, 760, 2), (0.36f, 640, 3), (0.52f, 780, 1), (0.68f, 660, 2), (0.83f, 760, 3), (0.97f, 640, 1)];

    [Template(ExpeditionPopupLayout.Folder + "Curtain")]
    private static SceneObject Curtain()
    {
        var (left, right) = (Half("Left clouds", isLeft: true), Half("Right clouds", isLeft: false));
        var (show, hide) = (new Scenario(), new Scenario());
        show.Add(_ => Move(right, from: 1.6f, to: 0), wait: false);
        show.Add(_ => Move(left, from: -1.6f, to: 0));
        hide.Add(_ => Move(right, from: 0, to: 1.6f), wait: false);
        hide.Add(_ => Move(left, from: 0, to: -1.6f));
        return new Slot("Expedition curtain")
        {
            Inset = default, Tappable = true,
            Content = [left, right, show, hide, new ExpeditionTransitionPopup { ShowScenario = show, HideScenario = hide }],
        };
    }

    [Template(ExpeditionPopupLayout.Folder + "ChapterCompleted")]
    private static SceneObject ChapterCompleted()
    {
        var bar = new ProgressBar { Size = new(700, 72) };
        var cover = ExpeditionPopupLayout.Festival("Chapter completed", "EXPEDITION_CHAPTER_DONE", "explorer/cheering", 760);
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
        var bar = new ProgressBar { Size = new(700, 72) };
        var explorer = new Picture("explorer/walking") { Size = new(620), KeepShape = true, Shadow = 14 };
        var area = new PlayArea { Content = [explorer.At(Side.Center, 0, -60), Caption(caption).At(Side.Bottom, 0, 560), bar.At(Side.Bottom, 0, 450)] };
        return Fading(new Slot(name) { Inset = default, Content = [new Dim(), new Valley(), area] }, (show, hide) => view(bar, show, hide));
    }

    private static Slot Fading(Slot cover, Func<Scenario, Scenario, PopupViewBase> view)
    {
        var (show, hide) = (new Scenario(), new Scenario());
        show.Add(_ => cover.Alpha = 0);
        show.Add(_ => cover.FadeTo(1, 0.25f).Unscaled());
        hide.Add(_ => cover.FadeTo(0, 0.2f).Unscaled());
        cover.Content = [show, hide, view(show, hide)];
        return cover;
    }

    private static Label Caption(string text) => new(Text.Of(text)) { Size = new(900, 90), Style = Lettering.Edged(64) };

    /// <summary>One half of the display, with a bank of clouds that reaches beyond the middle.</summary>
    private static Slot Half(string name, bool isLeft)
    {
        var half = new Slot(name)
        {
            AnchorMin = new(isLeft ? 0 : 0.5f, 0), AnchorMax = new(isLeft ? 0.5f : 1, 1),
            Content = [new Plate(new(CloudTop, CloudBottom)) { Inset = default }],
        };
        for (var column = 0; column <= Columns; column++)
        {
            foreach (var (height, size, kind) in Edge)
            {
                half.Add(Cloud(column, height + (column % 2 * 0.07f), size, (kind + column) % 3 + 1));

                // No straight edge may show between the clouds where the halves part.
                if (column == Columns)
                    half.Content = [Cloud(column, height - 0.035f, size, kind % 3 + 1), Cloud(column, height + 0.035f, size, kind), Cloud(column, height, size, kind)];
            }
        }

        return half;

        // From the far side to the edge that meets the other half.
        Picture Cloud(int column, float height, float size, int kind) => new($"world/fog-{kind}")
        {
            Anchor = new(isLeft ? 1 : 0, height), Offset = new((isLeft ? -1 : 1) * (Columns - column) * Apart, 0), Size = new(size), KeepShape = true,
        };
    }

    private static Tween Move(Slot half, float from, float to) =>
        Tween.To(from, to, ClosingSeconds, share => half.Offset = new(share * half.Rect.Width, 0)).Ease(to == 0 ? Ease.OutCubic : Ease.InCubic).Of(half).Unscaled();
}
