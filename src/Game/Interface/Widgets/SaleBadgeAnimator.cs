using Oravine.Engine.Motion;
using Oravine.Engine.Scenes;
using Oravine.Engine.Time;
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
