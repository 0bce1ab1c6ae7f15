using Newtonsoft.Json;
using Newtonsoft.Json.Serialization;

namespace Oravine.Game.Base.Kits;

/// <summary>Reads and writes the board layouts of a range of format versions.</summary>
public interface IBoardLayoutDataSerializer
{
    /// <summary>The settings with which every layout is written: snake case, except for names and keys given as they are.</summary>
    static readonly JsonSerializerSettings SerializationSettings = new()
    {
        ContractResolver = new DefaultContractResolver { NamingStrategy = new SnakeCaseNamingStrategy() },
    };

    int MinVersion { get; }
    int MaxVersion { get; }
    bool UseIndexCreation { get; set; }

    /// <summary>Checks a parsed layout document; a bad one comes back marked, never as an exception.</summary>
    IBoardLayoutData Deserialize(int levelId, object? levelData);

    string? Serialize(IBoardLayoutData boardLayoutData);
}
