using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Commands;

namespace Oravine.Game.Events.Merge.View;

/// <summary>What all animations of one board need.</summary>
public sealed record MergeGameAnimationScene(
    ILogger Logger, MergeGameBoardViewController BoardViewController, MergeGameVisualsConfig VisualsConfig, ViewAssetKeys AssetKeys,
    IMultiplierProvider MultiplierProvider, IMergeGameEngineCurrencyController CurrencyController, Action OnOutOfEnergy, SceneObject? MainProducerTransform)
{
    public ICommandsRegistry CommandsRegistry { get; } = new CommandsRegistry();

    /// <summary>Cancelled when the screen goes.</summary>
    public required CancellationToken CancellationToken { get; init; }

    /// <summary>Cancelled when the board is no longer presented; all that belongs to its scrolling ends with it.</summary>
    public required CancellationToken BoardPresentationToken { get; init; }

    /// <summary>Where items fly into the queue, and out of it.</summary>
    public SceneObject? QueueViewButtonTransform { get; set; }

    public SceneObject? SecondaryProducerButtonTransform { get; set; }

    /// <summary>Where the items fly that feed the secondary producer; its button when there is none.</summary>
    public SceneObject? SecondaryProducerFeedTarget { get; set; }
}
