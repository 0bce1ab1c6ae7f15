using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Puzzle.Model;
using Oravine.Game.Puzzle.Model.Layout;
using Oravine.Game.Puzzle.Model.Signals;

namespace Oravine.Game.Puzzle.View.Queue;

/// <summary>
/// Anything that stands in a queue column: shooters, keys, locks, weights, fireworks. The pooled view follows its
/// entity; taps go to the rules, which answer with signals.
/// </summary>
public abstract class VedevIvuveQueueItemView : Component
{
    // Nearer than this, a place counts as reached.
    protected const float Nearness = 0.01f;

    private readonly Subscriptions _subscriptions = new();
    private CancellationTokenSource _cleanup = new();
    private UnlockConditionData? _unlockCondition;
    private Tween? _movingUp;
    private Tween? _turning;
    private Vector3? _movingUpTo;
    private bool _isMarked;

    public int EntityId { get; private set; }

    /// <summary>None while the view waits in its pool.</summary>
    public Entity? Entity { get; private set; }

    /// <summary>The item is on its way out and hears nothing any more.</summary>
    public bool IsBeingDestroyed { get; private set; }

    /// <summary>A booster carries it, so that its row leaves it alone.</summary>
    public virtual bool IsAloft => false;

    /// <summary>Cancelled when the view lets go of its entity.</summary>
    public CancellationToken CleanupToken => _cleanup.Token;

    /// <summary>The part that turns.</summary>
    public SceneObject RotationPivot { get => field ?? Owner; init; }

    public ScenarioBase? IdleScenario { get; init; }

    public ScenarioBase? HighlightScenario { get; init; }

    public ScenarioBase? UnHighlightScenario { get; init; }

    /// <summary>What the item plays for each kind of blocker that it can be or wear.</summary>
    public IReadOnlyList<BlockerViewScenarios> BlockersViewScenarios { get; set; } = [];

    /// <summary>Show how much is missing until the item is unlocked.</summary>
    public IReadOnlyList<TextRenderer> UnlockProgressTexts { get; set; } = [];

    protected LevelContext Level { get; private set; } = null!;

    public void Initialize(Entity entity, LevelContext level)
    {
        (Entity, EntityId, Level, IsBeingDestroyed) = (entity, entity.Id, level, false);
        _cleanup = new();
        ApplyColorMaterial();
        OnInitialize();
        Owner.Scale = level.Timing.QueueItemBaseScale;
        FollowUnlockProgress();
        SubscribeToSignals();
    }

    /// <summary>The item's exit begins: it is still seen, but hears nothing.</summary>
    public void CleanupPreAnimations()
    {
        if (IsBeingDestroyed || Entity == null)
            return;
        IsBeingDestroyed = true;
        if (_unlockCondition != null)
            _unlockCondition.Progress.OnValueChanged -= OnUnlockProgress;
        UnsubscribeFromSignals();
        OnCleanupPreAnimations();
    }

    /// <summary>The view lets go of its entity, before it goes back to its pool.</summary>
    public void Cleanup()
    {
        CleanupPreAnimations();
        foreach (var text in UnlockProgressTexts)
            text.Text = "";
        CleanTween();
        OnCleanup();
        (Entity, _unlockCondition, _movingUpTo, _isMarked) = (null, null, null, false);
        _cleanup.Cancel();
        _cleanup.Dispose();
    }

    /// <summary>Moves up to a place in the column; does nothing when it is there or on its way.</summary>
    public void ProgressInQueue(Vector3 place)
    {
        if (IsBeingDestroyed || IsAloft || IsNear(Owner.WorldPosition, place) || (_movingUpTo is { } target && IsNear(target, place)))
            return;
        CleanTween();
        _movingUpTo = place;
        PlayProgressInQueue(place);
    }

    /// <summary>Puts the item on a place without a way.</summary>
    public void SetPosition(Vector3 place) => Owner.WorldPosition = place;

    /// <summary>Turns to a rotation within some seconds, from wherever it looks now.</summary>
    public void SetRotationSmooth(Quaternion rotation, float seconds, bool rotateRoot, Ease ease)
    {
        _turning?.Kill();
        var start = (rotateRoot ? Owner : RotationPivot).WorldRotation;
        _turning = Tween.To(0f, 1f, seconds, t => SetRotation(Quaternion.Slerp(start, rotation, t), rotateRoot)).Ease(ease).Of(Owner);
    }

    /// <summary>Stands in a column or in a holder; keys and shooters that have set off don't.</summary>
    public bool IsWaiting => Entity != null && !IsBeingDestroyed
        && Level.Taps.LocationOf(EntityId) is QueueItemLocation.Queue or QueueItemLocation.Holder or QueueItemLocation.ExtraHolder;

    /// <summary>Whether the player could use the item now, so that it is shown awake.</summary>
    public bool ShouldBeHighlighted() => Entity != null && (IsAtHead || Level.State.MachineHolder.Contains(EntityId)
        || Level.State.ExtraHolder.Contains(EntityId) || Level.State.TreadmillMachines.Contains(EntityId));

    /// <summary>Whether it waits unlocked where a tap sends it, or where a booster lets the player choose it.</summary>
    public bool CanBeSent => IsWaiting && (_isMarked || ShouldBeHighlighted() && !Entity!.HasComponent<LockedComponent>());

    public BlockerViewScenarios? GetBlockerViewScenario(string? viewType)
    {
        foreach (var scenarios in BlockersViewScenarios)
        {
            if (scenarios.ViewType == viewType)
                return scenarios;
        }

        return null;
    }

    /// <summary>Whether it wears, or is, a blocker of this kind.</summary>
    public virtual bool IsBlockerViewType(string viewType) => GetBlockerViewScenario(viewType) != null;

    /// <summary>The player tapped it.</summary>
    public virtual void OnSelected()
    {
        Level.Container.TryResolve<IVibrationManager>()?.VibrateSelection();
        Level.Taps.Tap(EntityId);
    }

    public virtual void SetRotation(Quaternion rotation, bool rotateRoot) => (rotateRoot ? Owner : RotationPivot).WorldRotation = rotation;

    /// <summary>Plays the item's end. Its entity may be gone already.</summary>
    public virtual Task PlayDestroyAnimation() => Task.CompletedTask;

    public virtual void MarkItem(bool shouldMark)
    {
        if (Entity != null)
            (shouldMark || ShouldBeHighlighted() ? HighlightScenario : UnHighlightScenario).ExecuteSafe();
    }

    public virtual void PlayIdle() => IdleScenario.ExecuteSafe();

    protected bool IsAtHead
    {
        get
        {
            foreach (var column in Level.State.MachineQueue)
            {
                if (column is [var head, ..] && head == EntityId)
                    return true;
            }

            return false;
        }
    }

    protected int ColorIndex => Entity!.TryGetComponent<ColorComponent>(out var color) ? color.ColorIndex : 0;

    protected abstract void ApplyColorMaterial();

    protected virtual void OnInitialize() { }

    protected virtual void OnCleanupPreAnimations() { }

    protected virtual void OnCleanup() { }

    protected virtual void OnBecameHead() { }

    protected virtual void PlayProgressInQueue(Vector3 place) =>
        _movingUp = Level.Animations.PlayScheduled(Owner.FlyTo(place, Level.Timing.ProgressInQueue).OnComplete(() =>
        {
            if (IsAtHead)
                PlayIdle();
            SignalBus.Get<VedevIvuveQueueItemMovedUpSignal>().Invoke(EntityId);
        }));

    /// <summary>Ends all movements where they stand.</summary>
    protected virtual void CleanTween()
    {
        _movingUp?.Kill();
        _turning?.Complete();
        (_movingUp, _turning, _movingUpTo) = (null, null, null);
    }

    protected virtual void SubscribeToSignals()
    {
        _subscriptions
            .On(SignalBus.Get<VedevIvuveUnlockCompletedSignal>(), OnUnlockCompleted)
            .On(SignalBus.Get<VedevIvuveQueueItemViewClickedSignal>(), HearClick)
            .On(SignalBus.Get<VedevIvuveMachineBecameHeadSignal>(), HearHead)
            .On(SignalBus.Get<VedevIvuveMachinesMovedToExtraHolderSignal>(), OnMachinesMovedToExtraHolder)
            .On(SignalBus.Get<VedevIvuveMarkSelectableMachinesSignal>(), OnMarkSelectableMachines);
    }

    protected virtual void UnsubscribeFromSignals()
    {
        _subscriptions.Clear();
    }

    /// <summary>The tap counted; what the blockers on the item answer.</summary>
    protected virtual void OnClicked()
    {
        if (Entity!.HasComponent<HiddenShooterComponent>())
            GetBlockerViewScenario(ViewTypeIds.Hidden)?.ClickScenario.ExecuteSafe();
        ForWornBlockers(static blocker => blocker.ClickScenario.ExecuteSafe());
        if (ShouldBeHighlighted())
            PlayIdle();
    }

    protected void UpdateUnlockProgressDisplay()
    {
        if (_unlockCondition is not { } condition)
            return;
        foreach (var text in UnlockProgressTexts)
            text.Text = (condition.Goal - condition.Progress.Value).ToString();
    }

    protected override void OnDestroy()
    {
        if (Entity != null)
            Cleanup();
    }

    private static bool IsNear(Vector3 a, Vector3 b) => Vector3.DistanceSquared(a, b) < Nearness * Nearness;

    // Only a locked item has a condition that is its own.
    private void FollowUnlockProgress()
    {
        if (!Entity!.HasComponent<LockedComponent>() || !Entity.TryGetComponent<GroupComponent>(out var group))
            return;
        _unlockCondition = Level.Layout.UnlockConditions.Find(condition => condition.Id == group.GroupId);
        if (_unlockCondition == null)
            return;
        _unlockCondition.Progress.OnValueChanged += OnUnlockProgress;
        UpdateUnlockProgressDisplay();
    }

    private void OnUnlockProgress(int progress)
    {
        ForWornBlockers(static blocker => blocker.DamageScenario.ExecuteSafe());
        UpdateUnlockProgressDisplay();
    }

    private void OnUnlockCompleted(int groupId)
    {
        if (!Entity!.HasComponent<LockedComponent>() || !Entity.TryGetComponent<GroupComponent>(out var group) || group.GroupId != groupId)
            return;
        ForWornBlockers(static blocker => blocker.UnlockScenario.ExecuteSafe());
    }

    private void OnMachinesMovedToExtraHolder(IReadOnlyList<int> machineIds)
    {
        if (machineIds.Contains(EntityId))
            PlayIdle();
    }

    private void OnMarkSelectableMachines(IReadOnlySet<int>? machineIds) => MarkItem(_isMarked = machineIds?.Contains(EntityId) == true);

    private void ForWornBlockers(Action<BlockerViewScenarios> play)
    {
        if (Entity!.TryGetComponent<ViewComponent>(out var view) && GetBlockerViewScenario(view.ViewTypeId) is { } own)
            play(own);
        if (Entity.TryGetComponent<ExtraLayerViewComponent>(out var extra) && GetBlockerViewScenario(extra.ViewTypeId) is { } worn)
            play(worn);
    }

    private void HearClick(int entityId)
    {
        if (entityId == EntityId)
            OnClicked();
    }

    private void HearHead(int entityId)
    {
        if (entityId == EntityId)
            OnBecameHead();
    }
}
