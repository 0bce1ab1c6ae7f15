using Oravine.Game.Base.Foundation;
using Oravine.Game.Interface.Screens.Timers;

namespace Oravine.Game.Events.StreakQuest.Bar;

/// <summary>The time that is left of the quest, or of the one that the player can't join yet.</summary>
public sealed class GoldenTileProgressWatch(ITextHolder counter) : SecondsToWatchTimerUI(counter)
{
    private IGoldenTileService _goldenTiles = null!;

    [Inject]
    public void Inject(IGoldenTileService goldenTiles) => _goldenTiles = goldenTiles;

    protected override void OnEnable()
    {
        UpdateRunner.SecondsUpdate += ShowTimeLeft;
        ShowTimeLeft();
    }

    protected override void OnDisable() => UpdateRunner.SecondsUpdate -= ShowTimeLeft;

    private void ShowTimeLeft() => UpdateRemainingSeconds(_goldenTiles.GetRemainingDurationAsSeconds());
}
