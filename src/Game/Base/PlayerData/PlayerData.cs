/*
 * Gives static access to the player's stored state, so that callers need no instance. Most
 * properties read a field of the shared model and hand the same field by reference to the
 * inherited Set when written. InitialProfile guards its write, PayingUser goes to the preferences
 * instead, and CurrentProgress and NormalizedProgress are computed on each read.
 * ConvertOldDataIfExist fills a model from values that were kept as single preferences.
 */
using Oravine.Game.Base.Common;

namespace Oravine.Game.Base.PlayerData;

/// <summary>The player's progress, purse, sessions and switches.</summary>
public sealed partial class PlayerData : CloudSavedData<PlayerModel, PlayerData>
{
    /// <summary>
    /// Names a value already stored on devices; under another key, players who have paid would no
    /// longer be recognised.
    /// </summary>
    private const string PayingUserKey = "isPayingUser";

    /// <summary>The levels won in the main sequence.</summary>
    public static int Progress { get => Model.Progress; set => Set(ref Model.Progress, value); }

    /// <summary>The round beyond the last level; -1 before it.</summary>
    public static int Round { get => Model.Round; set => Set(ref Model.Round, value); }

    /// <summary>
    /// Only -1 means "no round". Round 0 is a real one and returns 0, not the progress.
    /// </summary>
    public static int CurrentProgress => Round != -1 ? Round : Progress;

    /// <summary>The progress rounded down to its leading digit's place, at most to thousands, so that players form groups.</summary>
    public static int NormalizedProgress
    {
        get
        {
            // The step follows the number of digits: 7 stays 7, 47 becomes 40, 380 becomes 300 and
            // 2,750 becomes 2,000. From 1,000 on the step no longer grows, so 12,345 becomes
            // 12,000.
            var step = Progress switch { < 10 => 1, < 100 => 10, < 1000 => 100, _ => 1000 };
            return Progress - Progress % step;
        }
    }

    public static int TotalScore { get => Model.TotalScore; set => Set(ref Model.TotalScore, value); }

    public static int ProgressAtSessionStart { get => Model.progressAtSessionStart; set => Set(ref Model.progressAtSessionStart, value); }

    public static int LastProgressWhenInAppDone { get => Model.lastProgressWhenInAppDone; set => Set(ref Model.lastProgressWhenInAppDone, value); }

    public static int LevelStartCount { get => Model.LevelStartCount; set => Set(ref Model.LevelStartCount, value); }

    public static int GivenGiftCount { get => Model.GivenGiftCount; set => Set(ref Model.GivenGiftCount, value); }

    public static bool IsSoundOn { get => Model.IsSoundOn; set => Set(ref Model.IsSoundOn, value); }

    public static bool IsMusicOn { get => Model.isMusicOn; set => Set(ref Model.isMusicOn, value); }

    public static bool IsNotificationsOn { get => Model.isNotificationsOn; set => Set(ref Model.isNotificationsOn, value); }

    public static bool IsGoldDiggerOn { get => Model.isGoldDiggerOn; set => Set(ref Model.isGoldDiggerOn, value); }

    public static long InterstitialImpressionCount { get => Model.interstitialImpressionCount; set => Set(ref Model.interstitialImpressionCount, value); }

    public static MigrationStatus CoinMigration { get => Model.coinMigrationStatus; set => Set(ref Model.coinMigrationStatus, value); }

    public static bool IsUserStartWithNewCoinsEconomy { get => Model.isUserStartWithNewCoinsEconomy; set => Set(ref Model.isUserStartWithNewCoinsEconomy, value); }

    public static bool CCPAToggleDisabled { get => Model.ccpaToggleDisabled; set => Set(ref Model.ccpaToggleDisabled, value); }

    public static bool CoinSystemFirstOpen { get => Model.coinSystemFirstOpen; set => Set(ref Model.coinSystemFirstOpen, value); }

    public static bool StarterBundlePurchased { get => Model.starterBundlePurchased; set => Set(ref Model.starterBundlePurchased, value); }

    public static bool NoAdsPurchased { get => Model.noAdsPurchased; set => Set(ref Model.noAdsPurchased, value); }

    public static bool IsInAppVerificationEnabled { get => Model.isInAppVerificationEnabled; set => Set(ref Model.isInAppVerificationEnabled, value); }

    /// <summary>The profile that the first start assigned. Only the first value counts.</summary>
    public static string? InitialProfile
    {
        get => Model.initialProfile;
        set
        {
            // Null and empty both count as unassigned, so writing an empty value does not use up
            // the one chance. Once a real value is there, later writes are dropped without an
            // error.
            if (string.IsNullOrEmpty(Model.initialProfile))
                Set(ref Model.initialProfile, value);
        }
    }

    /// <summary>Whether this player ever paid; kept beside the model.</summary>
    public static bool PayingUser
    {
        get => Preferences.Current.GetBool(PayingUserKey);
        set => Preferences.Current.Set(PayingUserKey, value);
    }

    /// <summary>
    /// Works on the instance's own model, not through the static properties, so no setter runs. It
    /// carries over three values; the other fields keep what the model already has.
    /// </summary>
    protected override void ConvertOldDataIfExist()
    {
        var old = Preferences.Current;
        model.Progress = old.GetInt("Progress");
        model.GivenGiftCount = old.GetInt("GivenGiftCount");
        // The second argument is the answer when the key is missing, so sound stays on, as in a
        // new model. The key begins with a small letter, unlike the field.
        model.IsSoundOn = old.GetBool("isSoundOn", true);
    }
}
