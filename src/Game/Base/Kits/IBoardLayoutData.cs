namespace Oravine.Game.Base.Kits;

/// <summary>A board layout as it came out of its document, and whether it can be played.</summary>
public interface IBoardLayoutData
{
    int FormatVersion { get; }
    bool IsMissingInSource { get; }
    bool IsSerializationInvalid { get; }
    bool IsVersionSupported { get; }
    bool ContentsValid { get; }
}
