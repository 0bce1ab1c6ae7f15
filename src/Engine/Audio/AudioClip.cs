using Oravine.Engine.Storage;

namespace Oravine.Engine.Audio;

/// <summary>A recorded sound, kept as it lies on disk (ogg or wav).</summary>
public sealed class AudioClip(string name, byte[] data)
{
    private static readonly Dictionary<string, AudioClip> Known = [];
    private static readonly string[] Kinds = [".ogg", ".wav"];

    public string Name => name;

    public byte[] Data => data;

    public bool IsOgg { get; } = data.AsSpan().StartsWith("OggS"u8);

    /// <summary>Seconds.</summary>
    public float Length { get; } = AudioLength.Read(data);

    /// <summary>A sound by its name in the folder of sounds, such as "effects/merge"; one that is missing or broken is silence.</summary>
    public static AudioClip Get(string name)
    {
        if (Known.TryGetValue(name, out var known))
            return known;

        var file = Kinds.Select(kind => ContentFolder.File($"sounds/{name}{kind}")).FirstOrDefault(File.Exists);
        var clip = new AudioClip(name, file == null ? [] : File.ReadAllBytes(file));
        if (clip.Length <= 0f)
            Log.Error($"The sound '{name}' is missing or broken", "Sounds");
        return Known[name] = clip;
    }

    public override string ToString() => name;
}
