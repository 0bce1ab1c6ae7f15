using Oravine.Game.Base.Common;

namespace Oravine.Game.Play.LevelEnd;

/// <summary>How the streak's helpers fly into a level; times are in seconds.</summary>
public sealed record LevelWinStreakRewardAnimationOptions
{
    /// <summary>How long they stand under the flame first.</summary>
    public float ShowDuration { get; init; } = 0.85f;

    public float ItemsApart { get; init; } = 0.09f;

    /// <summary>For those that land in the queue.</summary>
    public LevelStreakPreBoosterAnimationParams Toys { get; init; } = new(MoveDuration: 0.55f, ScaleDuration: 0.55f, NewScale: 0.7f);

    public LevelStreakPreBoosterAnimationParams Skateboard { get; init; } = new(MoveDuration: 0.45f, ScaleDuration: 0.45f, NewScale: 0.5f);

    /// <summary>The more of them fly, the wider they swing.</summary>
    public IReadOnlyList<StreakForceData> Forces { get; init; } = [new(1, new(90, 120, 0), new(150, 180, 0)), new(3, new(130, 140, 0), new(240, 240, 0))];

    public LevelStreakPreBoosterAnimationParams For(PreBoosterKind kind) => kind == PreBoosterKind.ExtraSkateboard ? Skateboard : Toys;
}

/// <param name="NewScale">The helper's size on arrival.</param>
public sealed record LevelStreakPreBoosterAnimationParams(float MoveDuration, float ScaleDuration, float NewScale);

/// <summary>How far a helper is pushed off the straight way, from this step of the streak on.</summary>
public sealed record StreakForceData(int StreakStep, Vector3 AddForceMin, Vector3 AddForceMax);

/// <summary>Tells the game of the moment at which the helpers set off.</summary>
public sealed class LevelWinStreakAnimatorListener : Component
{
    public void OnStartTween() => SignalBus.Get<LevelWinStreakStartTweenSignal>().Invoke();
}
