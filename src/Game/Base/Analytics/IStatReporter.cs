namespace Oravine.Game.Base.Analytics;

/// <summary>Adds its values to the events that tell how the game stands.</summary>
public interface IStatReporter
{
    void AddStat(Dictionary<string, object?> dictionary);
}
