using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.Models;

namespace Oravine.Game.Events.Expedition.World.Characters;

/// <summary>Puts the character into the chapter, walks it along ways that were laid down, and plays what it does.</summary>
public class CharacterController : ICharacterController, IDisposable
{
    private readonly IExpeditionInfoModel _expeditionInfoModel;
    private readonly Dictionary<string, ExpeditionMovementConfig> _replacedMovementConfig = [];
    private readonly Dictionary<string, ReplacedCharacterAnimationConfig?> _replacedAnimationConfig = [];
    private IReadOnlyList<ExpeditionSpawnHolder> _spawnHolders = [];
    private Tween? _autoMovementTween;

    public CharacterController(IExpeditionInfoModel expeditionInfoModel)
    {
        _expeditionInfoModel = expeditionInfoModel;
        Subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionCharacterHolder>>(), OnHolderUpdated)
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => OnChapterUpdated(holder))
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionItemStateHolder>>(), OnExpeditionItemStateHolder)
            .On(SignalBus.Get<ExpeditionRemoveItemStateHolderSignal>(), OnExpeditionRemoveItemStateHolderSignal);
    }

    protected Subscriptions Subscriptions { get; } = new();

    /// <summary>None before a run, and after it.</summary>
    protected ExpeditionCharacterHolder? CharacterHolder
    {
        get => field.Exists() ? field : null;
        private set;
    }

    protected ExpeditionCharacterAnimator Animator { get; } = new();

    /// <summary>Where the selected item stands.</summary>
    protected virtual IInteractionItemSpawnHolder CurrentSpawn => _spawnHolders[_expeditionInfoModel.SelectedInteractionInfo!.ItemIndex];

    protected Vector3 ItemPosition => CurrentSpawn is { ItemContainer: { } item } ? item.WorldPosition : CurrentSpawn.Position;

    public void Dispose()
    {
        Subscriptions.Dispose();
        GC.SuppressFinalize(this);
    }

    public async Task MoveToNextInteractionAsync(int previousItemIndex)
    {
        if (CharacterHolder == null)
            return;
        var current = _expeditionInfoModel.SelectedInteractionInfo!.ItemIndex;
        for (var index = previousItemIndex + 1; index <= current; index++)
        {
            if (GetMovementPoints(index) is { Count: > 0 } points)
                await RunAnimationByPoints(points, withItem: index == current, CharacterAction.MOVE);
        }

        Animator.StopLastActionAnimation();
    }

    public async Task MoveWithConfigAsync(ExpeditionMovementConfig? movementConfig, CharacterAction characterAction)
    {
        if (movementConfig is not { MovementPointConfigs: { Count: > 0 } points })
            return;

        // The walk itself goes on when its time is over.
        var walk = RunAnimationByPoints(points, withItem: true, characterAction);
        await Task.WhenAny(walk, Wait.Seconds(points.Sum(point => point.Duration)));
        if (walk.IsCompleted)
            await walk;
        else
            walk.Forget("Expedition");
        Animator.StopLastActionAnimation();
    }

    public virtual void SetStartPosition()
    {
        for (var index = _expeditionInfoModel.SelectedInteractionInfo?.ItemIndex ?? -1; index >= 0; index--)
        {
            if (GetMovementPoints(index) is not { Count: > 0 } points)
                continue;
            if (points.FindLast(point => point.TargetPoint.Exists())?.TargetPoint is { } target)
                CharacterHolder?.Owner.WorldPosition = target.WorldPosition;
            return;
        }
    }

    public virtual void RunIdleAnimation()
    {
        if (CharacterHolder != null)
            Animator.RunAnimationByAction(CharacterAction.IDLE, ItemPosition, null).Forget("Expedition");
    }

    public Task RunCharacterAnimationByAction(CharacterAction action) => Animator.RunAnimationByAction(action, ItemPosition, null);

    public Task RunInteractionAnimation()
    {
        var replaced = _replacedAnimationConfig.GetValueOrDefault(_expeditionInfoModel.SelectedInteractionInfo!.SpawnId);
        string?[] ids = [replaced?.InteractionFromStateHolder, replaced?.InteractionFromItemConfig, replaced?.InteractionFromLibraryConfig];
        return Animator.RunAnimationByAction(CharacterAction.INTERACTION, ItemPosition, Array.Find(ids, Animator.ValidateAnimationId));
    }

    public void SetCharacterActive(bool isActive) => CharacterHolder?.Owner.Active = isActive;

    protected virtual void OnChapterUpdated(ExpeditionChapterHolder chapterHolder)
    {
        _replacedMovementConfig.Clear();
        _replacedAnimationConfig.Clear();
        _spawnHolders = chapterHolder.SpawnHolders;
    }

    private void OnHolderUpdated(ExpeditionCharacterHolder holder)
    {
        CharacterHolder = holder;
        Animator.Init(holder);
    }

    private void OnExpeditionItemStateHolder(ExpeditionItemStateHolder stateHolder)
    {
        if (stateHolder.ReplacedMovementConfig is { MovementPointConfigs.Count: > 0 } movement)
            _replacedMovementConfig[stateHolder.SpawnId] = movement;
        else
            _replacedMovementConfig.Remove(stateHolder.SpawnId);
        _replacedAnimationConfig[stateHolder.SpawnId] = stateHolder.ReplacedCharacterAnimationConfig;
    }

    private void OnExpeditionRemoveItemStateHolderSignal(string spawnId)
    {
        _replacedMovementConfig.Remove(spawnId);
        _replacedAnimationConfig.Remove(spawnId);
    }

    private List<ExpeditionMovementPointConfig>? GetMovementPoints(int index) => index < 0 ? null
        : (_replacedMovementConfig.GetValueOrDefault($"{index}") ?? _spawnHolders[index].MovementConfig).MovementPointConfigs;

    private async Task RunAnimationByPoints(IReadOnlyList<ExpeditionMovementPointConfig> points, bool withItem, CharacterAction action)
    {
        foreach (var point in points)
        {
            if (CharacterHolder is not { } holder)
                return;
            if (!withItem && point.SkipWaypointWithoutInteractable)
                continue;

            var movement = MoveToPoint(holder, point);
            await Animator.RunAnimationByAction(action, point.TargetPoint?.WorldPosition ?? holder.Owner.WorldPosition, point.AnimationName);
            if (movement != null)
                await movement.Finished();
        }
    }

    private Tween? MoveToPoint(ExpeditionCharacterHolder holder, ExpeditionMovementPointConfig point)
    {
        if (!point.TargetPoint.Exists() || point.WithoutMoving)
            return null;

        _autoMovementTween?.Kill();
        var target = point.TargetPoint.WorldPosition;
        var (duration, ease) = point.ForceTimeBasedMovement
            ? (point.Duration, point.EaseType)
            : (Vector3.Distance(holder.Owner.WorldPosition, target) * holder.DefaultMoveSpeed, holder.DefaultEaseType);
        return _autoMovementTween = holder.Owner.MoveToWorld(target, duration).Ease(ease);
    }
}
