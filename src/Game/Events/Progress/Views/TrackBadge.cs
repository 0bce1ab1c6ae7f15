using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>A track's badge: its time, the mission under way, the points since the last look, and the prizes that wait.</summary>
internal static class TrackBadge
{
    /// <param name="makeLife">Shows the lives on the badge's picture.</param>
    public static SceneObject Build(string picture, Func<Picture, GenericProgressLifeComponent>? makeLife = null)
    {
        var icon = new Picture(picture, "Icon") { KeepShape = true };
        var (marks, life) = (new GenericProgressBadgeMarks(), makeLife?.Invoke(icon));
        ProgressBar bar = null!;
        var fill = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => bar.Value, value => bar.Value = value) }, MaxDurationSeconds = 0.12f };
        var slider = new GenericProgressBarSliderComponent(fill);
        var view = new GenericProgressIconView
        {
            ViewController = new() { AccumulationComponent = marks.Accumulation, RewardIndicationComponent = marks.RewardIndication, BarComponent = slider, LifeComponent = life },
        };
        var badge = IconTile.Make(picture, view, hasTimer: true);
        bar = badge.AddBar(Tone.Green);
        bar.Content = [fill, slider];
        badge.Icon.Active = false;
        (icon.AnchorMin, icon.AnchorMax) = (badge.Icon.AnchorMin, badge.Icon.AnchorMax);
        badge.Content = [icon, marks, .. life == null ? [] : (Component[])[life]];
        return badge;
    }
}
