using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>Makes precious items sparkle, unless they are out of sight.</summary>
public sealed class GlitterEffectComponentView : InitializableComponentView
{
    private bool _isPlaying;
    private bool _isHidden;

    public ScenarioBase? ParticlesOnScenario { get; init; }

    public ScenarioBase? ParticlesOffScenario { get; init; }

    public override void Initialize()
    {
    }

    public override void Reset()
    {
        _isHidden = false;
        Stop().Forget();
    }

    public Task Play()
    {
        _isPlaying = true;
        return _isHidden ? Task.CompletedTask : ParticlesOnScenario.ExecuteCommandsSafe();
    }

    public Task Stop()
    {
        _isPlaying = false;
        return ParticlesOffScenario.ExecuteCommandsSafe();
    }

    public void SetHidden(bool isHidden)
    {
        if (_isHidden == isHidden)
            return;
        _isHidden = isHidden;
        if (_isPlaying)
            (isHidden ? ParticlesOffScenario : ParticlesOnScenario).ExecuteSafe();
    }
}
