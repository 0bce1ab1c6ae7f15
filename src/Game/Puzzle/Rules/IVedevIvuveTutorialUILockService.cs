namespace Oravine.Game.Puzzle.Rules;

/// <summary>The tutorials' hold on the board: while it lasts, queue items take no taps. Two locks need only one release.</summary>
public interface IVedevIvuveTutorialUILockService
{
    void Lock();

    void Release();
}
