using Newtonsoft.Json.Linq;

namespace Oravine.Game.Base.Foundation;

/// <summary>What one feature adds to the report of a won level.</summary>
public sealed record LevelWinPayload(string Source, JObject Payload);

public interface ILevelWinPayloadGenerator
{
    bool TryGetLevelWinPayload(out LevelWinPayload? levelWinPayload);
}
