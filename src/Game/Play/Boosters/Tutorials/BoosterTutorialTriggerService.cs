using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Interface.Tutorials;

namespace Oravine.Game.Play.Boosters.Tutorials;

/// <summary>The booster that the level introduces, and when its tutorial comes.</summary>
public sealed record BoosterTutorialRuntimeData(BoosterType BoosterType, BoosterTutorialData BoosterTutorialData);

/// <summary>Knows whether the level being played is a booster's tutorial level.</summary>
public interface IBoosterTutorialTriggerService
{
    /// <summary>False unless the level introduces a booster for which the configuration has a tutorial.</summary>
    bool TryGetBoosterTutorialRuntimeData([NotNullWhen(true)] out BoosterTutorialRuntimeData? data);

    int GetBoosterUnlockLevel(BoosterType boosterType);
}

public sealed class BoosterTutorialTriggerService(IBoosterInventoryService inventory, IReadOnlyConfigurationResolver configuration) : IBoosterTutorialTriggerService
{
    public bool TryGetBoosterTutorialRuntimeData([NotNullWhen(true)] out BoosterTutorialRuntimeData? data)
    {
        var booster = inventory.BoosterHandlersByKind.Values.FirstOrDefault(handler => handler.IsTutorialLevel() && handler.IsBoosterImprovementsActive());
        data = booster != null && configuration.AdminConfiguration?.Tutorials?.BoosterTutorialDataByType?.GetValueOrDefault(booster.Type) is { } tutorial
            ? new(booster.Type, tutorial)
            : null;
        return data != null;
    }

    public int GetBoosterUnlockLevel(BoosterType boosterType) => inventory.GetBoosterHandler(boosterType).GetBoosterUnlockLevel();
}
