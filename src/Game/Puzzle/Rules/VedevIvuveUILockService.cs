using Oravine.Game.Interface.Screens;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;

namespace Oravine.Game.Puzzle.Rules;

/// <summary>Each level begins and ends without any lock.</summary>
public sealed class VedevIvuveUILockService : IVedevIvuveUILockService, IVedevIvuveService
{
    private readonly HashSet<object> _lockHolders = [];
    private readonly HashSet<object> _interfaceHolders = [];

    public bool IsLocked => _lockHolders.Count > 0;

    public void Lock(object holder) => _lockHolders.Add(holder);

    public void Release(object holder) => _lockHolders.Remove(holder);

    public void LockWithUI(object holder)
    {
        Lock(holder);
        if (_interfaceHolders.Add(holder))
            UIContainer.Instance?.BlockInput(holder);
    }

    public void ReleaseAndUI(object holder)
    {
        Release(holder);
        if (_interfaceHolders.Remove(holder))
            UIContainer.Instance?.DontBlockInput(holder);
    }

    public void StartLevel(IVedevIvuveController controller, VedevIvuveLevelLayout layout, VedevIvuveLevelState state) => ReleaseAll();

    public void DeinitializeLevel() => ReleaseAll();

    // A holder that its level left behind must not keep the player from the lobby.
    private void ReleaseAll()
    {
        foreach (var holder in _interfaceHolders.ToList())
            ReleaseAndUI(holder);
        _lockHolders.Clear();
    }
}
