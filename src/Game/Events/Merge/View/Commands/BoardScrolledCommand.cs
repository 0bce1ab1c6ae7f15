using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View.Commands;

/// <summary>Moves a tall board by one row, and lets go of the items that it has left behind.</summary>
public sealed class BoardScrolledCommand(
    ILogger logger, ICommandsRegistry commandsRegistry, CancellationToken cancellationToken,
    BoardScrollData scrollData, BoardScrollSegment segment, MergeGameBoardViewController boardViewController)
    : MergeGameBaseCommand(logger, commandsRegistry, cancellationToken), IForceCompletableCommand
{
    private bool _isCompleted;

    public override async Task Execute()
    {
        if (CancellationToken.IsCancellationRequested || !boardViewController.IsInitialized)
            return;

        boardViewController.SetRowMaskable(scrollData.IncomingRow, isMaskable: true);
        if (scrollData.SweptItems.Count > 0)
            boardViewController.SetRowMaskable(scrollData.SweptItems[0].position.Position.Row, isMaskable: true);
        try
        {
            await boardViewController.ScrollToWindowAsync(segment, CancellationToken);
        }
        catch
        {
            ForceComplete();
            throw;
        }

        CompleteCommand(snapToWindow: false);
    }

    public void ForceComplete() => CompleteCommand(snapToWindow: true);

    public void CompleteCommand(bool snapToWindow)
    {
        if (_isCompleted)
            return;
        _isCompleted = true;
        if (CancellationToken.IsCancellationRequested || !boardViewController.IsInitialized)
            return;
        if (snapToWindow)
            boardViewController.SnapToWindow();
        boardViewController.SetRowMaskable(scrollData.IncomingRow, isMaskable: false);
        foreach (var swept in scrollData.SweptItems)
        {
            // Its flight into the queue had hidden it.
            if (boardViewController.TryGetEntityElement(swept, out var element))
                element.ItemView.RectTransform.Active = true;
        }

        foreach (var swept in scrollData.SweptItems)
        {
            CommandsRegistry.ForceCompleteCommands(swept.id.Id);
            CommandsRegistry.ForceCompleteCommands(swept.position.Position);
            boardViewController.DeleteBoardElement(swept);
        }
    }
}
