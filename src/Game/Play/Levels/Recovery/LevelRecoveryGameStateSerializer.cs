using Newtonsoft.Json;
using Newtonsoft.Json.Linq;
using Oravine.Game.Base.Foundation;

namespace Oravine.Game.Play.Levels.Recovery;

/// <summary>A feature that keeps its share of an attempt in every snapshot, and reads it back from the recovery's state provider.</summary>
public interface ILevelRecoveryStateCustomData
{
    /// <summary>No two features have the same.</summary>
    string LevelRecoveryDomain { get; }

    /// <summary>None when there is nothing to keep.</summary>
    JToken? Serialize();
}

/// <summary>Collects the features' shares as JSON, by domain. One that fails loses only its own.</summary>
public interface ILevelRecoveryGameStateSerializer
{
    Dictionary<string, string> SerializeGameState();
}

public sealed class LevelRecoveryGameStateSerializer(IReadOnlyList<ILevelRecoveryStateCustomData> handlers, ILogger logger) : ILevelRecoveryGameStateSerializer
{
    private readonly Dictionary<string, ILevelRecoveryStateCustomData> _handlers = handlers.ToDictionary(handler => handler.LevelRecoveryDomain);

    public Dictionary<string, string> SerializeGameState()
    {
        var state = new Dictionary<string, string>(_handlers.Count);
        foreach (var (domain, handler) in _handlers)
        {
            try
            {
                if (handler.Serialize() is { } value)
                    state[domain] = value.ToString(Formatting.None);
            }
            catch (Exception e)
            {
                logger.Error($"Failed to serialize level recovery game state for {domain} {e}", LevelRecoveryLog.Tag);
            }
        }

        return state;
    }
}
