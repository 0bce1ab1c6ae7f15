/*
 * Shows a win as a climb on the multiplier ladder. Prepare lays a track from the rung held before
 * the win to the rung reached by it, puts the selection on the old rung and starts the countdown.
 * Advance slides the selection along that track, and at its end ApplyNextMultiplier redraws it as
 * the new rung. Prepare has to come first, because the later steps use the track's width and the
 * _nextIndex that it leaves behind.
 */
using Oravine.Game.Interface.Screens.Timers;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The streak quest on the win screen: the ladder, a selection that climbs to the rung which the win has reached, and the time that is left.</summary>
public sealed class StreakQuestPresentation : Plate
{
    private const float ClimbSeconds = 0.45f;

    private readonly TournamentPopupMultiplierBarComponent _multiplierBar = new(900);
    private readonly Slot _selectionTrack = new("Track");
    private readonly Slot _movingSelection = new("Climber");
    private readonly Plate _selectionImage = new(Moulds.Card, "Reached rung");
    private readonly Label _selectionNumber = new(name: "Reached multiplier");
    private readonly Pill _timer = Pill.Timer();
    private IReadOnlyList<int> _multipliers = StreakQuestRules.DefaultMultipliers;
    private int _nextIndex;

    public StreakQuestPresentation() : base(Moulds.Bar, "Weekly quest")
    {
        Size = new(1000, 180);
        _selectionImage.Add(_selectionNumber);
        _movingSelection.Add(_selectionImage);
        _selectionTrack.Add(_movingSelection);
        Content = [new Slot("Ladder place") { Size = new(900, 112), Offset = new(0, -4), Content = [_multiplierBar.Element] }, _selectionTrack, _timer.At(Side.TopRight, -20, 36)];
    }

    /// <summary>A rung outside the ladder counts as its nearest one.</summary>
    public void Prepare(IReadOnlyList<int>? multipliers, int previousIndex, int nextIndex, int remainingSeconds)
    {
        (Active, _multipliers) = (true, StreakQuestRules.GetMultipliers(multipliers));
        // GetMultipliers never returns an empty ladder, so the upper bound is at least 0. With
        // five rungs, an index of 7 becomes 4 and -1 becomes 0.
        var previous = Math.Clamp(previousIndex, 0, _multipliers.Count - 1);
        _nextIndex = Math.Clamp(nextIndex, 0, _multipliers.Count - 1);
        StreakQuestLobbyPresentation.RecordWin(previous);

        StreakQuestPopupView.BindMultiplierBar(_multiplierBar, _multipliers, previous);
        _multiplierBar.SetSelectedIndex(-1);
        AlignSelection(_multiplierBar.Items[previous], _multiplierBar.Items[_nextIndex]);
        BindSelection(previous);
        StartCountdown(remainingSeconds);
    }

    /// <summary>Moves the selection to the rung that the win has reached.</summary>
    public Tween Advance() =>
        _movingSelection.SlideTo(new(_selectionTrack.Size.X, 0), ClimbSeconds).Ease(Ease.OutBack).Unscaled().OnComplete(ApplyNextMultiplier);

    public void ApplyNextMultiplier() => BindSelection(_nextIndex);

    // The rungs have their places only after a layout.
    private void AlignSelection(Element from, Element to)
    {
        Layout.Rebuild(_multiplierBar.Element);
        // A climb left over from an earlier call would go on moving the selection after its offset
        // is reset below.
        Tweens.Kill(_movingSelection);
        _selectionTrack.WorldPosition = from.WorldPosition;
        // The distance is measured inside the ladder, so the ladder's scale has to be applied:
        // rungs at 100 and 280 with a scale of 0.5 give a track of 90. On the top rung both ends
        // are the same, the width is 0 and Advance moves nothing sideways.
        _selectionTrack.Size = new((to.Position.X - from.Position.X) * _multiplierBar.Element.Scale.X, 0);
        (_movingSelection.Offset, _movingSelection.Scale) = (default, _multiplierBar.Element.Scale);
        _movingSelection.Anchor = Side.Left;
        (_selectionTrack.Pivot, _movingSelection.Pivot) = (Side.Left, Side.Center);
    }

    private void BindSelection(int rung)
    {
        _multiplierBar.Items[rung].CopySelectionTo(_selectionImage, _selectionNumber);
        _selectionNumber.Text = $"x{_multipliers[rung]}";
    }

    private void StartCountdown(int remainingSeconds)
    {
        var countdown = new SecondsToWatchFormatHandler(_timer.Label);
        countdown.Update(remainingSeconds);
        // Two countdowns would otherwise write to the same label in turn.
        Tweens.Kill(_timer);
        // The length in seconds equals the starting value, so the linear tween falls by one each
        // second. A negative rest gets a length of 0.
        Tween.To(remainingSeconds, 0, Math.Max(0, remainingSeconds), seconds => countdown.Update(seconds)).Ease(Ease.Linear).Unscaled().Of(_timer);
    }
}
