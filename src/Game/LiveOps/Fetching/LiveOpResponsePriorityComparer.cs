/*
 * Compares start and end as one tuple, so the end decides only between equal starts: (5, 9) comes
 * before (5, 12), and both before (6, 1).
 */
namespace Oravine.Game.LiveOps.Fetching;

/// <summary>Orders events by their start, then by their end.</summary>
public sealed class LiveOpResponsePriorityComparer<TLiveOpResponse>(Func<TLiveOpResponse, long> getStart, Func<TLiveOpResponse, long> getEnd)
    : IComparer<TLiveOpResponse>
{
    public int Compare(TLiveOpResponse? responseA, TLiveOpResponse? responseB)
    {
        // A null entry has no times to compare, so it throws.
        ArgumentNullException.ThrowIfNull(responseA);
        ArgumentNullException.ThrowIfNull(responseB);
        return (getStart(responseA), getEnd(responseA)).CompareTo((getStart(responseB), getEnd(responseB)));
    }
}
