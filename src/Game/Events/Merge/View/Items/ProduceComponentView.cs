using Oravine.Game.Base.Kits.Scenarios;

namespace Oravine.Game.Events.Merge.View.Items;

/// <summary>A producer says what a tap costs, and breathes while the player can pay for one.</summary>
public sealed class ProduceComponentView : InitializableComponentView
{
    private Tween? _idleTween;
    private ScenarioBase? _activeBoostScenario;
    private ScenarioBase? _outOfEnergyScenarioOverride;
    private int _multiplier;
    private Vector3 _idleBaseScale;

    public ScenarioBase? BoardFullScenario { get; init; }

    public ScenarioBase? OutOfEnergyScenario { get; init; }

    public SceneObject? EnergyDisplay { get; init; }

    public Label? EnergyCostText { get; init; }

    public SceneObject? IdleTransform { get; init; }

    public float IdleDuration { get; init; } = 0.8f;

    public float IdleScale { get; init; } = 1.04f;

    /// <summary>How the producer looks with each multiplier.</summary>
    public IReadOnlyDictionary<int, ScenarioBase> PowerBoostScenarios { get; init; } = new Dictionary<int, ScenarioBase>();

    public override void Initialize() => Reset();

    public override void Reset()
    {
        StopIdle();
        _outOfEnergyScenarioOverride.CancelExecutionSafe();
        _activeBoostScenario.CancelExecutionSafe();
        (_outOfEnergyScenarioOverride, _activeBoostScenario, _multiplier) = (null, null, 0);
        PowerBoostScenarios.GetValueOrDefault(1).ExecuteSafe();
        EnergyDisplay?.Active = false;
    }

    public void SetProducerState(int multiplier, int cost, bool affordable)
    {
        EnergyDisplay?.Active = true;
        EnergyCostText?.Text = $"{cost}";
        if (multiplier != _multiplier)
        {
            _activeBoostScenario.CancelExecutionSafe();
            _multiplier = multiplier;
            _activeBoostScenario = PowerBoostScenarios.GetValueOrDefault(multiplier);
            _activeBoostScenario?.RestoreCancelToken();
            _activeBoostScenario.ExecuteSafe();
        }

        if (!affordable)
            StopIdle();
        else if (_idleTween == null && IdleTransform != null && IdleDuration > 0 && IsLive)
            StartIdle(IdleTransform);
    }

    /// <summary>Shown from now on when a tap can't be paid for, in place of the producer's own.</summary>
    public void SetOutOfEnergyScenario(ScenarioBase? scenario) => _outOfEnergyScenarioOverride = scenario;

    public void ShowBoardFullAlert() => BoardFullScenario.ExecuteSafe();

    public void ShowOutOfEnergyAlert() => (_outOfEnergyScenarioOverride ?? OutOfEnergyScenario).ExecuteSafe();

    protected override void OnDisable() => Reset();

    private void StartIdle(SceneObject breathing)
    {
        _idleBaseScale = breathing.Scale;
        _idleTween = breathing.ScaleTo(_idleBaseScale * IdleScale, IdleDuration).Loops(-1, LoopKind.Yoyo).Ease(Ease.InOutSine);
    }

    private void StopIdle()
    {
        if (_idleTween == null)
            return;
        _idleTween.Kill();
        _idleTween = null;
        IdleTransform!.Scale = _idleBaseScale;
    }
}
