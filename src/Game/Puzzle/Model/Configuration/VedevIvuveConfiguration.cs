using Oravine.Engine.Storage;

namespace Oravine.Game.Puzzle.Model.Configuration;

/// <summary>What designers tune about the puzzle: <c>content/settings/puzzle.json</c>.</summary>
public sealed class VedevIvuveConfiguration
{
    private HashSet<string>? _colorIds;

    public required VedevIvuveColorConfiguration ColorConfiguration { get; init; }

    /// <summary>The holder's slots at level start.</summary>
    public required int MaxHolderCapacity { get; init; }

    /// <summary>The shooters that the treadmill carries at once.</summary>
    public required int TreadmillTrayCountBase { get; init; }

    /// <summary>Seconds for a lap, and for one when all shooters left fit on the treadmill.</summary>
    public required float TreadmillLoopDuration { get; init; }

    public required float TreadmillFastAnimationLoopDuration { get; init; }

    public static VedevIvuveConfiguration Load() => SettingsFile.Load<VedevIvuveConfiguration>("puzzle");

    public bool IsColorExist(string colorId)
        => (_colorIds ??= [.. ColorConfiguration.GetAllColorIds()]).Contains(colorId);
}
