namespace Oravine.Game.Puzzle.Model.Layout;

/// <summary>Tells what counts towards an unlock condition.</summary>
public static class UnlockConditionDataExtensions
{
    public static bool IsColorFilteredQueueUnlock(this UnlockConditionData condition)
        => condition.Condition == UnlockConditionType.RemoveMachinesFromQueue && condition.ColorIndex >= 0;

    /// <summary>Whether a shooter that left the queue counts; a joker counts for every colour.</summary>
    public static bool MatchesQueueRemovedShooter(this UnlockConditionData condition, Entity entity)
        => condition.Condition == UnlockConditionType.RemoveMachinesFromQueue
            && entity.HasComponent<ShooterComponent>()
            && (condition.ColorIndex < 0
                || entity.HasComponent<JokerComponent>()
                || entity.TryGetComponent<ColorComponent>(out var color) && color.ColorIndex == condition.ColorIndex);

    /// <summary>Whether a destroyed cell counts. Here only -1 stands for any colour.</summary>
    public static bool MatchesDestroyedCell(this UnlockConditionData condition, int cellColorIndex)
        => condition.Condition == UnlockConditionType.DestroyCells
            && (condition.ColorIndex == -1 || condition.ColorIndex == cellColorIndex);
}
