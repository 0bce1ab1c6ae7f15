using Oravine.Game.Base.Common.Formatters;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets.Icons;

/// <summary>How the icons of features look: a picture in a golden ring, with those parts that the feature has data for.</summary>
public static class IconTile
{
    /// <param name="view">What the icon does when it is tapped.</param>
    /// <param name="makeIndicator">Switches the mark in a way of its own. Then no number stands beside it.</param>
    public static EventBadge Make(
        string picture, IconView view, bool hasTimer = false, bool hasProgress = false, bool hasMark = true, Func<SceneObject, GenericBadgeIndicatorView>? makeIndicator = null)
    {
        var tile = new EventBadge(picture) { Content = [view] };
        if (view.ShowScenario == null)
            tile.Add(view.ShowScenario = new Scenario { icon => ((Element)icon).PopIn() });
        if (view.HideScenario == null)
            tile.Add(view.HideScenario = new Scenario { icon => ((Element)icon).PopOut() });
        if (hasTimer)
            AddTimer(tile);
        if (hasProgress)
            AddProgress(tile);

        var counter = new Badge("1") { Active = false };
        var mark = new Badge("!") { Active = false };
        tile.Content =
        [
            new Row(2, "Marks") { Anchor = Side.TopRight, Pivot = new(0.8f, 0.5f), Offset = new(0, -18), Content = [mark, counter] },
            new GenericBadgeCounterView(counter.Label, makeIndicator == null ? counter : null),
            makeIndicator?.Invoke(mark) ?? new GenericBadgeIndicatorView(hasMark ? mark : null),
        ];
        return tile;
    }

    private static void AddTimer(EventBadge tile)
    {
        var timer = new TimerViewWithEnd(tile.CaptionLabel, TimeFormatterKind.LegacyDurationFormatter);
        tile.CaptionStrip.Content = [timer, new IconTimerView(timer)];
        tile.CaptionStrip.Active = true;
    }

    private static void AddProgress(EventBadge tile)
    {
        var shown = tile.AddBar(Tone.Yellow);
        var bar = new GenericFloatProgressBar
        {
            ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => shown.Value, value => shown.Value = value) },
        };
        shown.Content = [bar, new GenericProgressView(bar)];
    }
}
