/*
 * Draws the streak multiplier in the lobby and animates its rise after a win. RecordWin stores the
 * rung from before the win in a static field; SetValues then shows that old rung, and
 * PlayPendingLobbyAdvance clears the field and plays the move to the new one. PlayAdvance opens
 * the ladder, slides the marker, updates the badge and closes the ladder again. SetValues has to
 * come first, because it fills the values and the bar that the animation reads.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The present multiplier beside the quest's bar in the lobby. After a won level its ladder opens and shows the climb.</summary>
public sealed class StreakQuestLobbyPresentation : Element
{
    private const string ResourcePath = "Popups/StreakQuestLobbyTag";
    private const float TierMoveDuration = 0.35f;
    private const float MaximumLadderWidth = 520;

    /// <summary>
    /// Static, so the rung outlasts a badge that is destroyed and built anew. Null means that no
    /// climb is waiting.
    /// </summary>
    private static int? _pendingLobbyPreviousIndex;

    private readonly Badge _badgeValue = new("x1");
    private readonly TournamentPopupMultiplierBarComponent _multiplierBar = new(900);
    private readonly Plate _marker = new(Moulds.Card, "Marker");
    private readonly Label _markerValue = new(name: "Marker value");
    private readonly Scenario _expand;
    private readonly Scenario _retract;
    private readonly Scenario _tierReached;
    private int[]? _values;

    public StreakQuestLobbyPresentation() : base("Streak badge")
    {
        Size = new(84, 64);
        _marker.Add(_markerValue);
        var ladder = new Slot("Ladder place") { Size = new(MaximumLadderWidth, 80), Content = [_multiplierBar.Element, _marker] };
        // Below the bar's clock and its next prize.
        var tag = new Plate(Moulds.Bar, "Streak ladder") { Size = new(580, 112), Offset = new(280, -226), Active = false, Content = [ladder] };
        _expand = new() { _ => (tag.Active, tag.Alpha) = (true, 0), { _ => tag.PopIn(0.2f), false } };
        // The lobby doesn't wait until the ladder has gone.
        _retract = new() { { _ => Tween.Call(0.5f, () => tag.PopOut().OnComplete(() => tag.Active = false)).Unscaled().Of(tag), false } };
        _tierReached = new() { { _ => _badgeValue.PopIn(), false }, { _ => _marker.Jump(0.15f, 0.3f, _marker.Scale.X), false } };
        Content = [tag, _badgeValue, _expand, _retract, _tierReached];
    }

    public static StreakQuestLobbyPresentation Create(SceneObject parent) =>
        (StreakQuestLobbyPresentation)QiroApplication.RootContainer.Spawn(ResourcePath, parent);

    /// <summary>The lobby shows this rung until it has shown the climb.</summary>
    public static void RecordWin(int previousIndex) => _pendingLobbyPreviousIndex = previousIndex;

    public static void ResetPendingAdvance() => _pendingLobbyPreviousIndex = null;

    public void SetValues(IReadOnlyList<int> values, int current)
    {
        // A waiting climb wins over the present index: with 2 pending and 3 current, rung 2 is
        // shown. The list must hold a value, as Clamp throws when its upper bound is -1.
        var rung = Math.Clamp(_pendingLobbyPreviousIndex ?? current, 0, values.Count - 1);
        // The bar is bound again when the numbers differ from the kept copy; otherwise the marker
        // alone moves.
        if (_values == null || !_values.SequenceEqual(values))
        {
            _values = [.. values];
            StreakQuestPopupView.BindMultiplierBar(_multiplierBar, values, rung);
            // Takes the selection off the bar's own rungs, because the separate marker shows the
            // rung and has to slide between them.
            _multiplierBar.SetSelectedIndex(-1);
        }

        PlaceMarker(rung);
        ShowRung(rung);
    }

    public async Task PlayPendingLobbyAdvance(int current)
    {
        if (_pendingLobbyPreviousIndex is not { } previous)
            return;
        // Cleared before the animation, so a second call can't play the same climb. It is gone as
        // well when the bar isn't ready.
        ResetPendingAdvance();
        if (_multiplierBar.IsReady)
            await PlayAdvance(previous, current);
    }

    /// <summary>Ends early when the badge goes.</summary>
    public async Task PlayAdvance(int previous, int next)
    {
        await Wait.NextFrame();
        if (IsDestroyed || _values is not { } values)
            return;
        // An index past the end lands on the top rung: with five values, 7 becomes 4.
        var reached = Math.Clamp(next, 0, values.Length - 1);
        PlaceMarker(Math.Clamp(previous, 0, values.Length - 1));
        await _expand.ExecuteCommands();
        // The badge may be destroyed during any of these waits, so it is checked after each one
        // before elements are touched.
        if (IsDestroyed)
            return;
        if (previous != reached)
        {
            // MoveTo works in the coordinates of the marker's parent, so the rung's world position
            // is converted first.
            var place = _marker.Parent!.ToLocal(_multiplierBar.Items[reached].WorldPosition);
            await _marker.MoveTo(place, TierMoveDuration).Ease(Ease.InOutSine).Unscaled().Finished();
            if (IsDestroyed)
                return;
            ShowRung(reached);
            await _tierReached.ExecuteCommands();
            if (IsDestroyed)
                return;
        }

        await _retract.ExecuteCommands();
    }

    [Template(ResourcePath)]
    private static SceneObject Build() => new StreakQuestLobbyPresentation();

    private void PlaceMarker(int rung)
    {
        // A move still running would pull the marker away again, and without the rebuild the rungs
        // could report old positions.
        Tweens.Kill(_marker);
        Layout.Rebuild(_multiplierBar.Element);
        // The marker takes over the rung's look, then the bar's scale, since it lies beside the
        // bar and isn't scaled with it.
        _multiplierBar.Items[rung].CopySelectionTo(_marker, _markerValue);
        (_marker.Scale, _marker.WorldPosition) = (_multiplierBar.Element.Scale, _multiplierBar.Items[rung].WorldPosition);
        _markerValue.Text = $"x{_values![rung]}";
    }

    private void ShowRung(int rung) => _badgeValue.Text = _markerValue.Text = $"x{_values![rung]}";
}
