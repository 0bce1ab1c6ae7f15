using MessagePack;
using MessagePack.Formatters;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules.Snapshots;

/// <summary>Writes an entity as a run of values: its creation index, its components with their names, and the numbers of the components.</summary>
/// <remarks>The header in front of the components counts them, not the values that follow. So only this class can walk over an entity.</remarks>
public sealed class MergeGameEntityFormatter : IMessagePackFormatter<MergeGameEntity?>
{
    public void Serialize(ref MessagePackWriter writer, MergeGameEntity? value, MessagePackSerializerOptions options)
    {
        if (value == null)
        {
            writer.WriteNil();
            return;
        }

        writer.Write(value.CreationIndex);
        writer.WriteArrayHeader(value.ComponentsCount);
        foreach (var index in value.GetComponentIndices())
            MergeGameComponentSerializer.Serialize(ref writer, index, value.GetComponent(index)!, options);
        foreach (var index in value.GetComponentIndices())
            writer.Write(index);
    }

    public MergeGameEntity? Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        if (reader.TryReadNil())
            return null;

        var entity = new MergeGameEntity(reader.ReadInt32());
        var count = reader.ReadArrayHeader();
        for (var component = 0; component < count; component++)
        {
            var (index, value) = MergeGameComponentSerializer.Deserialize(ref reader, options);
            entity.AddComponent(index, value);
        }

        // The names have said it already.
        for (var component = 0; component < count; component++)
            reader.Skip();
        return entity;
    }
}
