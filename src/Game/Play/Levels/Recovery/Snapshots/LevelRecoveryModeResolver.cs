using MessagePack;
using MessagePack.Formatters;

namespace Oravine.Game.Play.Levels.Recovery.Snapshots;

/// <summary>Is asked first how a record of the snapshot is stored. None has a form of its own so far.</summary>
internal sealed class LevelRecoveryModeResolver : IFormatterResolver
{
    public IMessagePackFormatter<T>? GetFormatter<T>() => null;
}
