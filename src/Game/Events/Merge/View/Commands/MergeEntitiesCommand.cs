/*
 * Plays a merge: both source items are destroyed on screen, their views are released and the
 * result's view is created. Execute first ends older commands on the two entities and their cells,
 * registers itself, and awaits both destroy animations before Complete exchanges the views.
 * ForceComplete makes the exchange and the announcement at once. _completed limits the exchange to
 * one time and _isAnnounced does so for the created signal; if the board is cancelled during
 * Execute before the announcement, CountSilently sends the save signal instead.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;
using Oravine.Game.Events.Merge.Rules;
using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Lets two items become one, and opens the locks beside them.</summary>
public sealed class MergeEntitiesCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    MergeGameBoardViewController boardViewController, MergeData mergeData)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    // The result may be dragged on before its view stands.
    private readonly BoardElementPosition _resultPosition = mergeData.Result.position.Position;
    /// <summary>
    /// Both stay null until Execute has looked them up, and Complete exchanges nothing while either
    /// is null.
    /// </summary>
    private BoardElement? _firstBoardElement;
    private BoardElement? _secondBoardElement;
    private bool _completed;
    /// <summary>
    /// Separate from _completed, because Execute creates the result before its intro plays and
    /// announces it only afterwards.
    /// </summary>
    private bool _isAnnounced;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested)
            return;

        // Whoever closes the page at once has made the item all the same.
        using var closing = CancellationToken.Register(CountSilently);
        var (first, second, result, unlockedEntities) = mergeData;
        var (firstPosition, secondPosition) = (first.position.Position, second.position.Position);
        CommandsRegistry.ForceCompleteCommands(first.id.Id);
        CommandsRegistry.ForceCompleteCommands(second.id.Id);
        CommandsRegistry.ForceCompleteCommands(firstPosition);
        CommandsRegistry.ForceCompleteCommands(secondPosition);
        // Registration must follow the four calls above. The other way round, they would complete
        // this very merge before its views are found.
        CommandsRegistry.RegisterCommand(result.id.Id, this);
        CommandsRegistry.RegisterCommand(firstPosition, this);
        CommandsRegistry.RegisterCommand(secondPosition, this);
        if (!boardViewController.TryGetBoardElement(firstPosition, out _firstBoardElement) ||
            !boardViewController.TryGetBoardElement(secondPosition, out _secondBoardElement))
        {
            // When the first lookup fails the second is not tried, so a null first view is enough
            // to tell which cell is missing.
            var missing = _firstBoardElement == null ? firstPosition : secondPosition;
            Logger.Error($"Merge Chain event failed play merge animations because failed get board element for position: {missing}", MergeGameEngineConst.Tag);
            return;
        }

        // The views leave the board's register before they animate, but are released only in
        // Complete, which reaches them through the two fields.
        boardViewController.TryUnregisterBoardElement(first, out _);
        boardViewController.TryUnregisterBoardElement(second, out _);
        foreach (var unlocked in unlockedEntities)
            ShowUnlocked(unlocked);
        await Task.WhenAll(Destroy(_firstBoardElement), Destroy(_secondBoardElement));
        // A forced end during the destroy animations has already created and announced the result,
        // so the intro is left out.
        if (_completed || CancellationToken.IsCancellationRequested)
            return;

        Complete();
        if (!boardViewController.TryGetBoardElement(_resultPosition, out var element))
        {
            Logger.Error("Failed to create board element view after merge.", MergeGameEngineConst.Tag);
            return;
        }

        boardViewController.SfxComponent?.PlayMergeSfxScenario().Forget();
        if (element.ItemView.TryGetComponentView<MergeComponentView>(out var merge))
            await merge.PlayIntroWithScaleScenario();
        if (CancellationToken.IsCancellationRequested)
            return;
        // During the intro the player may drag the result on or merge it again. Its present
        // position is asked for instead of _resultPosition, so a moved item still counts as long
        // as the same view shows it.
        if (!result.isDestroyed && boardViewController.TryGetBoardElement(result.position.Position, out var now) && now == element)
            Announce();
        boardViewController.SelectArrived(element, _resultPosition);
    }

    public void ForceComplete()
    {
        // If Execute found no views this creates nothing, yet the result is still announced.
        Complete();
        // Whoever waits for such an item must hear of it, however fast the player is.
        Announce();
    }

    private static Task Destroy(BoardElement element) =>
        element.ItemView.TryGetComponentView<DestroyComponentView>(out var destroy) ? destroy.PlayDestroyScenario() : Task.CompletedTask;

    private void Complete()
    {
        if (_completed)
            return;
        // Set before the checks below, so the exchange is tried once only, even when the board is
        // cancelled or a view is missing.
        _completed = true;
        if (CancellationToken.IsCancellationRequested || _firstBoardElement == null || _secondBoardElement == null)
            return;
        boardViewController.ReleaseBoardElement(_firstBoardElement);
        boardViewController.ReleaseBoardElement(_secondBoardElement);
        boardViewController.CreateBoardElement(mergeData.Result, _resultPosition);
    }

    private void Announce()
    {
        if (_isAnnounced || CancellationToken.IsCancellationRequested)
            return;
        _isAnnounced = true;
        SignalBus.Get<MergeGameElementCreatedSignal>().Invoke(boardViewController.EngineId, mergeData.Result);
    }

    /// <summary>
    /// Runs as a callback of the cancellation token. The registration is disposed when Execute
    /// ends, so a later cancellation no longer sends the signal from here.
    /// </summary>
    private void CountSilently()
    {
        if (!_isAnnounced)
            SignalBus.Get<MergeGameSaveOrdersSignal>().Invoke(boardViewController.EngineId, mergeData.Result);
    }

    /// <summary>
    /// An unlocked cell plays its unlock animation and takes over the drag constraint, if it has
    /// one. A resource at the highest level of its chain glitters. Neither animation is awaited, so
    /// the merge does not wait for them.
    /// </summary>
    private void ShowUnlocked(MergeGameEntity unlocked)
    {
        var position = unlocked.position.Position;
        if (unlocked.isCell && boardViewController.TryGetCellElement(position, out var cellView))
        {
            if (cellView.TryGetComponentView<UnlockComponentView>(out var unlock))
                unlock.Unlock(unlocked.@lock.Type).Forget();
            if (unlocked.hasInteractionConstraint && cellView.TryGetComponentView<InputComponentView>(out var input))
                input.DisableDrag(unlocked.interactionConstraint.DisabledDragging);
        }
        else if (unlocked is { isResource: true, hasItemId: true } && boardViewController.ChainDataProvider.IsMaxLevelItem(unlocked.itemId.Id) &&
                 boardViewController.TryGetBoardElement(position, out var element) &&
                 element.ItemView.TryGetComponentView<GlitterEffectComponentView>(out var glitter))
        {
            glitter.Play().Forget();
        }
    }
}
