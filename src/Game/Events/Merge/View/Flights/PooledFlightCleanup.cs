using Oravine.Game.Events.Merge.View.Items;

namespace Oravine.Game.Events.Merge.View.Flights;

/// <summary>Gives the two views of a flight back to the pool. The fields of their owner are empty afterwards, so it may be done twice.</summary>
public static class PooledFlightCleanup
{
    public static void ReleaseItem(IPool pool, ref MergeGameItemView? itemView, MergeGameBoardElementAToB? aToB)
    {
        if (itemView is not { } released)
            return;
        itemView = null;
        aToB?.ClearItem(released);
        try
        {
            released.Reset();
        }
        finally
        {
            pool.Release(released);
        }
    }

    public static void ReleaseWrapper(IPool pool, ref MergeGameBoardElementAToB? aToB)
    {
        if (aToB is not { } released)
            return;
        aToB = null;
        pool.Release(released);
    }

    /// <summary>A flight that is still landing is left to the callback of its end.</summary>
    public static void Cleanup(IPool pool, ref MergeGameItemView? itemView, ref MergeGameBoardElementAToB? aToB)
    {
        try
        {
            ReleaseItem(pool, ref itemView, aToB);
        }
        finally
        {
            if (aToB is not { IsCompleting: true })
                ReleaseWrapper(pool, ref aToB);
        }
    }
}
