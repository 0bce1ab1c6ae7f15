/*
 * Looks up each configuration by name in one static table of parsers and lets the one found build
 * a component from its properties. Parse handles a single configuration and ParseAll a whole
 * element; the creators then add the list to an entity or search it by component type. A name that
 * isn't in the table gives null and is passed over without an error. No parser touches the world
 * or keeps state, so an element can be parsed more than once.
 */
using Newtonsoft.Json.Linq;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Model.Creation;

/// <summary>Turns the configurations of board elements into components.</summary>
public sealed class ComponentParsersFactory
{
    /// <summary>
    /// A missing property falls back to the default given here: a group configuration without
    /// group_id gets -1, which counts as no group. Two names may make the same component, as both
    /// lock configurations do. The collectable and holder lock parsers make nothing unless their
    /// method is the one they know. Damage is strict: a number such as "99" can pass Enum.TryParse,
    /// but Enum.IsDefined turns it down, and ParseDamage throws.
    /// </summary>
    private static readonly Dictionary<string, Func<ComponentData, IComponent?>> Parsers = new()
    {
        [ConfigurationNames.Color] = data => new ColorComponent { ColorIndex = data.GetProperty("color_index", 0) },
        [ConfigurationNames.Health] = data => new HealthComponent { Health = data.GetProperty("health", 1) },
        [ConfigurationNames.Hidden] = _ => new HiddenPixelComponent(),
        [ConfigurationNames.BlockerGroup] = data => new GroupComponent
        {
            GroupId = data.GetProperty("group_id", -1),
            SequenceIndex = data.GetProperty("sequence_index", 0),
        },
        [ConfigurationNames.Width] = data => new WidthComponent { Width = data.GetProperty("width", 2) },
        [ConfigurationNames.LockedArea] = _ => new LockedComponent(),
        [ConfigurationNames.Locked] = _ => new LockedComponent(),
        [ConfigurationNames.Pair] = data => new PairComponent { Side = data.GetProperty("side", "left") },
        [ConfigurationNames.Damage] = ParseDamage,
        [ConfigurationNames.BlockerView] = data => new ViewComponent { ViewTypeId = data.GetProperty("view_type", "chain") },
        [ConfigurationNames.Toggled] = data => new ToggledComponent
        {
            State = data.GetProperty("is_locked", false),
            Condition = data.GetProperty("condition", ToggledCondition.QueueSelection),
            Method = data.GetProperty("method", ToggledMethod.Locked),
        },
        [ConfigurationNames.ExtraLayerView] = data => new ExtraLayerViewComponent
        {
            ViewTypeId = data.GetProperty<string?>("view_type", null),
        },
        [ConfigurationNames.Shoot] = ParseShooter,
        [ConfigurationNames.Unlock] = data => new UnlockComponent { TargetGroupId = data.GetProperty("target_group_id", -1) },
        [ConfigurationNames.ColorPhases] = ParseColorPhases,
        [ConfigurationNames.Collectable] = data => data.GetProperty("collection_method", "") == "clear_line_to_edge"
            ? new CollectableComponent { Method = CollectionMethod.ClearLineToEdge }
            : null,
        [ConfigurationNames.HolderLock] = data => data.GetProperty("unlock_method", "") == "collectable"
            ? new HolderLockComponent { UnlockMethod = HolderUnlockMethod.Collectable, UnlockGroupId = data.GetProperty("unlock_group_id", -1) }
            : null,
    };

    /// <summary>A new component, or null when the configuration makes none.</summary>
    public IComponent? Parse(ComponentData configuration) => Parsers.GetValueOrDefault(configuration.Name)?.Invoke(configuration);

    /// <summary>The components of an element, in the order of its configurations.</summary>
    public List<IComponent> ParseAll(EntityLayoutData element)
    {
        var components = new List<IComponent>(element.Components.Count);
        // Configurations that make no component are dropped, so the list can be shorter than the
        // element's. Duplicates stay in order: colours 3 and 5 give two colour components, and
        // once both are added to an entity the 5 remains. An unknown damage type throws out of
        // this loop, and the whole element fails.
        foreach (var configuration in element.Components)
            if (Parse(configuration) is { } component)
                components.Add(component);
        return components;
    }

    /// <summary>Null when there is no such type.</summary>
    internal static DamageType? ReadDamageType(ComponentData data)
        => Enum.TryParse<DamageType>(data.GetProperty("damage_type", nameof(DamageType.None)), out var type) && Enum.IsDefined(type) ? type : null;

    // Unlike the other settings, a damage type that does not exist is an error: the cell could never be cleared.
    private static DamageComponent ParseDamage(ComponentData data) => new()
    {
        Type = ReadDamageType(data) ?? throw new InvalidDataException($"There is no damage_type '{data.GetProperty("damage_type", "")}'"),
    };

    /// <summary>
    /// Without an amount the shooter starts with 0. For a nesting jelly this component is replaced,
    /// since its creator appends another one with the hits of the first phase.
    /// </summary>
    private static ShooterComponent ParseShooter(ComponentData data)
    {
        var shooter = new ShooterComponent();
        shooter.Amount.Value = data.GetProperty("amount", 0);
        return shooter;
    }

    /// <summary>
    /// A component is made even when phases is missing or not an array. Such a cell counts as
    /// having phases of its own, so BoardCellCreator doesn't look for them in its group.
    /// </summary>
    private static ColorPhasesComponent ParseColorPhases(ComponentData data)
        => data.Properties.GetValueOrDefault("phases") is JArray phases
            ? new ColorPhasesComponent { Phases = phases.ToObject<List<ColorPhase>>()! }
            : new ColorPhasesComponent();
}
