/*
 * Translates single components to and from MessagePack for saved boards. Serialize writes the
 * stored name of the type and then its bare values; Deserialize looks the name up and lets Read
 * take the same values back. No count or length is written with them, so both sides must agree on
 * number, order and type. A component that holds values needs a case in both switches. One without
 * a case is written as its name alone and created empty through its type.
 */
using MessagePack;
using Oravine.Game.Events.Merge.Model;
using Lookup = Oravine.Game.Events.Merge.Model.MergeGameComponentsLookup;

namespace Oravine.Game.Events.Merge.Rules.Snapshots;

/// <summary>Writes a component as its name and its values; a flag has none.</summary>
internal static class MergeGameComponentSerializer
{
    // Stored with every component of every saved board, so it never changes.
    private const string StoredNamespace = "Velmora.Oravine.MergeGameEngine.Runtime.";

    /// <summary>
    /// Stands in the order of componentTypes, so a component's index finds its name here. Since the
    /// name is stored and not the index, the types may change places, but a renamed type no longer
    /// matches older boards.
    /// </summary>
    private static readonly string[] Names = [.. Lookup.componentTypes.Select(type => StoredNamespace + type.Name)];

    /// <summary>
    /// The reverse of Names. Two component types with the same short name would give the same key
    /// and fail here, before anything is read or written.
    /// </summary>
    private static readonly Dictionary<string, int> Indices = Names.Index().ToDictionary(name => name.Item, name => name.Index);

    /// <summary>
    /// The index chooses the name and the component chooses the values, so the two must belong
    /// together. The writer is passed by reference because it is a struct that keeps its own place
    /// in the output; a copy would lose what it wrote.
    /// </summary>
    public static void Serialize(ref MessagePackWriter writer, int index, IMergeGameComponent component, MessagePackSerializerOptions options)
    {
        writer.Write(Names[index]);
        // A position at row 2 and column 3 becomes its name, then 2, then 3. A component that
        // matches no case adds nothing after its name.
        switch (component)
        {
            case AnalyticsComponent analytics:
                writer.Write(analytics.SourceEntityId);
                break;
            case AssetComponent asset:
                writer.Write(asset.AssetKey);
                break;
            case ClickedComponent clicked:
                // Enums are stored as their numbers, here and below, so the numbers of existing
                // members must stay as they are.
                writer.Write((int)clicked.Source);
                break;
            case DragEndedComponent dragEnded:
                // A missing position is written as the default one, because the reader expects two
                // numbers here in any case.
                Write(ref writer, dragEnded.Position ?? default);
                break;
            case DragStartedComponent dragStarted:
                Write(ref writer, dragStarted.Position);
                break;
            case IdComponent id:
                writer.Write(id.Id);
                break;
            case InteractionConstraintComponent constraint:
                writer.Write(constraint.DisabledDragging);
                break;
            case ItemIdComponent itemId:
                writer.Write(itemId.Id);
                break;
            case LocalizationComponent localization:
                writer.Write(localization.Key);
                break;
            case LockComponent @lock:
                writer.Write((int)@lock.Type);
                break;
            case MergeComponent merge:
                // Both values are written even when there is no specific item: a null text becomes
                // a nil, which the reader takes back as null.
                writer.Write((int)merge.MergeType);
                writer.Write(merge.SpecificMergeItemId);
                break;
            case MergeProcessingComponent processing:
                Write(ref writer, processing.Position);
                writer.Write(processing.EntityId);
                break;
            case NameComponent name:
                writer.Write(name.Name);
                break;
            case PositionComponent position:
                Write(ref writer, position.Position);
                break;
            case ProduceComponent produce:
                // The list goes through the serializer with the caller's options, so its elements
                // are written by the formatters found there. Unlike the plain values, it carries
                // its own length.
                MessagePackSerializer.Serialize(ref writer, produce.Items, options);
                break;
            case ProducerTierComponent tier:
                writer.Write(tier.ItemsPerTap);
                writer.Write(tier.TierIndex);
                break;
            case SpawnComponent spawn:
                MessagePackSerializer.Serialize(ref writer, spawn.Items, options);
                writer.Write((int)spawn.Type);
                break;
            case AreaComponent area:
                writer.Write(area.Index);
                break;
        }
    }

    public static (int Index, IMergeGameComponent Component) Deserialize(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        var name = reader.ReadString();
        // An unknown component can't be skipped, since nothing tells how many values follow its
        // name. Reading on would take those values for the next component, so it fails instead.
        if (name == null || !Indices.TryGetValue(name, out var index))
            throw new MessagePackSerializationException($"No serializer found for type {name}");
        return (index, Read(ref reader, index, options));
    }

    // The members of an initialiser are read in the order in which they stand.
    private static IMergeGameComponent Read(ref MessagePackReader reader, int index, MessagePackSerializerOptions options) => index switch
    {
        Lookup.Analytics => new AnalyticsComponent { SourceEntityId = reader.ReadInt32() },
        Lookup.Asset => new AssetComponent { AssetKey = reader.ReadString() },
        Lookup.Clicked => new ClickedComponent { Source = (ClickSource)reader.ReadInt32() },
        Lookup.DragEnded => new DragEndedComponent { Position = ReadPosition(ref reader) },
        Lookup.DragStarted => new DragStartedComponent { Position = ReadPosition(ref reader) },
        Lookup.Id => new IdComponent { Id = reader.ReadInt32() },
        Lookup.InteractionConstraint => new InteractionConstraintComponent { DisabledDragging = reader.ReadBoolean() },
        Lookup.ItemId => new ItemIdComponent { Id = reader.ReadString() },
        Lookup.Localization => new LocalizationComponent { Key = reader.ReadString() },
        Lookup.Lock => new LockComponent { Type = (CellType)reader.ReadInt32() },
        Lookup.Merge => new MergeComponent { MergeType = (MergeType)reader.ReadInt32(), SpecificMergeItemId = reader.ReadString() },
        Lookup.MergeProcessing => new MergeProcessingComponent { Position = ReadPosition(ref reader), EntityId = reader.ReadInt32() },
        Lookup.Name => new NameComponent { Name = reader.ReadString() },
        Lookup.Position => new PositionComponent { Position = ReadPosition(ref reader) },
        Lookup.Produce => new ProduceComponent { Items = ReadOutputs(ref reader, options) },
        Lookup.ProducerTier => new ProducerTierComponent { ItemsPerTap = reader.ReadInt32(), TierIndex = reader.ReadInt32() },
        Lookup.Spawn => new SpawnComponent { Items = ReadItems<SpawnItemData>(ref reader, options), Type = (SpawnerType)reader.ReadInt32() },
        Lookup.Area => new AreaComponent { Index = reader.ReadInt32() },
        _ => (IMergeGameComponent)Activator.CreateInstance(Lookup.componentTypes[index])!,
    };

    /// <summary>
    /// Row before column, as ReadPosition expects. Arguments are evaluated from left to right, so
    /// the order there is just as fixed.
    /// </summary>
    private static void Write(ref MessagePackWriter writer, BoardElementPosition position)
    {
        writer.Write(position.Row);
        writer.Write(position.Column);
    }

    private static BoardElementPosition ReadPosition(ref MessagePackReader reader) => new(reader.ReadInt32(), reader.ReadInt32());

    /// <summary>
    /// A cycle count of 0 becomes 1 and others stay as they are: 0, 3 is read as 1, 3. The rules
    /// therefore do not get a 0 from a saved board.
    /// </summary>
    private static List<ProduceItemData> ReadOutputs(ref MessagePackReader reader, MessagePackSerializerOptions options)
    {
        var outputs = ReadItems<ProduceItemData>(ref reader, options);
        foreach (var output in outputs)
            output.NumItemsInCycle = output.NumItemsInCycle == 0 ? 1 : output.NumItemsInCycle;
        return outputs;
    }

    /// <summary>
    /// A stored nil gives an empty list, and empty places within a list are dropped, so the result
    /// has no nulls but may be shorter than what was stored.
    /// </summary>
    private static List<T> ReadItems<T>(ref MessagePackReader reader, MessagePackSerializerOptions options) where T : class =>
        [.. (MessagePackSerializer.Deserialize<List<T?>?>(ref reader, options) ?? []).OfType<T>()];
}
