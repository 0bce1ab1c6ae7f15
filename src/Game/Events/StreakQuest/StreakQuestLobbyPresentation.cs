namespace Oravine.Game.Events.StreakQuest;

/// <summary>The present multiplier beside the quest's bar in the lobby. After a won level its ladder opens and shows the climb.</summary>
public sealed class StreakQuestLobbyPresentation : Element
{
    private const float Seconds = 0.3f;

    private static int? _pendingLobbyPreviousIndex;

    private readonly Badge _badge = new("x1");
    private readonly MultiplierLadder _ladder = new(560, 76) { Offset = new(0, -4) };
    private readonly Plate _tag;
    private IReadOnlyList<int> _values = [1];

    static StreakQuestLobbyPresentation() => Stage.Closed += ResetPendingAdvance;

    public StreakQuestLobbyPresentation() : base("Streak badge")
    {
        Size = new(84, 64);
        _tag = new(Moulds.Bar, "Ladder") { Size = new(620, 120), Offset = new(260, -150), Active = false, Content = [_ladder] };
        Content = [_tag, _badge];
    }

    /// <summary>The lobby shows this rung until it has shown the climb.</summary>
    public static void RecordWin(int previousIndex) => _pendingLobbyPreviousIndex = previousIndex;

    public static void ResetPendingAdvance() => _pendingLobbyPreviousIndex = null;

    public void SetValues(IReadOnlyList<int> values, int current)
    {
        _values = values;
        var rung = _pendingLobbyPreviousIndex ?? current;
        _ladder.Show(values, rung);
        ShowRung(rung);
    }

    public async Task PlayPendingLobbyAdvance(int current)
    {
        if (_pendingLobbyPreviousIndex is not { } previous)
            return;
        ResetPendingAdvance();
        await PlayAdvance(previous, current);
    }

    public async Task PlayAdvance(int previous, int next)
    {
        (_tag.Active, _tag.Alpha) = (true, 0);
        _ladder.Show(_values, previous);
        await _tag.FadeTo(1, Seconds).Unscaled().Finished();
        if (IsDestroyed)
            return;
        if (previous != next)
        {
            await _ladder.MoveTo(next).Finished();
            if (IsDestroyed)
                return;
            ShowRung(next);
            await _badge.PopIn().Finished();
        }

        await _tag.FadeTo(0, Seconds).Delay(0.4f).Unscaled().Finished();
        if (!IsDestroyed)
            _tag.Active = false;
    }

    private void ShowRung(int rung) => _badge.Text = $"x{_values[Math.Clamp(rung, 0, _values.Count - 1)]}";
}
