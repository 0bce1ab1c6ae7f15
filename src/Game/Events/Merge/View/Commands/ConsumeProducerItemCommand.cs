using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common.Flights;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Flights;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets a collected item fly into the producer that takes it.</summary>
public sealed class ConsumeProducerItemCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameEntity entity, MergeGameBoardViewController boardController, MergeGameVisualsConfig visualsConfig, string assetKey,
    SceneObject? target, GenericAtoBConfig flightConfig) : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken)
{
    private MergeGameBoardElementAToB? _aToB;
    private MergeGameItemView? _itemView;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested || !target.Exists())
            return;
        if (!TryGetItemAssetKey(out var itemAssetKey))
        {
            Warn("consumed entity is missing required data.");
            return;
        }

        if (!TryReleaseSource(out var startPosition, out var startScale))
            return;
        _aToB = boardController.Pool.Get<MergeGameBoardElementAToB>(assetKey);
        if (_aToB is not { } flight)
        {
            Warn($"pool could not provide flight view '{assetKey}'.");
            return;
        }

        try
        {
            flight.PlaceAt(boardController.BoardParent, startPosition);
            // The copy begins as large as the item was on its cell.
            flight.Owner.WorldScale = startScale;
            _itemView = boardController.Pool.Get<MergeGameItemView>(itemAssetKey);
            if (_itemView == null)
            {
                Warn($"pool could not provide item view '{itemAssetKey}'.");
                return;
            }

            flight.Initialize(_itemView, visualsConfig.SortingOrderVisualsConfig, CancellationToken, sortingLayerOverride: null);
            boardController.SfxComponent?.PlayResourceCollectionSfxScenario().Forget();
            await flight.CollectItem(
                startPosition, flight.Owner.Scale, target, followTarget: true, Vector3.Zero, flightConfig,
                () => PooledFlightCleanup.ReleaseWrapper(boardController.Pool, ref _aToB));
        }
        finally
        {
            PooledFlightCleanup.Cleanup(boardController.Pool, ref _itemView, ref _aToB);
        }
    }

    private bool TryGetItemAssetKey([NotNullWhen(true)] out string? key)
    {
        key = entity is { hasPosition: true, hasId: true, hasAsset: true } ? entity.asset.AssetKey : null;
        return !string.IsNullOrEmpty(key);
    }

    private bool TryReleaseSource(out Vector3 startPosition, out Vector3 startScale)
    {
        CommandsRegistry.ForceCompleteCommands(entity.position.Position);
        CommandsRegistry.ForceCompleteCommands(entity.id.Id);
        if (!boardController.TryUnregisterBoardElement(entity, out var source))
        {
            (startPosition, startScale) = (default, default);
            return false;
        }

        (startPosition, startScale) = (source.ItemView.RectTransform.WorldPosition, source.ItemView.RectTransform.WorldScale);
        boardController.ReleaseBoardElement(source);
        return true;
    }

    private void Warn(string reason) => Logger.Warning($"Producer consumption flight skipped: {reason}", MergeGameEngineConst.Tag);
}
