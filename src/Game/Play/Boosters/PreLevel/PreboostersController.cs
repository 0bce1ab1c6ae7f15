using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Triggers;
using Oravine.Game.Base.Network;
using Oravine.Game.Play.Boosters.PreBoosters.Inventory;
using Oravine.Game.Play.GameLoop;

namespace Oravine.Game.Play.Boosters.PreLevel;

/// <summary>
/// What the player has chosen for the next level. It is taken along when the level begins and paid for once the level
/// stands, so one that can't be built costs nothing.
/// </summary>
public sealed class PreboostersController(
    IPreboosterInventoryService inventory, IPreBoosterProviderContainer level, IConfigDefaultsService toggles) : IService
{
    private readonly HashSet<PreBoosterKind> _selected = [];
    private readonly List<PreboosterInventoryHandler> _taken = [];

    /// <summary>Another choice was made.</summary>
    public event Action? SelectionChanged;

    /// <summary>Those that the player meets first come first.</summary>
    public IEnumerable<PreboosterInventoryHandler> Handlers => inventory.Handlers.OrderBy(handler => handler.UnlockLevel);

    /// <summary>Whether the player knows at least one of them by now.</summary>
    public bool HasChoice => toggles.GetToggle("pre_boosters_system", false)
        && inventory.Handlers.Any(handler => handler.State is not (LockedState or UnavailableState));

    public Task InitializeAsync()
    {
        SignalBus.Get<LevelPreAttemptSignal>().Subscribe(OnPreLevelInitialize);
        EventManager.LevelInitializeEvent += OnLevelInitialized;
        
        return Task.CompletedTask;
    }

    public Task DeinitializeAsync()
    {
        SignalBus.Get<LevelPreAttemptSignal>().Unsubscribe(OnPreLevelInitialize);
        EventManager.LevelInitializeEvent -= OnLevelInitialized;
        SignalBus.Get<LevelAttemptClosedSignal>().Unsubscribe(OnAttemptOver);
        return Task.CompletedTask;
    }

    public bool IsSelected(PreboosterInventoryHandler handler) =>
        handler.CanUse() && (handler.State.IsAutomaticActivation() || _selected.Contains(handler.Kind));

    /// <summary>Takes it along, or leaves it here after all.</summary>
    public void Toggle(PreboosterInventoryHandler handler)
    {
        if (!handler.CanUse() || handler.State.IsAutomaticActivation())
            return;
        if (!_selected.Remove(handler.Kind))
            _selected.Add(handler.Kind);
        SelectionChanged?.Invoke();
    }

    public void ClearSelection()
    {
        _selected.Clear();
        SelectionChanged?.Invoke();
    }

    private void OnPreLevelInitialize()
    {
        _taken.Clear();
        if (HasChoice)
            _taken.AddRange(Handlers.Where(IsSelected));
        foreach (var handler in _taken)
            level.Add(handler.Kind, PreBoosterSource.Inventory);
    }

    private void OnLevelInitialized(LevelEntranceDetails details)
    {
        foreach (var handler in _taken)
            handler.Use();
        _taken.Clear();
        ClearSelection();
    }

    // Something is left when the level could not begin.
    private void OnAttemptOver()
    {
        _taken.Clear();
        level.CleanPreBoostersLookUp();
    }
}
