namespace Oravine.Game.Base.Common;

/// <summary>Something that a live event may show between two levels. Both functions learn where the player comes from.</summary>
/// <param name="Priority">The lowest shows first.</param>
public sealed record BetweenLevelEventData(string Id, int Priority, Func<string, bool>? ShouldShowFunc, Action<string>? ShowAction);

/// <summary>Decides which live event has the moment between two levels.</summary>
public interface IBetweenLevelsEventsProvider
{
    void Register(BetweenLevelEventData eventData);

    void UnRegister(string id);

    /// <summary>Shows at most one event and returns its priority, or -1 when none wanted to show.</summary>
    int ShowEvent(string source);
}

public sealed class BetweenLevelsEventsProvider : IBetweenLevelsEventsProvider
{
    private readonly Dictionary<string, BetweenLevelEventData> _events = [];

    public void Register(BetweenLevelEventData eventData) => _events[eventData.Id] = eventData;

    public void UnRegister(string id) => _events.Remove(id);

    public int ShowEvent(string source)
    {
        var shown = _events.Values.OrderBy(data => data.Priority).FirstOrDefault(data => data.ShouldShowFunc?.Invoke(source) == true);
        shown?.ShowAction?.Invoke(source);
        return shown?.Priority ?? -1;
    }
}
