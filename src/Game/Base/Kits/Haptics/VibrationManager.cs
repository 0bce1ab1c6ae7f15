using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;

namespace Oravine.Game.Base.Kits.Haptics;

public sealed class VibrationManager(IHaptics? haptics = null) : IVibrationManager
{
    private const string IsVibratingKey = "isVibrating";

    public bool IsVibrating
    {
        get => VibrationData.IsVibrationEnabled() && Preferences.Current.GetBool(IsVibratingKey, true);
        set => Preferences.Current.Set(IsVibratingKey, value);
    }

    public bool SupportsDynamicHaptics() => haptics is { SupportsPatterns: true } && IsVibrating;

    public void VibrateSelection() => Play(HapticPreset.Selection);

    public void VibrateLight() => Play(HapticPreset.LightImpact);

    public void VibrateSoft() => Play(HapticPreset.SoftImpact);

    public void VibrateIntermediate() => Play(HapticPreset.MediumImpact);

    public void VibrateHard() => Play(HapticPreset.HeavyImpact);

    // The same as the intermediate one.
    public void VibrateRigid() => Play(HapticPreset.MediumImpact);

    public void VibrateSuccess() => Play(HapticPreset.Success);

    public void VibrateFailure() => Play(HapticPreset.Failure);

    public void VibrateWithId(int id)
    {
        switch (id)
        {
            case 1: VibrateLight(); break;
            case 2: VibrateIntermediate(); break;
            case 3: VibrateHard(); break;
            case 4: VibrateSoft(); break;
            case 5: VibrateRigid(); break;
            case 6: VibrateFailure(); break;
            case 7: VibrateSelection(); break;
            case 8: VibrateSuccess(); break;
            case 9: Play(HapticPreset.Warning); break;
        }
    }

    public void VibratePattern(float amplitude, float frequency, float duration)
    {
        if (haptics != null && IsVibrating)
            haptics.Play(amplitude, frequency, duration);
    }

    private void Play(HapticPreset preset)
    {
        if (haptics != null && IsVibrating)
            haptics.Play(preset);
    }
}
