using Oravine.Engine.Storage;
using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters;

namespace Oravine.Game.Base.PlayerData;

public sealed class BoosterModel : DataModel
{
    /// <summary>An entry for each booster, stored or not.</summary>
    public Dictionary<BoosterType, GenericBoosterInventoryData> InventoryData =
        Enum.GetValues<BoosterType>().ToDictionary(type => type, _ => new GenericBoosterInventoryData());

    public BoosterConfigModel boosterConfigModel = new();
}

public sealed class BoosterConfigModel
{
    public int SuperUndoEffectedTileCount = 3;
    public bool isShuffleOn = true;
    public bool isUndoOn = true;
    public bool isSuperUndo = true;
}

/// <summary>The boosters that the player owns.</summary>
public sealed class BoosterData : CloudSavedData<BoosterModel, BoosterData>
{
    public static BoosterConfigModel BoosterConfigModel { get => Model.boosterConfigModel; set => Set(ref Model.boosterConfigModel, value); }

    protected override string ConfigurationName => nameof(BoosterConfigModel);

    public static void InitializeConfig(BoosterConfigModel config) => BoosterConfigModel = config;

    public static void Add(BoosterType type, int amount)
    {
        Model.InventoryData[type].Amount += amount;
        SaveData();
    }

    /// <summary>Grants time without limits. It waits until the booster can be used.</summary>
    public static void AddTimeLimited(BoosterType type, TimeSpan duration)
    {
        Model.InventoryData[type].TimeLimitedInventory += duration;
        SaveData();
    }

    protected override void Configure(string json) => model.boosterConfigModel = Json.Read<BoosterConfigModel>(json)!;
}
