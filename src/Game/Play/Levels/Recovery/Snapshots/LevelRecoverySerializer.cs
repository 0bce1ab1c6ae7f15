using MessagePack;
using MessagePack.Resolvers;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>Turns a snapshot into the bytes of its file and back. Garbled bytes throw.</summary>
public interface ILevelRecoverySerializer
{
    byte[] Serialize(LevelRecoverySnapshot snapshot);

    LevelRecoverySnapshot? Deserialize(byte[] bytes);
}

public sealed class LevelRecoverySerializer : ILevelRecoverySerializer
{
    private static readonly MessagePackSerializerOptions Options =
        MessagePackSerializerOptions.Standard.WithResolver(CompositeResolver.Create(new LevelRecoveryModeResolver(), StandardResolver.Instance));

    public byte[] Serialize(LevelRecoverySnapshot snapshot) => MessagePackSerializer.Serialize(snapshot, Options);

    public LevelRecoverySnapshot? Deserialize(byte[] bytes) => MessagePackSerializer.Deserialize<LevelRecoverySnapshot?>(bytes, Options);
}
