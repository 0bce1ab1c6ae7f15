/*
 * Draws the multipliers side by side and marks one of them. Show rebuilds the labels and sets the
 * marker at once; MoveTo slides it along the list that Show stored last, so Show comes first.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The multipliers of the streak quest in a row, with the player's rung marked.</summary>
public sealed class MultiplierLadder : Element
{
    private readonly float _width;
    private readonly float _height;
    private readonly Plate _selection;
    private readonly Slot _rungs = new("Rungs") { Inset = default };
    /// <summary>
    /// One entry from the start, so PlaceOf doesn't divide by zero before Show.
    /// </summary>
    private IReadOnlyList<int> _multipliers = [1];

    public MultiplierLadder(float width, float height) : base("Multipliers")
    {
        (_width, _height, Size) = (width, height, new(width, height));
        _selection = new(new(Tone.Yellow) { Radius = height / 3, Lip = height / 11 }, "Selection");
        Content = [_selection, _rungs];
    }

    /// <summary>A rung outside the ladder counts as its nearest one.</summary>
    public void Show(IReadOnlyList<int>? multipliers, int rung)
    {
        _multipliers = StreakQuestRules.GetMultipliers(multipliers);
        var size = new Vector2(_width / _multipliers.Count - 12, _height);
        _rungs.DestroyChildren();
        foreach (var (index, multiplier) in _multipliers.Index())
            _rungs.Add(new Label($"x{multiplier}") { Size = size, Offset = PlaceOf(index), Style = Lettering.Edged(_height / 2) });
        // A slide still running would move the marker away from its new place.
        Tweens.Kill(_selection);
        (_selection.Size, _selection.Offset) = (size, PlaceOf(rung));
    }

    public Tween MoveTo(int rung) => _selection.SlideTo(PlaceOf(rung), 0.45f).Ease(Ease.OutBack).Unscaled();

    /// <summary>
    /// Centre of the rung, measured from the ladder's middle. At width 400 with 4 rungs, rung 0
    /// lies at -150 and rung 3 at 150; rung 9 is clamped to 3.
    /// </summary>
    private Vector2 PlaceOf(int rung) => new(((Math.Clamp(rung, 0, _multipliers.Count - 1) + 0.5f) / _multipliers.Count - 0.5f) * _width, 0);
}
