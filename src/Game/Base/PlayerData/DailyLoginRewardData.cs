using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Base.PlayerData;

public sealed class DailyLoginRewardDataModel : DataModel
{
    [RemoteDataIgnore] public DailyLoginRewardDataModelConfig config = new();
    public DailyLoginRewardDataModelVariables variables = new();
}

public sealed class DailyLoginRewardDataModelConfig
{
    public bool isEnabled = true;

    /// <summary>The first level before which the reward shows; levels count from 1.</summary>
    public int firstLevelToShow = 5;

    /// <summary>What each of the streak's seven days brings.</summary>
    public Dictionary<int, List<GiftData>> giftDataDictionary = [];
}

public sealed class DailyLoginRewardDataModelVariables
{
    /// <summary>The streak's day, from 1 to 7; 0 before the first reward.</summary>
    public int streakCount;

    public DateTime lastRewardedDay;
}

/// <summary>The rewards for coming back every day.</summary>
public sealed class DailyLoginRewardData : CloudSavedData<DailyLoginRewardDataModel, DailyLoginRewardData>
{
    public static DailyLoginRewardDataModelConfig Config { get => Model.config; set => Set(ref Model.config, value); }

    public static DailyLoginRewardDataModelVariables Variables { get => Model.variables; set => Set(ref Model.variables, value); }

    protected override string ConfigurationName => nameof(DailyLoginRewardDataModelConfig);

    /// <summary>Each day's gifts, with coins in place of the boosters that the player can't use yet.</summary>
    public static Dictionary<int, List<GiftData>> GetGiftDataDictionary() =>
        Config.giftDataDictionary.ToDictionary(day => day.Key, day => GiftManager.ConvertGiftDataToLockedBoosterGiftDatas(day.Value));

    /// <summary>For designers: puts an example on the clipboard.</summary>
    public static void GenerateString() => Clipboard.Text = Json.Write(new DailyLoginRewardDataModelConfig
    {
        giftDataDictionary = new() { [1] = [new(50, 0, GiftType.Coin)], [2] = [new(1200, 0, GiftType.LimitlessLife)] },
    });

    protected override void Configure(string json) => model.config = BaseData.Parse<DailyLoginRewardDataModelConfig>(json);
}
