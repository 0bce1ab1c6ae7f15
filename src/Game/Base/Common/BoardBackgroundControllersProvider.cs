using Oravine.Game.Base.Kits;

namespace Oravine.Game.Base.Common;

/// <summary>Decides which of the live events' board backgrounds is shown.</summary>
public interface IBoardBackgroundControllersProvider
{
    /// <summary>An event that is registered already keeps its background and priority.</summary>
    void Register(string id, IAsset background, int priority);

    void UnRegister(string id);

    bool ContainsEventId(string id);

    /// <summary>The highest priority wins, among equals the one registered first; none and an empty id when there is none.</summary>
    (IAsset? Background, string Id) GetMostPriorityBackground();
}

public sealed class BoardBackgroundControllersProvider : IBoardBackgroundControllersProvider
{
    private readonly List<(string Id, IAsset Background, int Priority)> _backgrounds = [];

    public void Register(string id, IAsset background, int priority)
    {
        if (!ContainsEventId(id))
            _backgrounds.Add((id, background, priority));
    }

    public void UnRegister(string id) => _backgrounds.RemoveAll(entry => entry.Id == id);

    public bool ContainsEventId(string id) => _backgrounds.Exists(entry => entry.Id == id);

    public (IAsset? Background, string Id) GetMostPriorityBackground()
    {
        if (_backgrounds.Count == 0)
            return (null, "");
        var winner = _backgrounds.MaxBy(entry => entry.Priority);
        return (winner.Background, winner.Id);
    }
}
