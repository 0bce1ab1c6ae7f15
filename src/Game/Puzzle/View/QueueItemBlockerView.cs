using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;

namespace Oravine.Game.Puzzle.View;

/// <summary>What a queue item wears over itself: a crate, ice, a flipping or a nesting jelly.</summary>
public abstract class QueueItemBlockerView : Component
{
    /// <summary>The view type that this view draws; the entity names it in one of its view components.</summary>
    public abstract string ViewTypeId { get; }

    public virtual bool IsBlockerActive => true;

    /// <summary>What the item plays as its blocker is hit, tapped and opened.</summary>
    public virtual BlockerViewScenarios? Scenarios => null;

    /// <summary>The item wears this blocker.</summary>
    public abstract void Init(Entity entity, LevelContext level);

    public abstract void Deinit();

    /// <summary>The item is at the head of its column; the view calls back whether it shows itself there or goes on waiting.</summary>
    public abstract void OnBecameHead(Action onBecomeVisible, Action onBecomeQueued);

    public virtual void ResetForPoolReuse()
    {
    }
}

/// <summary>What a queue item plays for one kind of blocker.</summary>
public sealed class BlockerViewScenarios
{
    public required string ViewType { get; init; }
    public ScenarioBase? InitScenario { get; init; }
    public ScenarioBase? DamageScenario { get; init; }

    /// <summary>Played by a shooter that brings the blocker of another closer to its end.</summary>
    public ScenarioBase? ContributorDamageScenario { get; init; }

    public ScenarioBase? ClickScenario { get; init; }
    public ScenarioBase? UnlockScenario { get; init; }
}
