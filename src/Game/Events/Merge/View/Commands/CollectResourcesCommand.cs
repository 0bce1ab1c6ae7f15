using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets a collected item burst into its rewards.</summary>
public sealed class CollectResourcesCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity resourceEntity, MergeGameBoardViewController boardViewController)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    private BoardElement? _boardElement;
    private bool _isCompleted;

    private bool IsOver => _isCompleted || CancellationToken.IsCancellationRequested;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        var position = resourceEntity.position.Position;
        CommandsRegistry.ForceCompleteCommands(position);
        CommandsRegistry.ForceCompleteCommands(resourceEntity.id.Id);
        CommandsRegistry.RegisterCommand(position, this);
        if (!boardViewController.TryUnregisterBoardElement(resourceEntity, out _boardElement))
            return;
        // Leaving the board has made its view forget the rewards.
        boardViewController.ShowWorth(resourceEntity, _boardElement.ItemView);
        if (!IsOver && _boardElement.ItemView.TryGetComponentView<DestroyComponentView>(out var destroy))
            await destroy.PlayDestroyScenario();
        boardViewController.SfxComponent?.PlayResourceCollectionSfxScenario().Forget();
        if (!IsOver && _boardElement.ItemView.TryGetComponentView<ResourceComponentView>(out var resource))
            await resource.Collect();
        ForceComplete();
    }

    public void ForceComplete()
    {
        if (_isCompleted)
            return;
        _isCompleted = true;
        if (_boardElement != null)
            boardViewController.ReleaseBoardElement(_boardElement);
    }
}
