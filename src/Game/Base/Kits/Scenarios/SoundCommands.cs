using Newtonsoft.Json;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;

namespace Oravine.Game.Base.Kits.Scenarios;

/// <summary>Plays an effect by its name, or a clip.</summary>
public sealed class PlaySoundCommand : BaseCommand
{
    [JsonProperty("_soundFxType")]
    public SoundFxType SoundFxType { get; set; }

    [JsonProperty("_proxyAudioClip")]
    public ProxyObjectSaver<AudioClip> AudioClip { get; set; } = new();

    [JsonProperty("_useAudioClip")]
    public bool UseAudioClip { get; set; }

    [JsonProperty("_volume")]
    public float Volume { get; set; } = 1f;

    [JsonProperty("_looping")]
    public bool Looping { get; set; }

    public override bool SkipDuringWarmup => true;

    protected override IReadOnlyList<IProxyObjectSaver> References => [AudioClip];

    public override Task Execute()
    {
        if (UseAudioClip)
            SoundManager.Instance?.PlaySoundFx(AudioClip.Value, Volume, Looping);
        else
            SoundManager.Instance?.PlaySoundFx(SoundFxType);
        return Task.CompletedTask;
    }

    public override void Stop()
    {
        if (UseAudioClip)
            SoundManager.Instance?.StopSoundFx(AudioClip.Value);
        else
            SoundManager.Instance?.StopSoundFx(SoundFxType);
    }
}

public enum HapticFeedbackType { Light, Soft, Intermediate, Hard, Rigid }

/// <summary>Lets the device vibrate after a while.</summary>
public sealed class HapticFeedbackCommand : DelayBasedCommand
{
    [JsonProperty("_hapticFeedbackType")]
    public HapticFeedbackType HapticFeedbackType { get; set; }

    [JsonProperty("_delay")]
    public float Delay { get; set; }

    public override bool SkipDuringWarmup => true;

    // The stored delay is not the scenario's to change.
    protected override float DelayValue { get => Delay; set { } }

    public override async Task Execute()
    {
        if (Delay > 0f)
            await Wait.Seconds(Delay);
        var device = Container.Root?.TryResolve<IVibrationManager>();
        switch (HapticFeedbackType)
        {
            case HapticFeedbackType.Light: device?.VibrateLight(); break;
            case HapticFeedbackType.Soft: device?.VibrateSoft(); break;
            case HapticFeedbackType.Intermediate: device?.VibrateIntermediate(); break;
            case HapticFeedbackType.Hard: device?.VibrateHard(); break;
            case HapticFeedbackType.Rigid: device?.VibrateRigid(); break;
        }
    }
}
