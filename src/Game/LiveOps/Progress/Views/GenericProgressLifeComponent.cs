using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.LiveOps.Progress.Steps;

namespace Oravine.Game.LiveOps.Progress.Views;

/// <summary>Shows a track's lives. Its scenarios are listed by the number of lives, from one; the first also stands for those without one.</summary>
public sealed class GenericProgressLifeComponent : Component
{
    /// <summary>The animators' parameters: the lives now, and those before a change.</summary>
    public const string BalloonStateIndex = "Balloon_State_Index";

    public const string BalloonStateStartIndex = "Balloon_State_Start_Index";

    public IReadOnlyList<ScenarioBase> IdleLifeScenarios { get; init; } = [];

    /// <summary>By the lives before, and in each list by those that are left, from none.</summary>
    public IReadOnlyList<IReadOnlyList<ScenarioBase>> DecreaseLifeScenarios { get; init; } = [];

    public IReadOnlyList<ScenarioBase> IncreaseLifeScenarios { get; init; } = [];

    public IReadOnlyList<ScenarioBase> IncreaseLifeInAirScenarios { get; init; } = [];

    public IReadOnlyList<Animator> LifeAnimators { get; init; } = [];

    public async Task ShowIdleLife(GenericProgressIdleLifeComponentData data)
    {
        await GenericProgressUtility.ExecuteIndexOrFirst(IdleLifeScenarios, data.Life - 1);
        SetAnimatorsLife(data.Life, BalloonStateIndex);
    }

    public async Task ShowDecreaseLife(GenericProgressDecreaseLifeComponentData data)
    {
        if (DecreaseLifeScenarios.Count == 0)
            return;
        SetAnimatorsLife(data.FromLife, BalloonStateStartIndex);
        var scenarios = DecreaseLifeScenarios.ElementAtOrDefault(data.FromLife - 1) ?? DecreaseLifeScenarios[0];
        await GenericProgressUtility.ExecuteIndexOrFirst(scenarios, data.ToLife);
        SetAnimatorsLife(data.ToLife, BalloonStateIndex);
    }

    public async Task ShowIncreaseLife(GenericProgressIncreaseLifeComponentData data)
    {
        SetAnimatorsLife(data.FromLife, BalloonStateStartIndex);
        await GenericProgressUtility.ExecuteIndexOrFirst(IncreaseLifeScenarios, data.Life - 1);
        SetAnimatorsLife(data.Life, BalloonStateIndex);
    }

    public Task ShowIncreaseLifeInAir(GenericProgressIncreaseLifeInAirComponentData data)
    {
        SetAnimatorsLife(data.FromLife, BalloonStateStartIndex);
        SetAnimatorsLife(data.Life, BalloonStateIndex);
        return GenericProgressUtility.ExecuteIndexOrFirst(IncreaseLifeInAirScenarios, data.Life - 1);
    }

    public void SetAnimatorsLife(int life, string id)
    {
        DestroyToken.ThrowIfCancellationRequested();
        foreach (var animator in LifeAnimators)
            animator.SetInt(id, life);
    }
}
