using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Events.LiveOps.Progress.Views;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>A track's badge: its time, the mission under way, the points since the last look, and the prizes that wait.</summary>
internal static class TrackBadge
{
    /// <param name="makeLife">Shows the lives on the badge's picture.</param>
    public static SceneObject Build(string picture, Func<Picture, GenericProgressLifeComponent>? makeLife = null)
    {
        var icon = new Picture(picture, "Icon") { KeepShape = true };
        var (bar, marks, life) = (new ProgressBar { Anchor = Side.Bottom, Offset = new(0, 46), Size = new(124, 30), Tone = Tone.Green }, new GenericProgressBadgeMarks(), makeLife?.Invoke(icon));
        var fill = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => bar.Value, value => bar.Value = value) }, MaxDurationSeconds = 0.3f };
        var slider = new GenericProgressBarSliderComponent(fill);
        var view = new GenericProgressIconView
        {
            ViewController = new() { AccumulationComponent = marks.Accumulation, RewardIndicationComponent = marks.RewardIndication, BarComponent = slider, LifeComponent = life },
        };
        var badge = IconTile.Make(picture, view, hasTimer: true);
        badge.Icon.Active = false;
        (icon.AnchorMin, icon.AnchorMax) = (new(0.18f, 0.32f), new(0.82f, 0.94f));
        bar.Content = [fill, slider];
        badge.Content = [icon, bar, marks, .. life == null ? [] : (Component[])[life]];
        return badge;
    }
}
