using System.Diagnostics;
using Jint;

namespace Oravine.Scripts;

/// <summary>
/// Ends a script that runs for too long or takes too much memory. Time counts from the outermost entry into the
/// script to its end, the host's answers included, but not while a busy machine keeps the whole game waiting.
/// Memory is all that the script allocates in one such entry.
/// </summary>
internal sealed class Limits(long heapBytes) : Constraint
{
    private long _frameLeft;
    private long _budget;
    private long _entered;
    private long _deadline;
    private TimeSpan _workedBefore;
    private long _allocated;
    private long _mark;
    private int _depth;
    private int _checks;

    // Whether the present entry is paid from the frame's budget.
    private bool _isFrames;

    public bool IsOverTime { get; private set; }

    public void GrantFrame(TimeSpan budget) => _frameLeft = Ticks(budget);

    public void Enter(TimeSpan? ownBudget)
    {
        if (_depth++ == 0)
        {
            (_allocated, _isFrames) = (0, ownBudget == null);
            _budget = ownBudget is { } budget ? Ticks(budget) : _frameLeft;
            _workedBefore = ThreadTime.Now;
            _entered = Stopwatch.GetTimestamp();
            _deadline = _entered + _budget;
        }

        _mark = GC.GetAllocatedBytesForCurrentThread();
    }

    public void Leave()
    {
        _allocated += GC.GetAllocatedBytesForCurrentThread() - _mark;
        if (--_depth == 0 && _isFrames)
            _frameLeft -= Spent();
    }

    /// <summary>What the host allocates is not the script's.</summary>
    public void PauseForHost() => _allocated += GC.GetAllocatedBytesForCurrentThread() - _mark;

    public void ResumeAfterHost(int answerLength)
    {
        _allocated += answerLength * sizeof(char);
        _mark = GC.GetAllocatedBytesForCurrentThread();
    }

    /// <summary>Called before each statement, so the clock is only read now and then.</summary>
    public override void Check()
    {
        if ((++_checks & 15) == 0)
            CheckTime();
        if (_allocated + GC.GetAllocatedBytesForCurrentThread() - _mark > heapBytes)
            throw new InsufficientMemoryException("The script exceeded its memory.");
    }

    public void CheckTime()
    {
        var now = Stopwatch.GetTimestamp();
        if (now <= _deadline)
            return;
        var left = _budget - Spent();
        if (left > 0)
        {
            _deadline = now + left;
            return;
        }

        IsOverTime = true;
        throw new TimeoutException("The script exceeded its execution budget.");
    }

    // The engine resets its constraints with each entry; this one keeps count over nested entries.
    public override void Reset() { }

    private long Spent() => Math.Min(Stopwatch.GetTimestamp() - _entered, Ticks(ThreadTime.Now - _workedBefore));

    private static long Ticks(TimeSpan time) => (long)(time.TotalSeconds * Stopwatch.Frequency);
}
