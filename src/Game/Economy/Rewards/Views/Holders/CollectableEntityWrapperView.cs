using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Economy.Rewards.Views.Holders;

/// <summary>The wrapper of a reward that flies out when it is claimed.</summary>
public sealed class CollectableEntityWrapperView(ScenarioBase collectScenario) : EntityWrapperView
{
    private const float StaggerSeconds = 0.12f;
    private const float RiseSeconds = 1;

    private Task _initializationTask = Task.CompletedTask;

    public float CollectableAnimationDuration { private get; init; } = 1.033f;

    /// <summary>Pops up, rises and fades. The next one starts a moment after it.</summary>
    public static EntityWrapperView Rising(float size)
    {
        var face = new Slot("Face") { Size = new(size, RewardFace.HeightOf(size)), Alpha = 0 };
        var scenario = new Scenario();
        scenario.Add(_ => Rise(face), wait: false);
        scenario.Add(_ => Tween.To(0f, 1f, StaggerSeconds, alpha => face.Alpha = alpha).Of(face));
        return new CollectableEntityWrapperView(scenario) { ViewContainer = face }.Sized(size, face, scenario, new HiddenUntilPlayed(face));
    }

    /// <summary>The animation waits for it; null when there is nothing to load.</summary>
    public void SetInitializationTask(Task? task) => _initializationTask = task ?? Task.CompletedTask;

    public async Task PlayCollectAnimation(CancellationToken token)
    {
        await _initializationTask.WaitAsync(token);
        token.ThrowIfCancellationRequested();
        collectScenario.RestoreCancelToken();
        await collectScenario.ExecuteCommands();
    }

    public void CancelCollectAnimation() => collectScenario.CancelExecutionSafe();

    public float GetAnimationLength() => CollectableAnimationDuration;

    private static Tween Rise(Element face)
    {
        (face.Offset, face.Scale) = (Vector2.Zero, new(0.4f));
        return new Sequence()
            .Insert(0, face.ScaleTo(1, RiseSeconds * 0.3f).Ease(Ease.OutBack))
            .Insert(0, face.SlideTo(new(0, face.Size.Y * 1.3f), RiseSeconds).Ease(Ease.OutCubic))
            .Insert(RiseSeconds * 0.7f, face.FadeTo(0, RiseSeconds * 0.3f))
            .Of(face);
    }

    /// <summary>A wrapper may be taken again in the middle of its flight.</summary>
    private sealed class HiddenUntilPlayed(Element face) : Component
    {
        protected override void OnDisable()
        {
            Tweens.Kill(face);
            face.Alpha = 0;
        }
    }
}
