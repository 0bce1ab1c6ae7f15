/*
 * Describes a condition on components as three bit masks and tests them against the bits of an
 * entity. Callers start with AllOf, AnyOf or a ready matcher for one component and may add NoneOf;
 * MergeGameGroup then asks Matches which entities belong to it. The record compares its masks by
 * value, so the order in which components are listed makes no difference. Component numbers must
 * lie between 0 and 63, because shifting a ulong uses only the low six bits of the count: 64 would
 * land on bit 0.
 */
using Lookup = Oravine.Game.Events.Merge.Model.MergeGameComponentsLookup;

namespace Oravine.Game.Events.Merge.Model;

/// <summary>Tells entities by the components that they have and lack: <c>AllOf(Item, Position).NoneOf(Destroyed)</c>.</summary>
/// <remarks>Each kind of component is a bit. Equal conditions are equal values, and share one group.</remarks>
public readonly record struct MergeGameMatcher
{
    private ulong All { get; init; }

    /// <summary>
    /// Zero means that no choice was asked for, not that nothing fits.
    /// </summary>
    private ulong Any { get; init; }

    private ulong None { get; init; }

    /// <summary>
    /// These one-bit matchers work alone as a condition, or as arguments that hand their bit to
    /// AllOf, AnyOf and NoneOf.
    /// </summary>
    public static MergeGameMatcher Analytics => AllOf(Lookup.Analytics);
    public static MergeGameMatcher Asset => AllOf(Lookup.Asset);
    public static MergeGameMatcher Cell => AllOf(Lookup.Cell);
    public static MergeGameMatcher Clicked => AllOf(Lookup.Clicked);
    public static MergeGameMatcher Collectable => AllOf(Lookup.Collectable);
    public static MergeGameMatcher Collected => AllOf(Lookup.Collected);
    public static MergeGameMatcher Destroyed => AllOf(Lookup.Destroyed);
    public static MergeGameMatcher DoubleClicked => AllOf(Lookup.DoubleClicked);
    public static MergeGameMatcher DragEnded => AllOf(Lookup.DragEnded);
    public static MergeGameMatcher DragInProgress => AllOf(Lookup.DragInProgress);
    public static MergeGameMatcher DragStarted => AllOf(Lookup.DragStarted);
    public static MergeGameMatcher HintEnabled => AllOf(Lookup.HintEnabled);
    public static MergeGameMatcher Id => AllOf(Lookup.Id);
    public static MergeGameMatcher InteractionConstraint => AllOf(Lookup.InteractionConstraint);
    public static MergeGameMatcher Item => AllOf(Lookup.Item);
    public static MergeGameMatcher ItemId => AllOf(Lookup.ItemId);
    public static MergeGameMatcher Localization => AllOf(Lookup.Localization);
    public static MergeGameMatcher Lock => AllOf(Lookup.Lock);
    public static MergeGameMatcher Merge => AllOf(Lookup.Merge);
    public static MergeGameMatcher MergeProcessing => AllOf(Lookup.MergeProcessing);
    public static MergeGameMatcher Name => AllOf(Lookup.Name);
    public static MergeGameMatcher OnBoard => AllOf(Lookup.OnBoard);
    public static MergeGameMatcher Position => AllOf(Lookup.Position);
    public static MergeGameMatcher Produce => AllOf(Lookup.Produce);
    public static MergeGameMatcher Removable => AllOf(Lookup.Removable);
    public static MergeGameMatcher Removed => AllOf(Lookup.Removed);
    public static MergeGameMatcher Resource => AllOf(Lookup.Resource);
    public static MergeGameMatcher Selected => AllOf(Lookup.Selected);
    public static MergeGameMatcher Spawn => AllOf(Lookup.Spawn);
    public static MergeGameMatcher CreatedByProducerInCurrentSimulation => AllOf(Lookup.CreatedByProducerInCurrentSimulation);
    public static MergeGameMatcher ProducerTier => AllOf(Lookup.ProducerTier);
    public static MergeGameMatcher UpgradeItem => AllOf(Lookup.UpgradeItem);
    public static MergeGameMatcher SecondaryProducerOrigin => AllOf(Lookup.SecondaryProducerOrigin);
    public static MergeGameMatcher Covered => AllOf(Lookup.Covered);
    public static MergeGameMatcher Area => AllOf(Lookup.Area);
    public static MergeGameMatcher Unavailable => AllOf(Lookup.Unavailable);
    public static MergeGameMatcher AnimationPending => AllOf(Lookup.AnimationPending);

    public static MergeGameMatcher AllOf(params ReadOnlySpan<int> indices) => new() { All = Bits(indices) };

    public static MergeGameMatcher AllOf(params ReadOnlySpan<MergeGameMatcher> matchers) => new() { All = Bits(matchers) };

    public static MergeGameMatcher AnyOf(params ReadOnlySpan<int> indices) => new() { Any = Bits(indices) };

    public static MergeGameMatcher AnyOf(params ReadOnlySpan<MergeGameMatcher> matchers) => new() { Any = Bits(matchers) };

    /// <summary>
    /// Keeps the other two masks but replaces this one, so name all excluded kinds in a single
    /// call.
    /// </summary>
    public MergeGameMatcher NoneOf(params ReadOnlySpan<MergeGameMatcher> matchers) => this with { None = Bits(matchers) };

    /// <summary>
    /// Lists names by component number, not in the order they were written, and leaves out empty
    /// masks.
    /// </summary>
    public override string ToString()
    {
        var parts = new[] { ("AllOf", All), ("AnyOf", Any), ("NoneOf", None) };
        return string.Join('.', parts.Where(part => part.Item2 != 0).Select(part => $"{part.Item1}({string.Join(", ", Names(part.Item2))})"));
    }

    /// <summary>
    /// With All = 0b0011 and None = 0b0100, components 0b1011 fit, 0b0001 lack a required bit and
    /// 0b0111 have an excluded one. The test for Any == 0 is needed because otherwise a matcher
    /// without AnyOf would reject every entity. A matcher with no bits at all fits everything.
    /// </summary>
    internal bool Matches(ulong components) => (components & All) == All && (components & None) == 0 && (Any == 0 || (components & Any) != 0);

    /// <summary>
    /// Matches can only change its answer when a component named in one of the masks comes or goes.
    /// </summary>
    internal bool DependsOn(int index) => ((All | Any | None) >> index & 1) != 0;

    private static ulong Bits(ReadOnlySpan<int> indices)
    {
        var bits = 0ul;
        foreach (var index in indices)
            bits |= 1ul << index;
        return bits;
    }

    /// <summary>
    /// Flattens the matchers to the components they name: AllOf(AnyOf(a, b)) therefore requires
    /// both a and b. Their None bits are not carried over, so NoneOf has to be the last step of a
    /// chain.
    /// </summary>
    private static ulong Bits(ReadOnlySpan<MergeGameMatcher> matchers)
    {
        var bits = 0ul;
        foreach (var matcher in matchers)
            bits |= matcher.All | matcher.Any;
        return bits;
    }

    private static IEnumerable<string> Names(ulong bits) => Lookup.componentNames.Where((_, index) => (bits >> index & 1) != 0);
}
