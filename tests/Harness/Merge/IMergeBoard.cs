using Oravine.Game.Events.Merge.Rules;

namespace Oravine.Harness.Merge;

/// <summary>A board with the game around it, for those who play it without a view.</summary>
public interface IMergeBoard
{
    string Id { get; }

    IMergeGameEngineController Controller { get; }

    /// <summary>Null on a board without one.</summary>
    IMergeGameQueueController? Queue { get; }

    int CurrencyAmount { get; }

    int SelectedMultiplier { get; }

    /// <summary>What charges the secondary producer.</summary>
    string? FeedItemId { get; }

    /// <summary>The secondary producer holds a charge.</summary>
    bool IsActive { get; }

    void TapProducer();

    void TapSecondaryProducer();

    void ReleaseFromQueue();
}
