namespace Oravine.Game.Events.DailyPuzzle.Page;

/// <summary>The arrows on the upper edge of a month, to those beside it.</summary>
public sealed class DailyQuestNavigationButtonsController
{
    private readonly SmallButton _next;
    private readonly SmallButton _previous;

    public DailyQuestNavigationButtonsController(Panel sheet, Action onNext, Action onPrevious)
    {
        _next = SmallButton.WithIcon("icons/next", onNext, Tone.Violet);
        _previous = SmallButton.WithIcon("icons/back", onPrevious, Tone.Violet);
        (_next.Name, _next.Anchor, _next.Offset) = ("Next month", Side.Top, new(458, -4));
        (_previous.Name, _previous.Anchor, _previous.Offset) = ("Previous month", Side.Top, new(-458, -4));
        sheet.Add(_next);
        sheet.Add(_previous);
    }

    public void UpdateNavigationButtonsVisual(bool isNextOn, bool isPreviousOn) => (_next.Active, _previous.Active) = (isNextOn, isPreviousOn);
}
