namespace Oravine.Game.Puzzle.Rules;

public sealed class VedevIvuveTutorialUILockService(IVedevIvuveUILockService inputLock) : IVedevIvuveTutorialUILockService
{
    public void Lock() => inputLock.Lock(this);

    public void Release() => inputLock.Release(this);
}
