using System.Globalization;
using Oravine.Game.Base.Kits.GameItems;

namespace Oravine.Game.Interface.Widgets.Items;

/// <summary>A plant that grows from stage to stage. Pictures are named by their drawings.</summary>
public sealed record PlantStagesContainer : GameItem
{
    private const string Table = "Plant";

    /// <summary>The key of the plant's name.</summary>
    public required string PlantNameLocalizationId { get; init; }

    public required IReadOnlyList<string> PlantStages { get; init; }

    /// <summary>The sky behind the plant.</summary>
    public required Color Background { get; init; }

    public int MaxStage => PlantStages.Count;

    public static PlantStagesContainer? GetPlantStagesContainer(int plantId) => GameItemManager.GetGameItem<PlantStagesContainer>(Table, plantId);

    public string? GetPlantStageSprite(int index) => PlantStages.ElementAtOrDefault(index);
}

/// <summary>The plant of one month.</summary>
public sealed record PlantMonthDataContainer(string MonthName, int PlantStageContainerId);

/// <summary>Which plant grows in which month of a year. A year without plants of its own has those of year 0.</summary>
public sealed record PlantYearDataContainer : GameItem
{
    private const string Table = "PlantYears";

    /// <summary>The plants' numbers, January first.</summary>
    public required IReadOnlyList<int> Months { get; init; }

    public static PlantYearDataContainer? GetPlantYearDataContainer(int year) =>
        GameItemManager.GetGameItem<PlantYearDataContainer>(Table, year) ?? GameItemManager.GetGameItem<PlantYearDataContainer>(Table, 0);

    public static PlantMonthDataContainer? GetPlantMonthDataContainer(int year, int month) => GetPlantYearDataContainer(year)?.GetPlantMonthDataContainer(month);

    public static PlantStagesContainer? GetPlantStagesContainer(int year, int month) => GetPlantYearDataContainer(year)?.GetPlantStagesContainer(month);

    /// <param name="month">From 1 to 12; there is nothing for any other.</param>
    public PlantMonthDataContainer? GetPlantMonthDataContainer(int month) => month is >= 1 and <= 12
        ? new(CultureInfo.InvariantCulture.DateTimeFormat.GetMonthName(month), Months[month - 1])
        : null;

    /// <param name="month">From 1 to 12.</param>
    public PlantStagesContainer? GetPlantStagesContainer(int month) => PlantStagesContainer.GetPlantStagesContainer(GetPlantMonthDataContainer(month)!.PlantStageContainerId);
}

/// <summary>A plant as the lobby's button shows it, stage by stage.</summary>
public sealed record PlantLobbyStageContainer : GameItem
{
    private const string Table = "PlantLobbyStageContainer";

    /// <summary>The names of the drawings, the seed first.</summary>
    public required IReadOnlyList<string> PlantLobbyStageSprites { get; init; }

    public int MaxStage => PlantLobbyStageSprites.Count;

    public static PlantLobbyStageContainer? GetPlantLobbyStageContainer(int plantId) => GameItemManager.GetGameItem<PlantLobbyStageContainer>(Table, plantId);

    public string? GetImage(int index) => PlantLobbyStageSprites.ElementAtOrDefault(index);
}
