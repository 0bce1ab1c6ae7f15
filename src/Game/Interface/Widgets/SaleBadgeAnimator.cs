using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Interface.Widgets;

/// <summary>Brings a badge in, lets it idle and takes it away again. The first state is there at once.</summary>
/// <param name="badge">What is switched on and off; none for the object that carries this component.</param>
public sealed class SaleBadgeAnimator(SceneObject? badge = null) : Component
{
    private bool? _isShown;
    private int _transitionId;
    private ClipPlayer? _animation;

    public ScenarioBase? InScenario { get; init; }

    public ScenarioBase? IdleScenario { get; init; }

    public ScenarioBase? OutScenario { get; init; }

    private SceneObject Badge => badge ?? Owner;

    /// <summary>The badge of all sales: a red star that swings to and fro.</summary>
    public static Picture Make(Text text, out SaleBadgeAnimator animator)
    {
        animator = new()
        {
            InScenario = new Scenario { Rest, icon => ((Element)icon).PopIn() },
            IdleScenario = new Scenario { { icon => icon.RotateTo(new Vector3(0, 0, 6), 0.7f).Ease(Ease.InOutSine).Loops(-1, LoopKind.Yoyo), false } },
            OutScenario = new Scenario { icon => ((Element)icon).PopOut() },
        };
        return new Picture("icons/sale")
        {
            Size = new(128), EulerAngles = new(0, 0, -6),
            Content =
            [
                new Label(text) { AnchorMin = new(0.14f, 0.3f), AnchorMax = new(0.86f, 0.74f), Style = Lettering.On(Tone.Red, 40) },
                animator, animator.InScenario, animator.IdleScenario, animator.OutScenario,
            ],
        };
    }

    public void SetShown(bool shown)
    {
        if (_isShown == shown)
            return;
        var isFirst = _isShown == null;
        _isShown = shown;
        Change(shown, isFirst).Forget();
    }

    private async Task Change(bool show, bool atOnce)
    {
        var id = ++_transitionId;
        if (show)
            Badge.Active = true;
        if (!atOnce)
            await Play(show ? InScenario : OutScenario);
        if (id != _transitionId)
            return;

        if (show)
            Play(IdleScenario).Forget();
        else
            Badge.Active = false;
    }

    private static void Rest(SceneObject icon)
    {
        Tweens.Kill(icon);
        icon.EulerAngles = new(0, 0, -6);
    }

    /// <summary>Plays a scenario, and waits for the clip that it may have started on the badge.</summary>
    private async Task Play(ScenarioBase? scenario)
    {
        if (!scenario.Exists() || !Badge.IsActive)
            return;
        await scenario.ExecuteCommands();
        _animation ??= Badge.Get<ClipPlayer>();
        while (!IsDestroyed && _animation is { IsPlaying: true })
            await Wait.NextFrame();
    }
}
