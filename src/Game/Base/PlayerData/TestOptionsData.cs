/*
 * Holds the settings for test play in one model, with defaults that apply until something else is
 * chosen. The static properties read their fields from Model and write them through Set, so
 * callers should assign a property and not reach into the model. ConvertOldDataIfExist fills some
 * of the same fields from the old preferences and leaves the others as they are.
 */
namespace Oravine.Game.Base.PlayerData;

public sealed class TestOptionsModel : DataModel
{
    public bool IsTest;
    public bool IsDebug;
    public bool IsMarketing;
    public int TestBoardId = 100;
    public int[] TestBoardIds = [0, 0];
    public int TestDifficulty = 10;
    public int TestThemeId;
    /// <summary>
    /// A fresh model starts with 6, while the conversion of old preferences falls back to 12.
    /// </summary>
    public int UniqueTileCount = 6;
    public int TestDuration = 9000;
    public int DailyTestThemeId;
    public bool IsLuckyTilesMerged;
    public bool IsSplitLevel;
    public bool IsSpinLuckyTiles;
    public bool TilesWithFrame;
    public bool MatchAllSameTiles;
    public bool ShouldShowRewarded = true;
}

/// <summary>What testers and level designers choose to play.</summary>
public sealed class TestOptionsData : BaseData<TestOptionsModel, TestOptionsData>
{
    // Builds before this area knew more sorts of tiles.
    private const int OldUniqueTileCount = 12;

    public static bool IsTest { get => Model.IsTest; set => Set(ref Model.IsTest, value); }

    public static int TestBoardId { get => Model.TestBoardId; set => Set(ref Model.TestBoardId, value); }

    /// <summary>
    /// Assign a whole new array to change the boards: writing to one element goes through the
    /// getter only and bypasses Set.
    /// </summary>
    public static int[] TestBoardIds { get => Model.TestBoardIds; set => Set(ref Model.TestBoardIds, value); }

    public static int TestDifficulty { get => Model.TestDifficulty; set => Set(ref Model.TestDifficulty, value); }

    public static int TestThemeId { get => Model.TestThemeId; set => Set(ref Model.TestThemeId, value); }

    public static int DailyTestThemeId { get => Model.DailyTestThemeId; set => Set(ref Model.DailyTestThemeId, value); }

    public static int UniqueTileCount { get => Model.UniqueTileCount; set => Set(ref Model.UniqueTileCount, value); }

    public static int TestDuration { get => Model.TestDuration; set => Set(ref Model.TestDuration, value); }

    public static bool IsLuckyTilesMerged { get => Model.IsLuckyTilesMerged; set => Set(ref Model.IsLuckyTilesMerged, value); }

    public static bool IsSplitLevel { get => Model.IsSplitLevel; set => Set(ref Model.IsSplitLevel, value); }

    public static bool IsSpinLuckyTiles { get => Model.IsSpinLuckyTiles; set => Set(ref Model.IsSpinLuckyTiles, value); }

    public static bool TilesWithFrame { get => Model.TilesWithFrame; set => Set(ref Model.TilesWithFrame, value); }

    public static bool MatchAllSameTiles { get => Model.MatchAllSameTiles; set => Set(ref Model.MatchAllSameTiles, value); }

    public static bool ShouldShowRewarded { get => Model.ShouldShowRewarded; set => Set(ref Model.ShouldShowRewarded, value); }

    /// <summary>Coins without a purchase.</summary>
    public static void PurchaseBundle(int goldAmount) => PlayerData.AddToCoin(goldAmount);

    /// <summary>
    /// Writes to the instance's model directly, without Set. The keys must keep their exact
    /// spelling and mixed casing, such as "isTest" beside "IsMarketing", or the old values are not
    /// found.
    /// </summary>
    protected override void ConvertOldDataIfExist()
    {
        var old = Preferences.Current;
        model.IsTest = old.GetBool("isTest");
        model.IsMarketing = old.GetBool("IsMarketing");
        // The model's present value is the fallback, so a missing key leaves the board at 100 and,
        // likewise, the difficulty at 10.
        model.TestBoardId = old.GetInt("testBoardId", model.TestBoardId);
        model.TestDifficulty = old.GetInt("testDifficulty", model.TestDifficulty);
        model.TestThemeId = old.GetInt("TestThemeId");
        // Here the fallback is not the model's own 6: old preferences without this key give 12, so
        // the player keeps the count that applied before.
        model.UniqueTileCount = old.GetInt("UniqueTileCount", OldUniqueTileCount);
    }
}
