using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Progress;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Progress.Track;

namespace Oravine.Game.Events.Progress.Views;

/// <summary>The cells of the shipped tracks: scenery, a prize, and a bar that says how much is left.</summary>
internal static class TrackCell
{
    /// <summary>Every cell of a track comes to stand so far below the upper edge, where the figure has the way ahead in view.</summary>
    private const float JumpOffset = -760;

    /// <param name="side">Where the prize stands, from the cell's middle.</param>
    /// <param name="way">The figure's places at the cell's beginning and end, from its lower middle.</param>
    public static GenericProgressScrollItem Make(string name, float height, Vector2 side, (Vector2 Start, Vector2 End) way, params Element[] scenery)
    {
        var shown = new ProgressBar { Size = new(300, 54), Offset = new(0, 112), Tone = Tone.Green };
        var count = new LocalizedText(name: "Count") { Inset = new(0, 0, 0, 2), Style = Lettering.Edged(36) };
        var fill = new GenericFloatProgressBar { ProgressTweener = new() { Accessor = new GenericFloatAccessor(() => shown.Value, value => shown.Value = value) } };
        var text = new GenericTextProgressBar { ProgressTweener = new() { Text = count } };
        var bar = new ProgressBarComponents { BarComponents = [fill, text] };
        shown.Content = [count, fill, text, bar];

        var place = new Slot("Prize") { Offset = side, Size = new(380, 190) };
        var middle = new Vector2(Display.Width / 2, 0);
        var (hide, show) = (new Scenario { _ => shown.Active = false }, new Scenario { _ => shown.Active = true });
        var cell = new GenericProgressScrollItem(name)
        {
            Size = new(Display.Width, height), CharacterStartOffset = middle + way.Start, CharacterEndOffset = middle + way.End, CellJumpOffset = JumpOffset,
            ProgressBarComponent = bar, RewardComponent = TrackPrizes.Make(place), IdleCompleteMissionScenario = hide, IdleUncompletedMissionScenario = show,
            CompleteMissionScenario = hide, UncompletedMissionScenario = show,
        };
        cell.Content = [.. scenery, place, shown.Beside(side), cell.RewardComponent, hide, show];
        return cell;
    }

    private static ProgressBar Beside(this ProgressBar bar, Vector2 side)
    {
        bar.Offset += side;
        return bar;
    }
}
