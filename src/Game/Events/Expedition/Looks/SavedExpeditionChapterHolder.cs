using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Looks;

/// <summary>Where everything stands in a chapter, so that the scene can be laid out again.</summary>
public sealed class SavedExpeditionChapterHolder
{
    public Vector3 CharacterContainerPosition { get; private set; }

    /// <summary>In the order of the chapter's spawns.</summary>
    public SavedExpeditionSpawnHolder[] Spawns { get; private set; } = [];

    public Dictionary<string, NonLinearSavedExpeditionSpawnHolder> NonLinearSpawns { get; private set; } = [];

    public void SaveExpeditionChapterHolder(ExpeditionChapterHolder chapterHolder)
    {
        CharacterContainerPosition = chapterHolder.CharacterContainer!.WorldPosition;
        if (chapterHolder.SpawnHolders.Count > 0)
            Spawns = [.. chapterHolder.SpawnHolders.Select(spawn => new SavedExpeditionSpawnHolder(spawn.Position, true, ScaleOf(spawn), Save(spawn.MovementConfig)))];
        if (chapterHolder.NonLinearSpawnHolders.Count > 0)
        {
            NonLinearSpawns = chapterHolder.NonLinearSpawnHolders.ToDictionary(
                entry => entry.Key,
                entry => new NonLinearSavedExpeditionSpawnHolder(entry.Value.Position, entry.Value.RoadBlock is { Active: true }, true, ScaleOf(entry.Value)));
        }
    }

    private static Vector3 ScaleOf(InteractionItemSpawnHolder spawn) => spawn.ItemContainer?.Scale ?? Vector3.One;

    private static SavedExpeditionMovementConfig Save(ExpeditionMovementConfig movement) => new(
    [
        .. movement.MovementPointConfigs.Select(point => new SavedExpeditionMovementPointConfig(
            point.AnimationName, point.Duration, point.TargetPoint?.WorldPosition ?? default, point.EaseType, point.TargetPoint?.Name, point.ForceTimeBasedMovement,
            point.SkipWaypointWithoutInteractable)),
    ]);
}

/// <param name="ItemContainerSaved">The scale counts.</param>
public sealed record SavedExpeditionSpawnHolder(
    Vector3 SpawnPosition, bool ItemContainerSaved, Vector3 ItemContainerScale, SavedExpeditionMovementConfig MovementConfig);

/// <param name="IsRoadBlockEnabled">The way past this spawn is barred.</param>
/// <param name="ItemContainerSaved">The scale counts.</param>
public sealed record NonLinearSavedExpeditionSpawnHolder(
    Vector3 SpawnPosition, bool IsRoadBlockEnabled, bool ItemContainerSaved, Vector3 ItemContainerScale);

public sealed record SavedExpeditionMovementConfig(List<SavedExpeditionMovementPointConfig> SavedMovementPointConfigs);

/// <param name="TargetPointName">The name of the object to which the character walks.</param>
public sealed record SavedExpeditionMovementPointConfig(
    string? AnimationName, float Duration, Vector3 TargetPointPosition, Ease EaseType, string? TargetPointName, bool ForceTimeBasedMovement = false,
    bool SkipWaypointWithoutInteractable = true);
