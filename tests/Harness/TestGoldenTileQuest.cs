using Oravine.Game.Base.Common;
using Oravine.Game.Events.StreakQuest;
using Oravine.Game.Play.GameLoop.GoldenTile;

namespace Oravine.Harness;

/// <summary>A quest for golden tiles that is always on and counts nothing.</summary>
public sealed class TestGoldenTileQuest : IGoldenTileService
{
    /// <summary>Starts it in the running level, in which so many tiles have been collected.</summary>
    public static void Run(TestGame game, int collected)
    {
        game.Get<GoldenTileServiceProxy>().Implementation = new TestGoldenTileQuest();
        game.Get<GoldenTileQuestController>().SetGoldenTilesFromSnapshot(collected);
    }

    public bool CheckShouldShowCurrentLevel() => true;

    public bool IsActive() => true;

    public int GetRemainingDurationAsSeconds() => 3600;

    public int? GetFirstLevelToShow() => null;

    public int GetCurrentGoldenTileQuestStepIndex() => 0;

    public int GetGoldenTileQuestStepsCount() => 0;

    public int GetCurrentStepTargetGoldenTileCount() => 0;

    public int GetStatus() => 0;

    public int GetTotalCollectedGoldenTileCountInEvent() => 0;

    public void AddToGoldenTileQueue(int amount) { }

    public void PreventQuestFinish(bool state) { }

    public void SendGaeEventPointsGrantedStat(int amount) { }

    public string GenerateEventId() => "test";

    public OnlineGaeEvent CreateGaeEventStat(string action, string creativeTheme) =>
        new("golden_tiles", GenerateEventId(), action, 1, default, default, creativeTheme, 0, 1, 0, unlockLevel: null, segment: "");
}
