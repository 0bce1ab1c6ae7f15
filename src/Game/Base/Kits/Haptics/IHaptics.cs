namespace Oravine.Game.Base.Kits.Haptics;

/// <summary>The motor of a device that can vibrate. Desktop machines have none, so nothing binds it there.</summary>
public interface IHaptics
{
    bool SupportsPatterns { get; }

    void Play(HapticPreset preset);

    void Play(float amplitude, float frequency, float duration);
}

public enum HapticPreset { Selection, Success, Warning, Failure, LightImpact, MediumImpact, HeavyImpact, SoftImpact }
