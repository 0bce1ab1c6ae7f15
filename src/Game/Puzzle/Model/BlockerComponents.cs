using Newtonsoft.Json;

namespace Oravine.Game.Puzzle.Model;

/// <summary>The colours that a nesting jelly or a colour-changing blocker goes through.</summary>
public sealed class ColorPhasesComponent : IComponent
{
    public List<ColorPhase> Phases { get; set; } = [];
    public int CurrentPhaseIndex { get; set; }

    public bool HasLaterPhase => Phases.Skip(CurrentPhaseIndex + 1).Any(phase => phase.HitsCount > 0);
}

/// <summary>One colour and the hits that it lasts.</summary>
public sealed class ColorPhase
{
    [JsonProperty("color_index")]
    public int ColorIndex { get; set; }

    [JsonProperty("hits")]
    public int HitsCount { get; set; }
}

/// <summary>The cupcakes on a tray, in the order in which they are shown.</summary>
public sealed class CupcakeTrayComponent : IComponent
{
    public List<CupcakeUnit> Units { get; set; } = [];
}

public sealed class CupcakeUnit
{
    public int ColorIndex { get; set; }
    public bool IsRemoved { get; set; }
}

/// <summary>Something to collect from the board, and the rule for when it comes free.</summary>
public sealed class CollectableComponent : IComponent
{
    public CollectionMethod Method { get; set; }
}

public enum CollectionMethod
{
    ClearLineToEdge = 0,
}

/// <summary>A cell that waits until the overlay over it is gone.</summary>
public sealed class WaitsForOverlayRemovalComponent : IComponent;

/// <summary>A cell whose overlay is gone from the rules and which is still to be revealed.</summary>
public sealed class OverlayRevealPendingComponent : IComponent
{
    public int OverlayGroupId { get; set; }
}
