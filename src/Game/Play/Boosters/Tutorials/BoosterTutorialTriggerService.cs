using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Network;
using Oravine.Game.Interface.Tutorials;
using Oravine.Game.Play.Boosters.Inventory;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>The booster that the level introduces, and when its tutorial comes.</summary>
public sealed record BoosterTutorialRuntimeData(BoosterType BoosterType, BoosterTutorialData BoosterTutorialData);

/// <summary>Knows whether the level being played is a booster's tutorial level.</summary>
public interface IBoosterTutorialTriggerService
{
    /// <summary>False unless the level introduces a booster for which the configuration has a tutorial.</summary>
    bool TryGetBoosterTutorialRuntimeData([NotNullWhen(true)] out BoosterTutorialRuntimeData? data);

    /// <summary>Whether the level is this booster's tutorial level. It changes nothing.</summary>
    bool TryActivateTutorial(BoosterType boosterType);

    int GetBoosterUnlockLevel(BoosterType boosterType);

    /// <summary>Sees anew how the boosters stand whose tutorial level is not passed yet.</summary>
    void ResetAndUpdateTutorialUnlockState();
}

public sealed class BoosterTutorialTriggerService(
    IBoosterInventoryService inventory, IGameStateManager gameState, IConfigDefaultsService configDefaults, IReadOnlyConfigurationResolver configuration)
    : IBoosterTutorialTriggerService
{
    private bool AreImprovementsOn => configDefaults.GetToggle(BoosterInventoryService.BoosterImprovementsOnToggleKey, false);

    private Dictionary<BoosterType, BoosterTutorialData>? Tutorials => configuration.AdminConfiguration?.Tutorials?.BoosterTutorialDataByType;

    public bool TryGetBoosterTutorialRuntimeData([NotNullWhen(true)] out BoosterTutorialRuntimeData? data) =>
        (data = IsAnyTutorialAvailable() ? GetBoosterTutorialRuntimeData() : null) != null;

    public bool TryActivateTutorial(BoosterType boosterType) => inventory.GetBoosterHandler(boosterType).IsTutorialLevel();

    public int GetBoosterUnlockLevel(BoosterType boosterType) => inventory.GetBoosterHandler(boosterType).GetBoosterUnlockLevel();

    // Locks are never stored, so there is none to set or lift: each booster finds its own by the player's progress.
    public void ResetAndUpdateTutorialUnlockState()
    {
        foreach (var handler in inventory.BoosterHandlersByKind.Values.Where(handler => AreImprovementsOn && !handler.IsPassedTutorialLevel()))
            handler.UpdateData();
    }

    private bool IsAnyTutorialAvailable() =>
        gameState.GameState == GameState.NORMALSEQUENCE && AreImprovementsOn && Tutorials != null && inventory.BoosterHandlersByKind.Keys.Any(TryActivateTutorial);

    // The first booster of this level decides, also when it has no tutorial.
    private BoosterTutorialRuntimeData? GetBoosterTutorialRuntimeData()
    {
        var booster = inventory.BoosterHandlersByKind.Keys.First(TryActivateTutorial);
        return Tutorials!.GetValueOrDefault(booster) is { } tutorial ? new(booster, tutorial) : null;
    }
}
