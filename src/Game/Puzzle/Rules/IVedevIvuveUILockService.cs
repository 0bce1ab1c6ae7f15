namespace Oravine.Game.Puzzle.Rules;

/// <summary>The board takes no taps while anybody holds this lock.</summary>
public interface IVedevIvuveUILockService
{
    bool IsLocked { get; }

    void Lock(object holder);

    void Release(object holder);

    /// <summary>Keeps the taps from the whole interface too.</summary>
    void LockWithUI(object holder);

    void ReleaseAndUI(object holder);
}
