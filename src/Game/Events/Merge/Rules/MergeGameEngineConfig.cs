using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.Rules;

/// <summary>The options of a running board. A game may change them at any time.</summary>
public interface IMergeGameEngineConfig
{
    bool IsHintEnabled { get; set; }

    /// <summary>With no pair to merge, a hint may point at a producer.</summary>
    bool IsProducerHintEnabled { get; set; }

    /// <summary>A producer is hinted when one of its outputs passes.</summary>
    Func<string, bool>? ProducerHintItemFilter { get; set; }

    Func<MergeGameEntity, bool>? MergeHintItemFilter { get; set; }

    bool IsSelectDisabled { get; set; }

    /// <summary>Where produced items go. Counts only until the board begins.</summary>
    PositionProviderStrategyType ProduceStrategy { get; set; }

    /// <summary>Producers draw from the rest of their cycle; otherwise they always make their first output.</summary>
    bool RandomizeProducerOutputs { get; set; }

    /// <summary>The first tap only selects a producer. Needed with producers on the grid, which a mere move would set off.</summary>
    bool SelectProducerBeforeProducing { get; set; }
}

/// <inheritdoc cref="IMergeGameEngineConfig"/>
public sealed class MergeGameEngineConfig : IMergeGameEngineConfig
{
    public bool IsHintEnabled { get; set; } = true;

    public bool IsProducerHintEnabled { get; set; }

    public Func<string, bool>? ProducerHintItemFilter { get; set; }

    public Func<MergeGameEntity, bool>? MergeHintItemFilter { get; set; }

    public bool IsSelectDisabled { get; set; }

    public PositionProviderStrategyType ProduceStrategy { get; set; } = PositionProviderStrategyType.Radial;

    public bool RandomizeProducerOutputs { get; set; }

    public bool SelectProducerBeforeProducing { get; set; }
}
