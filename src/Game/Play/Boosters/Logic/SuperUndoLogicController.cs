using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.Boosters.Logic;

/// <summary>The Merger, and the count of the attempt's play-ons.</summary>
public sealed class SuperUndoLogicController(BoosterLogicServices services) : BoosterLogicController<SuperUndoBoosterStat>(BoosterType.Merger, services)
{
    // Moves that an undo still has to take back. The Merger works at once, so there never are any.
    private int _superUndoMove;

    public int PlayOnOutOfTimeUsage { get; private set; }

    /// <summary>The play-ons for every other reason than the time.</summary>
    public int PlayOnBombUsage { get; private set; }

    /// <summary>The play-ons of boards that could not be restored and began anew.</summary>
    public (int OutOfTime, int Bomb) PlayOnsOfLostBoards { get; private set; }

    public bool OnSuperUndoButtonDown() => TryChoosePayment() && UseMerger();

    public bool UseMerger() => Services.Boosters.TryUseBooster(BoosterType.Merger);

    public bool CanUseSuperUndo() => Services.Input.CanStartBooster(BoosterType.Merger);

    /// <summary>Counts a play-on, and merges for free if a booster may start.</summary>
    public void TryFreeUseSuperUndo(bool outOfTime)
    {
        if (CanUseSuperUndo())
            UsePlayOnSuperUndoFree(outOfTime);
        else
            IncreasePlaOnUsage(outOfTime);
    }

    public void UsePlayOnSuperUndoFree(bool outOfTime)
    {
        IncreasePlaOnUsage(outOfTime);
        UseSuperUndo(paid: false);
    }

    /// <summary>Merges without taking anything: the caller has been paid, or gives it away.</summary>
    public void UseSuperUndo(bool paid)
    {
        WaivePayment();
        UseMerger();
        if (paid)
            EventManager.InvokePaidSuperUndoUsed();
    }

    public void IncreasePlaOnUsage(bool outOfTime)
    {
        if (outOfTime)
            PlayOnOutOfTimeUsage++;
        else
            PlayOnBombUsage++;
    }

    public bool AnyMoves() => _superUndoMove > 0;

    public void SuperUndoUsed() => _superUndoMove--;

    public void AddStat(Dictionary<string, object?> dictionary) => dictionary["SuperUndoUsage"] = UseCount;

    public void Recover(int playOnOutOfTimeUsage, int playOnBombUsage, int useCount, (int OutOfTime, int Bomb) ofLostBoards)
    {
        (PlayOnOutOfTimeUsage, PlayOnBombUsage) = (playOnOutOfTimeUsage, playOnBombUsage);
        PlayOnsOfLostBoards = ofLostBoards;
        Recover(useCount);
    }

    public void LoseBoard() => PlayOnsOfLostBoards = (PlayOnOutOfTimeUsage, PlayOnBombUsage);
}
