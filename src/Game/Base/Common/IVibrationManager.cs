namespace Oravine.Game.Base.Common;

/// <summary>Lets the device vibrate, unless the player has switched that off.</summary>
public interface IVibrationManager
{
    /// <summary>Whether the player wants it; kept across restarts.</summary>
    bool IsVibrating { get; set; }

    /// <summary>Whether <see cref="VibratePattern"/> can be felt now.</summary>
    bool SupportsDynamicHaptics();

    void VibrateSelection();

    void VibrateLight();

    void VibrateSoft();

    void VibrateIntermediate();

    void VibrateHard();

    void VibrateRigid();

    void VibrateSuccess();

    void VibrateFailure();

    /// <summary>Light, intermediate, hard, soft and rigid are 1 to 5, failure, selection, success and warning 6 to 9; others do nothing.</summary>
    void VibrateWithId(int id);

    /// <param name="amplitude">From 0 to 1, as is the frequency.</param>
    /// <param name="duration">In seconds.</param>
    void VibratePattern(float amplitude, float frequency, float duration);
}
