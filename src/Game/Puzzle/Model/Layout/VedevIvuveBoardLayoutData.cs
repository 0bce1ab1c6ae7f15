using Oravine.Game.Base.Kits;

namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>A level's layout together with what is wrong with it, if anything.</summary>
public sealed class VedevIvuveBoardLayoutData : IBoardLayoutData
{
    public int FormatVersion => 1;

    public bool IsMissingInSource { get; set; }
    public bool IsSerializationInvalid { get; set; }
    public bool IsVersionSupported { get; set; } = true;
    public bool ContentsValid => !IsMissingInSource && !IsSerializationInvalid && IsVersionSupported;

    public VedevIvuveLevelLayout? VedevIvuveLayout { get; set; }
}
