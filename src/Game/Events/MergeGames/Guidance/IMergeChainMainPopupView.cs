using Oravine.Game.Events.Merge.View;

namespace Oravine.Game.Events.MergeGames.Guidance;

/// <summary>What a merge game needs of its pop-up: how things move in it, and whether the player can be guided there.</summary>
public interface IMergeChainMainPopupView
{
    /// <summary>Asks for a look at the three members below.</summary>
    event Action? GuidanceReadinessChanged;

    MergeGameVisualsConfig VisualsConfig { get; }

    /// <summary>The board is calm, and nothing lies above it.</summary>
    bool IsPresentationReady { get; }

    bool ShouldShowTutorial { get; }

    /// <summary>Cancelled when the pop-up is gone.</summary>
    CancellationToken DestroyToken { get; }

    /// <summary>Null takes back what is shown.</summary>
    void ShowHint(MergeChainHint? hint);
}

/// <summary>A move that the board offers, by the ids of the entities to point at.</summary>
public sealed record MergeChainHint(MergeChainHintKind Kind, int? FirstEntityId = null, int? SecondEntityId = null);

/// <summary>The most useful first.</summary>
public enum MergeChainHintKind { ProducerUpgrade = 0, SecondaryProducerActivator = 1, SecondaryProducer = 2, Merge = 3, MainProducer = 4 }
