/*
 * Stores the player's vibration mode together with the strengths, count and delay that follow from
 * it. Assigning VibrationMode changes only the mode; UpdateVariablesForMode must be called
 * afterwards to bring the effects into line. Old preferences are converted field by field, so
 * effects saved earlier are taken over as they were and not worked out again from the mode.
 */
namespace Oravine.Game.Base.PlayerData;

public sealed class VibrationModel : DataModel
{
    [RemoteDataIgnore] public bool IsVibrationEnabled = true;

    /// <summary>2 is off, 5 not chosen yet.</summary>
    public int VibrationMode = 5;

    /// <summary>
    /// These defaults, 5 for a press and 1 for a failed click with no merge effect, equal those of
    /// mode 1, so a player who has not chosen yet feels the same as in that mode.
    /// </summary>
    public int OnTileClickDownVibration = 5;
    public int OnTileClickUpVibration;
    public int OnTileClickFailVibration = 1;
    public int OnTileMergeVibration;
    public int OnTileMergeVibrationCount;
    public float OnTileMergeVibrationDelay;
}

/// <summary>How the device vibrates: the player's mode, and the effects that it stands for.</summary>
public sealed class VibrationData : CloudSavedData<VibrationModel, VibrationData>
{
    private const int Off = 2;

    public static int VibrationMode { get => Model.VibrationMode; set => Set(ref Model.VibrationMode, value); }

    public static int OnTileClickDownVibration { get => Model.OnTileClickDownVibration; set => Set(ref Model.OnTileClickDownVibration, value); }

    public static int OnTileClickUpVibration { get => Model.OnTileClickUpVibration; set => Set(ref Model.OnTileClickUpVibration, value); }

    public static int OnTileClickFailVibration { get => Model.OnTileClickFailVibration; set => Set(ref Model.OnTileClickFailVibration, value); }

    public static int OnTileMergeVibration { get => Model.OnTileMergeVibration; set => Set(ref Model.OnTileMergeVibration, value); }

    public static int OnTileMergeVibrationCount { get => Model.OnTileMergeVibrationCount; set => Set(ref Model.OnTileMergeVibrationCount, value); }

    public static float OnTileMergeVibrationDelay { get => Model.OnTileMergeVibrationDelay; set => Set(ref Model.OnTileMergeVibrationDelay, value); }

    /// <summary>
    /// Derived from the mode alone, not from the model's field of the same name. The unchosen mode
    /// 5 therefore counts as enabled.
    /// </summary>
    public static bool IsVibrationEnabled() => VibrationMode != Off;

    /// <summary>Takes the effects of the player's mode; an unknown one keeps the present effects.</summary>
    public static void UpdateVariablesForMode()
    {
        // Modes 0 to 2 pass. Mode 0 vibrates on merges only (6, once, delay 0.1), mode 1 on clicks
        // only (5 down, 1 on failure), and mode 2 sets all of them to zero. Mode 5 returns here
        // and changes nothing.
        if (VibrationMode is < 0 or > Off)
            return;

        (Model.OnTileClickDownVibration, Model.OnTileClickFailVibration) = VibrationMode == 1 ? (5, 1) : (0, 0);
        (Model.OnTileMergeVibration, Model.OnTileMergeVibrationCount, Model.OnTileMergeVibrationDelay) = VibrationMode == 0 ? (6, 1, 0.1f) : (0, 0, 0f);
        // No mode vibrates on release. This is the one assignment here that goes through Set, so
        // keep it after the direct writes to the model.
        OnTileClickUpVibration = 0;
    }

    protected override void ConvertOldDataIfExist()
    {
        var old = Preferences.Current;
        // Without an old value the mode stays 5, which still means that the player has not chosen.
        model.VibrationMode = old.GetInt("VibrationMode", model.VibrationMode);
        model.OnTileClickDownVibration = old.GetInt("OnTileClickDownVibration", model.OnTileClickDownVibration);
        model.OnTileClickUpVibration = old.GetInt("OnTileClickUpVibration");
        model.OnTileClickFailVibration = old.GetInt("OnTileClickFailVibration", model.OnTileClickFailVibration);
        model.OnTileMergeVibration = old.GetInt("OnTileMergeVibration");
        model.OnTileMergeVibrationCount = old.GetInt("OnTileMergeVibrationCount");
        model.OnTileMergeVibrationDelay = old.GetFloat("OnTileMergeVibrationDelay");
    }
}
