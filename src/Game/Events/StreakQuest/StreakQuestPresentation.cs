using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The streak quest on the win screen: its ladder of multipliers, the player's rung, and the time that is left.</summary>
public sealed class StreakQuestPresentation : Plate
{
    private readonly MultiplierLadder _ladder = new(900, 110) { Offset = new(0, -8) };
    private readonly Pill _timer = Pill.Timer();
    private int _nextIndex;

    public StreakQuestPresentation() : base(Moulds.Bar, "Weekly quest")
    {
        Size = new(1000, 180);
        Content = [_ladder, _timer.At(Side.TopRight, -20, 36)];
    }

    public void Prepare(IReadOnlyList<int>? multipliers, int previousIndex, int nextIndex, int remainingSeconds)
    {
        (Active, _nextIndex) = (true, nextIndex);
        _ladder.Show(multipliers, previousIndex);
        StreakQuestLobbyPresentation.RecordWin(previousIndex);
        var countdown = new SecondsToWatchFormatHandler(_timer.Label);
        countdown.Update(remainingSeconds);
        Tweens.Kill(_timer);
        Tween.To(remainingSeconds, 0, Math.Max(0, remainingSeconds), seconds => countdown.Update(seconds)).Ease(Ease.Linear).Unscaled().Of(_timer);
    }

    /// <summary>Moves the selection to the rung that the win has reached.</summary>
    public Tween Advance() => _ladder.MoveTo(_nextIndex);
}
