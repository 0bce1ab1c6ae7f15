/*
 * Supplies the shell view with the ice mesh, its three sounds and the second ice material for the
 * broken pieces.
 */
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.View.Toys;

namespace Oravine.Game.Puzzle.View.Blockers.InQueue;

/// <summary>Ice around a shooter.</summary>
public sealed class IceQueueItemBlockerView()
    : ShellQueueItemBlockerView(ViewTypeIds.Ice, QueueToys.Ice.Show(), "iceBlockerDamaged", "iceBlockerWiggle", "iceBlockerRemoval")
{
    protected override Material Pieces => QueueToys.Ice.Materials[1];
}
