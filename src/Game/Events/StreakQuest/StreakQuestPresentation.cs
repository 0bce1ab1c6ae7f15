using Oravine.Game.Base.Common;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The streak quest on the win screen: its ladder of multipliers, the player's rung, and the time that is left.</summary>
public sealed class StreakQuestPresentation : Plate
{
    private const float LadderWidth = 900;

    private readonly Slot _multiplierBar = new("Multipliers") { Size = new(LadderWidth, 110), Offset = new(0, -8) };
    private readonly Plate _movingSelection = new(new(Tone.Yellow) { Radius = 36, Lip = 10 }, "Selection");
    private readonly Slot _rungs = new("Rungs") { Inset = default };
    private readonly Pill _timer = Pill.Timer();
    private int _rungCount = 1;
    private int _nextIndex;

    public StreakQuestPresentation() : base(Moulds.Bar, "Streak quest")
    {
        Size = new(1000, 180);
        _multiplierBar.Content = [_movingSelection, _rungs];
        Content = [_multiplierBar, _timer.At(Side.TopRight, -20, 36)];
    }

    public void Prepare(IReadOnlyList<int>? multipliers, int previousIndex, int nextIndex, int remainingSeconds)
    {
        var ladder = multipliers is [_, ..] ? multipliers : [1];
        (Active, _rungCount, _nextIndex) = (true, ladder.Count, Math.Clamp(nextIndex, 0, ladder.Count - 1));
        var size = new Vector2(LadderWidth / _rungCount - 12, 110);
        _rungs.DestroyChildren();
        foreach (var (index, multiplier) in ladder.Index())
            _rungs.Add(new Label($"x{multiplier}") { Size = size, Offset = PlaceOf(index), Style = Lettering.Edged(56) });
        (_movingSelection.Size, _movingSelection.Offset) = (size, PlaceOf(Math.Clamp(previousIndex, 0, _rungCount - 1)));

        var countdown = new SecondsToWatchFormatHandler(_timer.Label);
        countdown.Update(remainingSeconds);
        Tweens.Kill(_timer);
        Tween.To(remainingSeconds, 0, Math.Max(0, remainingSeconds), seconds => countdown.Update(seconds)).Ease(Ease.Linear).Unscaled().Of(_timer);
    }

    /// <summary>Moves the selection to the rung that the win has reached.</summary>
    public Tween Advance() => _movingSelection.SlideTo(PlaceOf(_nextIndex), 0.45f).Ease(Ease.OutBack).Unscaled();

    private Vector2 PlaceOf(int index) => new(((index + 0.5f) / _rungCount - 0.5f) * LadderWidth, 0);
}
