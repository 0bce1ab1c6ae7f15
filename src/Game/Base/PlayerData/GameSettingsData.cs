/*
 * Gives static access to the one settings model: a getter reads a field, and a setter passes that
 * field by reference to Set together with the new value. RefillGoldCost differs, as it is asked of
 * the price service at each read and needs that service to be registered. ConvertOldDataIfExist
 * carries over what older builds kept in the preferences. Some fields, such as GroupSize and
 * ThemeOrder, have no property here and are reached through the model.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Utilities;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The game's switches and numbers, as the last configuration left them.</summary>
public sealed class GameSettingsData : BaseData<GameSettingsModel, GameSettingsData>
{
    public static bool IsCameraZoom { get => Model.IsCameraZoom; set => Set(ref Model.IsCameraZoom, value); }

    public static float MaxCameraSize { get => Model.MaxCameraSize; set => Set(ref Model.MaxCameraSize, value); }

    public static float TileSpeed { get => Model.TileSpeed; set => Set(ref Model.TileSpeed, value); }

    /// <summary>
    /// Hands out the model's own array, so changing an element in place bypasses Set; assign a new
    /// array instead. The same holds for CongratsMessages.
    /// </summary>
    public static int[] ThemeChangePeriodDynamic { get => Model.ThemeChangePeriodDynamic; set => Set(ref Model.ThemeChangePeriodDynamic, value); }

    public static string[] CongratsMessages { get => Model.CongratsMessages; set => Set(ref Model.CongratsMessages, value); }

    public static int InterLevelInterval { get => Model.InterLevelInterval; set => Set(ref Model.InterLevelInterval, value); }

    public static int FirstInterLevel { get => Model.FirstInterLevel; set => Set(ref Model.FirstInterLevel, value); }

    public static bool IsTimer { get => Model.IsTimer; set => Set(ref Model.IsTimer, value); }

    public static int ExtraTileCount { get => Model.ExtraTileCount; set => Set(ref Model.ExtraTileCount, value); }

    public static int GoldPerLevel { get => Model.GoldPerLevel; set => Set(ref Model.GoldPerLevel, value); }

    public static int GoldPerDailyPuzzle { get => Model.GoldPerDailyPuzzle; set => Set(ref Model.GoldPerDailyPuzzle, value); }

    public static int InitialHint { get => Model.InitialHint; set => Set(ref Model.InitialHint, value); }

    public static int InitialUndo { get => Model.InitialUndo; set => Set(ref Model.InitialUndo, value); }

    public static int InitialShuffle { get => Model.InitialShuffle; set => Set(ref Model.InitialShuffle, value); }

    public static int InitialMagnet { get => Model.InitialMagnet; set => Set(ref Model.InitialMagnet, value); }

    /// <summary>
    /// The model's field begins with a small letter, as do those of several properties below.
    /// Fields are stored under their names, so rename the property if need be, but not the field.
    /// </summary>
    public static bool IsSuperUndo { get => Model.isSuperUndo; set => Set(ref Model.isSuperUndo, value); }

    public static int SessionDifficultyReducerAsHours { get => Model.sessionDifficultyReducerAsHours; set => Set(ref Model.sessionDifficultyReducerAsHours, value); }

    /// <summary>
    /// In seconds: the model's default of 1200 is 20 minutes.
    /// </summary>
    public static int SecondDayFreeTicketAsSeconds { get => Model.secondDayFreeTicketAsSeconds; set => Set(ref Model.secondDayFreeTicketAsSeconds, value); }

    public static bool SuperUndoCustomSelectionMode { get => Model.superUndoCustomSelectionMode; set => Set(ref Model.superUndoCustomSelectionMode, value); }

    public static bool IsBoosterAlarms { get => Model.isBoosterAlarms; set => Set(ref Model.isBoosterAlarms, value); }

    public static bool IsCrownMultiplierActive { get => Model.isCrownMultiplierActive; set => Set(ref Model.isCrownMultiplierActive, value); }

    public static bool CleanGameDataAvailable { get => Model.cleanGameDataAvailable; set => Set(ref Model.cleanGameDataAvailable, value); }

    public static int InterstitialIntervalSeconds { get => Model.interstitialIntervalSeconds; set => Set(ref Model.interstitialIntervalSeconds, value); }

    public static bool RemoveRoomConditionFromQiroMasters { get => Model.removeRoomConditionFromQiroMasters; set => Set(ref Model.removeRoomConditionFromQiroMasters, value); }

    /// <summary>What all lives cost at the player's progress.</summary>
    public static int RefillGoldCost => ServiceLocator.Get<IPriceService>()!.GetRefillPrice();

    /// <summary>
    /// Writes straight to the model's fields instead of going through the properties. Each read
    /// passes the field's present value as its fallback, so a key that was never stored leaves the
    /// default: without TileSpeed it stays 75. Fields that are not read here, such as GoldPerLevel,
    /// keep their defaults too.
    /// </summary>
    protected override void ConvertOldDataIfExist()
    {
        var old = Preferences.Current;
        // The key is spelled as older builds stored it, here with a small first letter, and need
        // not match the field.
        model.IsCameraZoom = old.GetBool("isCameraZoom", model.IsCameraZoom);
        model.IsSecret = old.GetBool("IsSecret", model.IsSecret);
        // A text that can't be read as numbers gives null, and the ?? then keeps the model's own
        // list.
        model.ThemeChangePeriodDynamic = Numbers(old.GetText("ThemeChangePeriodDynamic")) ?? model.ThemeChangePeriodDynamic;
        // The default is joined with commas because the stored form is one text; splitting it
        // gives back the same three messages. A comma inside a message would divide it in two.
        model.CongratsMessages = old.GetText("CongratsMessages", string.Join(',', model.CongratsMessages)).Split(',');
        model.TileSpeed = old.GetFloat("TileSpeed", model.TileSpeed);
        model.MinCameraSize = old.GetFloat("MinCameraSize", model.MinCameraSize);
        model.MaxCameraSize = old.GetFloat("MaxCameraSize", model.MaxCameraSize);
        model.CameraGrowthPeriod = old.GetInt("CameraGrowthPeriod", model.CameraGrowthPeriod);
        model.GroupSize = old.GetInt("GroupSize", model.GroupSize);
        model.StackSize = old.GetInt("StackSize", model.StackSize);
        model.InterLevelInterval = old.GetInt("InterLevelInterval", model.InterLevelInterval);
        model.FirstInterLevel = old.GetInt("FirstInterLevel", model.FirstInterLevel);
        // This key ends in Text, unlike the field, so deriving keys from field names would lose
        // the stored order.
        model.ThemeOrder = Numbers(old.GetText("ThemeOrderText")) ?? model.ThemeOrder;
    }

    // A list with anything else in it says nothing, and the default stays.
    private static int[]? Numbers(string text) => UtilityFunctions.StringToIntList(text)?.ToArray();
}
