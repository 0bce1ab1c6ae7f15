using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Merge.Model;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Shows what keeps an item or a cell shut.</summary>
public sealed class LockComponentView : InitializableComponentView<CellType>
{
    public sealed record CellTypeScenario(CellType Type, ScenarioBase? Scenario);

    public IReadOnlyList<CellTypeScenario> Scenarios { get; init; } = [];

    public CellType DefaultType { get; init; }

    public override void Initialize(CellType data) => SetLockType(data).Forget();

    public override void Reset() => SetLockType(DefaultType).Forget();

    public Task SetLockType(CellType type) => Scenarios.FirstOrDefault(entry => entry.Type == type)?.Scenario.ExecuteCommandsSafe() ?? Task.CompletedTask;
}

/// <summary>How a lock opens.</summary>
public enum CellTypeTransition { LockedBoxToLockedItem = 0, BoxToFree = 1, RowBoxToFree = 2, RowLockedToFree = 3 }

/// <summary>Opens the lock of a cell: one step for a merge beside it, or all of it when its row leaves the board.</summary>
public sealed class UnlockComponentView : InitializableComponentView<CellType>
{
    public sealed record CellTypeTransitionsScenario(CellTypeTransition Type, ScenarioBase? Scenario);

    private CellType _currentCellType;

    public IReadOnlyList<CellTypeTransitionsScenario> Scenarios { get; init; } = [];

    public CellType DefaultCellType { get; init; }

    public override void Initialize(CellType data) => _currentCellType = data;

    public override void Reset() => _currentCellType = DefaultCellType;

    public async Task Unlock(CellType newCellType)
    {
        var scenario = ScenarioOf(_currentCellType switch
        {
            CellType.Box => CellTypeTransition.BoxToFree,
            CellType.LockedBox => CellTypeTransition.LockedBoxToLockedItem,
            _ => null,
        });
        if (scenario == null)
            return;
        // A second merge beside a box that is still opening must not open it again.
        _currentCellType = newCellType;
        await scenario.ExecuteCommandsSafe();
    }

    public async Task UnlockToFree(CancellationToken token)
    {
        var scenario = ScenarioOf(_currentCellType switch
        {
            CellType.Locked => CellTypeTransition.RowLockedToFree,
            CellType.Box or CellType.LockedBox => CellTypeTransition.RowBoxToFree,
            _ => null,
        });
        if (scenario == null)
            return;
        await scenario.ExecuteScenarioWithToken(token);
        _currentCellType = CellType.Free;
    }

    private ScenarioBase? ScenarioOf(CellTypeTransition? transition) => Scenarios.FirstOrDefault(entry => entry.Type == transition)?.Scenario;
}
