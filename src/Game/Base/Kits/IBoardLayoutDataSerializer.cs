namespace Oravine.Game.Base.Kits;

/// <summary>Reads and writes the board layouts of a range of format versions.</summary>
public interface IBoardLayoutDataSerializer
{
    int MinVersion { get; }
    int MaxVersion { get; }
    bool UseIndexCreation { get; set; }

    /// <summary>Checks a parsed layout document; a bad one comes back marked, never as an exception.</summary>
    IBoardLayoutData Deserialize(int levelId, object? levelData);

    string? Serialize(IBoardLayoutData boardLayoutData);
}
