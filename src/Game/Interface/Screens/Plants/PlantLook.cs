using Oravine.Engine.Graphics;
using Oravine.Engine.Storage;

namespace Oravine.Game.Interface.Screens.Plants;

/// <summary>What is special about the plant of a month. Until it is grown up, all look alike.</summary>
/// <param name="Name">The key of its name.</param>
/// <param name="Sky">What is behind it.</param>
public sealed record PlantLook(string Name, Color Sky)
{
    private const int GrownUp = 3;

    private static Catalogue? _catalogue;

    private string _art = "";

    /// <param name="plantId">The month, from 1 to 12.</param>
    public static PlantLook Get(int plantId)
    {
        _catalogue ??= SettingsFile.Load<Catalogue>("plants");
        return _catalogue.Plants[plantId - 1] with { _art = $"plants/{plantId:00}" };
    }

    /// <summary>The picture of a stage, from the seedling at 0 to the plant in bloom at 3.</summary>
    public string ArtOf(int stage) => stage >= GrownUp ? _art : $"icons/plant-{stage + 1}";

    private sealed record Catalogue
    {
        public required IReadOnlyList<PlantLook> Plants { get; init; }
    }
}
