using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Teams.CardAlbums;

/// <summary>The level at which each event opens.</summary>
public interface IUnlockLevelsData
{
    void Initialize(Dictionary<string, int>? unlockLevels);

    int? GetUnlockLevel(string eventId);
}

public sealed class UnlockLevelsData(ILogger logger) : IUnlockLevelsData
{
    private Dictionary<string, int>? _unlockLevels;

    public void Initialize(Dictionary<string, int>? unlockLevels) => _unlockLevels = unlockLevels;

    public int? GetUnlockLevel(string eventId)
    {
        if (_unlockLevels != null && _unlockLevels.TryGetValue(eventId, out var level))
            return level;

        logger.Info($"Event {eventId} has not been found in unlock levels data", "cards");
        return null;
    }
}
