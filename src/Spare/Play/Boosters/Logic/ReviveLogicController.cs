namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>A count of revives for the stats. The booster manager keeps its own, by reason.</summary>
public sealed class ReviveLogicController
{
    public int reviveCount { get; set; }

    public void LevelInitialize() => ClearUsages();

    public void ClearUsages() => reviveCount = 0;

    public void AddStat(Dictionary<string, object?> dictionary) => dictionary["reviveCount"] = reviveCount;
}
