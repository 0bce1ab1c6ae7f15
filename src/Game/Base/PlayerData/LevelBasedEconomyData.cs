using Oravine.Engine;
using Oravine.Engine.Storage;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The economy as the configuration last gave it; <see cref="IPriceService"/> answers from it.</summary>
public sealed class LevelBasedEconomyData : BaseData<LevelBasedEconomyDataModel, LevelBasedEconomyData>
{
    public static string GetInitialModel() => InitialModels.Text(nameof(LevelBasedEconomyDataModel));

    public static void InitializeConfig(string json) => InitializeConfig(Json.Read<LevelBasedEconomyDataModel>(json)!);

    public static void InitializeConfig(LevelBasedEconomyDataModel model)
    {
        Instance.model = model;
        SaveData();
    }

    /// <summary>For designers: puts the present economy on the clipboard.</summary>
    public static void GenerateString() => Clipboard.Text = Json.Write(Model);
}
