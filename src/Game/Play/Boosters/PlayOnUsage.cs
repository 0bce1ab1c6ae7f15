namespace Oravine.Game.Play.Boosters;

/// <summary>Counts the play-ons of the running attempt, which make the next one dearer.</summary>
public sealed class PlayOnUsage : IPlayOnUsage
{
    private int _outOfTime;
    private int _others;

    public void Clear() => (_outOfTime, _others) = (0, 0);

    public void Count(bool outOfTime)
    {
        if (outOfTime)
            _outOfTime++;
        else
            _others++;
    }

    public int GetPlayOnTotalUsage() => _outOfTime + _others;

    public int GetPlayOnBombUsage() => _others;

    public int GetPlayOnOutOfTimeUsage() => _outOfTime;

    public int GetSuperUndoUsage() => 0;

    public bool ShouldDecreaseOneRevive() => false;
}
