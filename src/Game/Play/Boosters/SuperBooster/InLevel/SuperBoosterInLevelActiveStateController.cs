using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.View.Holder;
using Oravine.Game.Puzzle.View.Tutorials;

namespace Oravine.Game.Play.Boosters.SuperBooster.InLevel;

/// <summary>The charged booster. When the level gets its slot, fireballs fly to the holder. Its effects play one after the other.</summary>
public sealed class SuperBoosterInLevelActiveStateController : Element
{
    private const float FlightSeconds = 0.6f;

    private readonly Subscriptions _subscriptions = new();
    private readonly EventBadge _badge = new("icons/super-booster", tone: Tone.Orange) { Name = "Charged super booster", Scale = SuperBoosterInLevelController.BadgeScale, Tappable = false };
    private readonly SuperBoosterChargerController _superBoosterChargerController = new();
    private readonly List<Slot> _fireballOrigins = [new("Fireball place") { Offset = new(-26, 30) }, new("Fireball place") { Offset = new(0, 46) }, new("Fireball place") { Offset = new(26, 30) }];
    private readonly List<Picture> _fireballs;
    private readonly Scenario _increaseChargerScenario;
    private readonly Scenario _increaseChargerInstantScenario;
    private readonly Scenario _increaseOneStepToFullChargerScenario;
    private readonly Scenario _increaseFinalChargerScenario;
    private readonly Scenario _resetChargerScenario;
    private readonly Scenario _transitionToRedScenario;
    private readonly Scenario _finalIdleScenario;
    private readonly Scenario _shootFireBalls;
    private readonly Scenario _shootFireBallsWithDelay;
    private readonly Scenario _resetSuperBoosterScenario;
    private readonly Queue<List<Scenario>> _scenarioQueue = [];
    private TutorialTargets _targets = null!;
    private bool _isScenarioQueueOnGoing;
    private bool _isAnyAccumulationScenarioOnTheQueue;

    public SuperBoosterInLevelActiveStateController() : base("Charged booster")
    {
        var charger = _superBoosterChargerController;
        _fireballs = [.. _fireballOrigins.Select(_ => new Picture("icons/fireball", "Fireball") { Size = new(92), Active = false })];
        _increaseChargerScenario = new() { _ => charger.PlayChargerIncreasedSound(), _ => charger.IncreaseCharger() };
        _increaseChargerInstantScenario = new() { _ => charger.IncreaseChargerInstantAsync().Forget() };
        _increaseOneStepToFullChargerScenario = new() { _ => charger.PlayChargerIncreasedSound(), _ => charger.IncreaseCharger() };
        _increaseFinalChargerScenario = new() { _ => charger.PlayChargerIncreasedSound(), _ => charger.IncreaseCharger(), _ => _badge.Jump(0.3f, 0.4f, 0.74f) };
        _resetChargerScenario = new() { _ => Tween.Call(FlightSeconds).Of(this), _ => charger.Reset() };
        _transitionToRedScenario = new() { _ => _badge.PunchScale(new(0.12f), 0.4f, 4) };
        _finalIdleScenario = new() { _ => _badge.Jump(0.1f, 0.8f, 0.74f) };
        _shootFireBalls = new() { _ => Shoot() };
        _shootFireBallsWithDelay = new() { _ => Tween.Call(0.5f).Of(this), _ => Shoot() };
        _resetSuperBoosterScenario = new() { _ => PutBack() };
        Active = false;
        Content =
        [
            _badge, charger, .. _fireballOrigins, .. _fireballs, _increaseChargerScenario, _increaseChargerInstantScenario, _increaseOneStepToFullChargerScenario,
            _increaseFinalChargerScenario, _resetChargerScenario, _transitionToRedScenario, _finalIdleScenario, _shootFireBalls, _shootFireBallsWithDelay,
            _resetSuperBoosterScenario,
        ];
    }

    [Inject]
    public void Inject(TutorialTargets targets) => _targets = targets;

    /// <param name="pointsToActivate">The steps of its charger.</param>
    public void Initialize(int pointsToActivate)
    {
        Active = true;
        SignalBus.Get<ChameleonFireballPositionSetSignal>().Invoke(_fireballOrigins);
        _resetSuperBoosterScenario.Execute();
        _superBoosterChargerController.Initialize(pointsToActivate);
        _scenarioQueue.Clear();
    }

    public void Deinitialize() => Active = false;

    /// <summary>For a control with which the player fires a full charger.</summary>
    public void FireSuperBoosterInputSignal() => SignalBus.Get<SuperBoosterManuallyTriggeredSignal>().Invoke();

    protected override void OnActiveChanged()
    {
        base.OnActiveChanged();
        _subscriptions.Clear();
        _scenarioQueue.Clear();
        if (IsActive)
            _subscriptions
                .On<SuperChameleonActivatedSignal>(OnSuperChameleonActivated)
                .On(SignalBus.Get<ChargerIncreasedSignal>(), PlayFireAccumulationAnimation)
                .On<ResetChargerSignal>(OnChargerReset);
    }

    protected override void OnDestroyed()
    {
        _subscriptions.Dispose();
        base.OnDestroyed();
    }

    private void PlayFireAccumulationAnimation(SuperBoosterChargerState state, bool isManualTriggerOn, bool skipAnimation)
    {
        _isAnyAccumulationScenarioOnTheQueue = true;
        AddScenarioToQueue(state switch
        {
            SuperBoosterChargerState.FullyCharged => isManualTriggerOn ? [_increaseFinalChargerScenario, _finalIdleScenario] : [_increaseFinalChargerScenario],
            SuperBoosterChargerState.OneStepToFull => [_increaseOneStepToFullChargerScenario, _transitionToRedScenario],
            _ => [skipAnimation ? _increaseChargerInstantScenario : _increaseChargerScenario],
        });
    }

    private void OnSuperChameleonActivated() => AddScenarioToQueue([GetShootFireBallScenario(), _resetChargerScenario]);

    private void OnChargerReset()
    {
        _scenarioQueue.Clear();
        _resetSuperBoosterScenario.Execute();
    }

    private Scenario GetShootFireBallScenario() => _isAnyAccumulationScenarioOnTheQueue ? _shootFireBalls : _shootFireBallsWithDelay;

    private void AddScenarioToQueue(List<Scenario> scenarios)
    {
        _scenarioQueue.Enqueue(scenarios);
        if (!_isScenarioQueueOnGoing)
            ExecuteScenarioQueue().Forget();
    }

    // The scenarios of one list play together.
    private async Task ExecuteScenarioQueue()
    {
        _isScenarioQueueOnGoing = true;
        while (_scenarioQueue.TryDequeue(out var scenarios))
            await Task.WhenAll(scenarios.Select(scenario => scenario.ExecuteCommands()));
        (_isScenarioQueueOnGoing, _isAnyAccumulationScenarioOnTheQueue) = (false, false);
    }

    private void PutBack()
    {
        _superBoosterChargerController.Reset();
        foreach (var fireball in _fireballs)
            fireball.Active = false;
    }

    private Sequence Shoot()
    {
        SoundManager.Instance?.PlaySoundFx(SoundFxType.SuperChameleonFireStart);
        // The new slot is the last one of the holder.
        var holder = _targets.Find("Holder");
        var target = holder is { } seen ? ToLocal(new(seen.Right - seen.Height / 2, seen.Center.Y, 0)) : new(700, -120, 0);
        var volley = new Sequence().Of(this);
        foreach (var (index, fireball) in _fireballs.Index())
        {
            var (start, from) = (index * 0.12f, _fireballOrigins[index].Offset);
            volley.InsertCallback(start, () => (fireball.Active, fireball.Alpha) = (true, 1));
            volley.Insert(start, Tween.To(0, 1, FlightSeconds, way =>
            {
                fireball.Offset = Vector2.Lerp(from, new(target.X, target.Y), way) + new Vector2(0, MathF.Sin(way * MathF.PI) * 170);
                fireball.Scale = new(1 - way * 0.35f);
            }).Ease(Ease.InQuad));
            volley.InsertCallback(start + FlightSeconds, () => fireball.Active = false);
        }

        return volley.Callback(() => SoundManager.Instance?.PlaySoundFx(SoundFxType.SuperChameleonFireHit));
    }
}
