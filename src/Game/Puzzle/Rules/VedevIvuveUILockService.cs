using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Each level begins and ends without any lock.</summary>
public sealed class VedevIvuveUILockService : IVedevIvuveUILockService, IVedevIvuveService
{
    private readonly HashSet<object> _lockHolders = [];

    public bool IsLocked => _lockHolders.Count > 0;

    public void Lock(object holder) => _lockHolders.Add(holder);

    public void Release(object holder) => _lockHolders.Remove(holder);

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => _lockHolders.Clear();

    public void DeinitializeLevel() => _lockHolders.Clear();
}
