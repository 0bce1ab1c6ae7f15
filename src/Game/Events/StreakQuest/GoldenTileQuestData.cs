using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;

namespace Oravine.Game.Events.StreakQuest;

/// <summary>The look of the chest that a step brings; none for plain gifts. Stored by number.</summary>
public enum ChestType
{
    None = 0,
    Red = 1,
    Purple = 2,
    Blue = 3,
}

public sealed class GoldenTileQuestStep : IGoldenTileStep
{
    public int tileType;

    /// <summary>The points that complete the step.</summary>
    public int targetGoldenTileCount;

    public List<GiftData> gifts = [];

    int IGoldenTileStep.Target => targetGoldenTileCount;

    ChestType IGoldenTileStep.Chest => ChestType.None;

    List<GiftData> IGoldenTileStep.Gifts => gifts ?? [];

    GenericRewardsData? IGoldenTileStep.GenericRewards => null;

    /// <summary>The step's first gift; one for a booster that is still locked becomes what stands for it.</summary>
    public GiftData GetGiftData() => GiftManager.ConvertGiftDataToLockedBoosterGiftData(gifts[0]);
}

public sealed class GoldenTileQuestConfigDataModel : DataModel
{
    public bool enabled;
    public int firstLevelToShow;
    public int goldMeltingStep = 4;
    public int targetQuestDurationAsDays = 3;
    public List<GoldenTileQuestStep> goldenTileQuestSteps = [];
    public bool shouldMeltGoldenTileIfClickedTileIsGolden = true;
    public int levelFrequency = 5;
}

/// <summary>The quest for golden tiles that begins when the player does.</summary>
public sealed class GoldenTileQuestConfigData : ConfigurationData<GoldenTileQuestConfigDataModel, GoldenTileQuestConfigData>
{
    private static readonly (GiftType Gift, int Sort)[] SampleGifts =
    [
        (GiftType.Coin, 0), (GiftType.Booster, 0), (GiftType.Life, 0), (GiftType.LimitlessLife, 0), (GiftType.Booster, 0), (GiftType.Booster, 1), (GiftType.Booster, 2),
    ];

    /// <summary>Puts a sample quest of fourteen steps in force, until the next start, and its text on the clipboard.</summary>
    public static void GenerateMyString()
    {
        var model = Instance.model;
        (model.enabled, model.firstLevelToShow, model.goldMeltingStep, model.targetQuestDurationAsDays) = (true, 15, 4, 3);
        model.shouldMeltGoldenTileIfClickedTileIsGolden = true;
        model.goldenTileQuestSteps = [.. Enumerable.Range(0, 14).Select(step => SampleGifts[step % SampleGifts.Length]).Select(reward => new GoldenTileQuestStep
        {
            targetGoldenTileCount = 10 * Dice.Apart.Next(3, 10), gifts = [new(Dice.Apart.Next(1, 20), reward.Sort, reward.Gift)],
        })];
        Clipboard.Text = Json.Write(model);
    }
}

public sealed class GoldenTileQuestDataModel : DataModel, IGoldenTileProgress
{
    public bool started;

    /// <summary>The steps done since the quest last began.</summary>
    public int currentStreak;

    public DateTime questStartedDateTime;

    /// <summary>The steps ever done.</summary>
    public int rewardedCount;

    public int goldenTileQueue;

    /// <summary>The points in the present step.</summary>
    public int goldenTile;

    public int totalCollectedGoldenTileCountInEvent;

    int IGoldenTileProgress.Queue { get => goldenTileQueue; set => goldenTileQueue = value; }

    int IGoldenTileProgress.Points { get => goldenTile; set => goldenTile = value; }

    int IGoldenTileProgress.Total { get => totalCollectedGoldenTileCountInEvent; set => totalCollectedGoldenTileCountInEvent = value; }

    int IGoldenTileProgress.StepsDone { get => currentStreak; set => currentStreak = value; }
}

/// <summary>How far the player is in it.</summary>
public sealed class GoldenTileQuestData : CloudSavedData<GoldenTileQuestDataModel, GoldenTileQuestData>;
