using Oravine.Game.Events.StreakQuest;

namespace Oravine.Game.Play.Winning;

/// <summary>The streak quest at the foot of a win screen, for a win that counts in it.</summary>
public sealed class WinScreenStreakQuest : Element
{
    private readonly StreakQuestPresentation _presentation = new() { Alpha = 0 };
    private IGoldenTileService _goldenTiles = null!;

    public WinScreenStreakQuest() : base("Quest of the win")
    {
        (Size, Dock, Offset) = (_presentation.Size, Side.Bottom, new(0, 24));
        Add(_presentation);
    }

    [Inject]
    public void Inject(IGoldenTileService goldenTiles) => _goldenTiles = goldenTiles;

    public void Prepare(WinScreenArguments win)
    {
        (Active, _presentation.Alpha) = (win.HasStreakQuestProgress, 0);
        if (Active)
            _presentation.Prepare(win.StreakQuestMultipliers, win.StreakQuestPreviousIndex, win.StreakQuestNextIndex, _goldenTiles.GetRemainingDurationAsSeconds());
    }

    public void PlayAnimation(WinScreenArguments win)
    {
        if (!Active)
            return;
        _presentation.PopIn();
        if (win.StreakQuestPreviousIndex != win.StreakQuestNextIndex)
            _presentation.Advance();
    }
}
