namespace Oravine.Game.Play.Boosters;

/// <summary>Counts what makes the next play-on of the running attempt dearer.</summary>
public sealed class PlayOnUsage : IPlayOnUsage
{
    private int _outOfTime;
    private int _others;
    private int _mergers;

    public void Clear() => (_outOfTime, _others, _mergers) = (0, 0, 0);

    public void Restore(int outOfTime, int others, int mergers) => (_outOfTime, _others, _mergers) = (outOfTime, others, mergers);

    public void Count(bool outOfTime)
    {
        if (outOfTime)
            _outOfTime++;
        else
            _others++;
    }

    public void CountMerger() => _mergers++;

    public int GetPlayOnTotalUsage() => _outOfTime + _others;

    public int GetPlayOnBombUsage() => _others;

    public int GetPlayOnOutOfTimeUsage() => _outOfTime;

    public int GetSuperUndoUsage() => _mergers;

    public bool ShouldDecreaseOneRevive() => false;
}
