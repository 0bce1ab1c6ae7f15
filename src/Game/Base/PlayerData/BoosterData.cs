using Oravine.Game.Base.Common;
using Oravine.Game.Play.Boosters.Inventory;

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

    /// <summary>For designers: puts a configuration on the clipboard.</summary>
    public static void GenerateBoosterConfigModelString() => Clipboard.Text = Json.Write(new BoosterConfigModel());

    protected override void Configure(string json) => model.boosterConfigModel = BaseData.Parse<BoosterConfigModel>(json);
}
