/*
 * Turns taps on the ground, and requests to go to a spawn, into a walk or a warp of the
 * character's agent. Both routes meet in TryMoveToPoint, which asks the free-move manager for a
 * path, signals a place that can't be reached, and chooses walk or warp by the length of the path.
 * The spawns and the click effect are replaced whenever a chapter comes in through
 * OnChapterUpdated. Two fields hold state between calls: _movements counts the moves under way,
 * and _lastAnimationName carries the clip's name from tick to tick until a rest clears it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Events.Expedition.Gestures;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World.Items;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Characters;

/// <summary>Walks the character where the player taps, and to the items. A long way is not walked: it appears at its end.</summary>
public sealed class NonLinearCharacterController : CharacterController, INonLinearCharacterController
{
    // A tap this near to the ground is on it.
    private const float GroundDistance = 0.1f;
    /// <summary>
    /// In world units. Strictly nearer to its item than this, for example 0.3 away, the character
    /// has no useful direction in which to face it.
    /// </summary>
    private const float SamePlace = 0.5f;

    private readonly INonLinearExpeditionAnalyticsProvider _expeditionAnalyticsProvider;
    private readonly INonLinearExpeditionInfoModel _expeditionInfoModel;
    private readonly IFreeMoveManager _freeMoveManager;
    private readonly IUpdateTicker _updateTicker;
    private readonly IExpeditionCancellationTokenProvider _expeditionCancellationTokenProvider;
    /// <summary>
    /// Empty until the first chapter comes, so that MoveToSpawn finds nothing and completes at once
    /// instead of failing on null.
    /// </summary>
    private IReadOnlyDictionary<string, NonLinearSpawnHolder> _nonLinearSpawnHolders = new Dictionary<string, NonLinearSpawnHolder>();
    private ExpeditionNonLinearClickEffect? _clickFx;
    private bool _isUiLocked;
    private string? _lastAnimationName;
    /// <summary>
    /// A count and not a flag, because a new tap can start a move while an earlier one is still
    /// awaited: going 1, 2, 1 it still says "moving" until the last one ends.
    /// </summary>
    private int _movements;

    public NonLinearCharacterController(
        INonLinearExpeditionAnalyticsProvider expeditionAnalyticsProvider, INonLinearExpeditionInfoModel expeditionInfoModel, IFreeMoveManager freeMoveManager,
        IUpdateTicker updateTicker, IExpeditionCancellationTokenProvider expeditionCancellationTokenProvider) : base(expeditionInfoModel)
    {
        (_expeditionAnalyticsProvider, _expeditionInfoModel, _freeMoveManager) = (expeditionAnalyticsProvider, expeditionInfoModel, freeMoveManager);
        (_updateTicker, _expeditionCancellationTokenProvider) = (updateTicker, expeditionCancellationTokenProvider);
        Subscriptions
            .On(SignalBus.Get<ExpeditionPlayerActionSignal>(), OnPlayerActionSignal)
            .On(SignalBus.Get<ExpeditionUiLockStateSignal>(), isLocked => _isUiLocked = isLocked);
    }

    /// <summary>
    /// Without an agent this is the origin, which a caller can't tell from a character that stands
    /// there.
    /// </summary>
    public Vector3 CharacterPosition => Agent?.Position ?? Vector3.Zero;

    public bool IsCharacterMoving => _movements > 0;

    /// <summary>
    /// Needs a selected interaction whose spawn is in the present chapter. The indexer throws on an
    /// unknown id, where MoveToSpawn does nothing.
    /// </summary>
    protected override IInteractionItemSpawnHolder CurrentSpawn => _nonLinearSpawnHolders[_expeditionInfoModel.SelectedInteractionInfo!.SpawnId];

    private NavMeshAgent? Agent => CharacterHolder?.NavMeshAgent;

    /// <summary>
    /// Without a holder a fresh config stands in, so the distance checks work with its default
    /// values.
    /// </summary>
    private ExpeditionFreeMoveConfig FreeMoveConfig => CharacterHolder?.FreeMoveConfig ?? new();

    public void SetNavMeshAgentActive(bool isActive) => Agent?.Enabled = isActive;

    public void SetNavMeshAgentPosition(Vector3 position) => Agent?.Owner.WorldPosition = position;

    public override void SetStartPosition()
    {
        // The spawn itself may lie off the walkable ground, so the nearest place on it is taken.
        // If none is in range the character stays where it is, and the agent is initialised all
        // the same.
        if (NavMesh.SamplePosition(CurrentSpawn.Position, FreeMoveConfig.MaxDestinationSampleDistance, out var place))
            CharacterHolder?.Owner.WorldPosition = place;
        _freeMoveManager.InitAgent(Agent);
    }

    /// <summary>Faces the present item, unless the character stands where that was.</summary>
    public override void RunIdleAnimation()
    {
        if (CharacterHolder is { } holder && Vector3.Distance(holder.Owner.WorldPosition, ItemPosition) < SamePlace)
        {
            RestAfterMove();
            return;
        }

        // The idle clip replaces the walking one, so the next walk must not start with the old
        // clip's name, or its first tick could skip the animation.
        _lastAnimationName = null;
        base.RunIdleAnimation();
    }

    /// <summary>
    /// An unknown spawn or a missing agent is no error: the task is complete at once and nothing
    /// moves.
    /// </summary>
    public Task MoveToSpawn(string spawnId) => Agent is { } agent && _nonLinearSpawnHolders.TryGetValue(spawnId, out var spawn)
        ? MoveToClosestReachablePoint(agent, new(spawn.Position.X, spawn.Position.Y))
        : Task.CompletedTask;

    protected override void OnChapterUpdated(ExpeditionChapterHolder chapterHolder)
    {
        base.OnChapterUpdated(chapterHolder);
        (_nonLinearSpawnHolders, _clickFx) = (chapterHolder.NonLinearSpawnHolders, chapterHolder.ClickFx);
    }

    private void OnPlayerActionSignal(ExpeditionPlayerActionSignalPayload action)
    {
        // Taps on an item and navigation gestures are left to others. Nobody awaits the move, so
        // its failures end in Forget.
        if (!_isUiLocked && !action.Navigation && action.SelectedItem == null)
            TryMoveToPoint(new(action.SelectedPoint.X, action.SelectedPoint.Y), isPathClick: true, action.FogClicked).Forget("Expedition");
    }

    private async Task TryMoveToPoint(Vector2 target, bool isPathClick, bool isFogClicked)
    {
        // Kept apart from the path check because the signal hands it on: listeners can tell a tap
        // beside the ground from one on ground to which no path leads.
        var isOnGround = NavMesh.SamplePosition(new(target, 0), GroundDistance, out _);
        if (!isOnGround || !_freeMoveManager.CanReachDestinationOnNavMesh(target, out var path))
        {
            SignalBus.Get<NonLinearUnreachableAreaClickedSignal>().Invoke(isOnGround, isFogClicked);
            ShowClick(target, isPointReachable: false);
            return;
        }

        // Whatever ends the walk: a character that counts as moving would never get its marker back.
        _movements++;
        try
        {
            ShowClick(target, isPointReachable: true);
            // Measured along the path, not straight: with the default of 25, a place 5 units away
            // behind a detour of 30 is warped to. Exactly 25 warps too, 24.9 is walked.
            var isWarp = NavMeshExtensions.GetTotalDistance(path) >= FreeMoveConfig.MaxDistanceAllowedToWalk;
            SignalBus.Get<NonLinearCharacterMoveSignal>().Invoke(isWarp);
            await (isWarp ? DoWarpAsync(target, isPathClick) : DoMoveAsync(target));
        }
        catch (OperationCanceledException)
        {
            // The player has left the expedition.
        }
        finally
        {
            // Also runs when the move was cancelled or failed. Exceptions other than cancellation
            // still go on to the caller.
            _movements--;
        }
    }

    private void ShowClick(Vector2 place, bool isPointReachable)
    {
        if (_clickFx.Exists())
            _clickFx.ShowEffectAtPosition(new(place, 0), isPointReachable);
    }

    private async Task DoMoveAsync(Vector2 target)
    {
        // Animates for the length of the walk. The handler must come off in the finally block, or
        // it would go on ticking after a cancelled walk.
        _updateTicker.Tick += UpdateCharacterMoveAnimation;
        try
        {
            await _freeMoveManager.StartMove(target, _expeditionCancellationTokenProvider.Token);
        }
        finally
        {
            _updateTicker.Tick -= UpdateCharacterMoveAnimation;
        }

        // Reached when StartMove ends without throwing, so a cancelled walk starts no idle
        // animation.
        RestAfterMove();
    }

    private async Task DoWarpAsync(Vector2 target, bool isPathClick)
    {
        // Tracked before the warp begins, so one that is cancelled later has been counted as well.
        _expeditionAnalyticsProvider.TrackTeleportMovement(fromPopup: false, withinChapter: true, insideMainRoad: true, isPathClick);
        // The order matters: this scenario ends before the character changes its place, and the
        // other one starts after it has arrived.
        await FreeMoveConfig.PreTeleportScenario.ExecuteCommandsSafe();
        await _freeMoveManager.StartWarp(target, _expeditionCancellationTokenProvider.Token);
        await FreeMoveConfig.PostTeleportScenario.ExecuteCommandsSafe();
        RestAfterMove();
    }

    /// <summary>After a walk of its own the character turns to the player.</summary>
    private void RestAfterMove()
    {
        // The animator is given a point one unit below the character to look at: standing at (4,
        // 7) it looks to (4, 6).
        _lastAnimationName = null;
        if (CharacterHolder is { } holder)
            Animator.RunAnimationByAction(CharacterAction.IDLE, holder.Owner.WorldPosition - Vector3.UnitY, null).Forget("Expedition");
    }

    private void UpdateCharacterMoveAnimation()
    {
        // Looks at the agent's steering target, so the direction follows the bends of the path.
        // The returned name goes into the next tick, so that a clip already playing can be
        // skipped.
        if (Agent is { IsStopped: false } agent)
            _lastAnimationName = Animator.RunAnimationByActionOrSkip(CharacterAction.MOVE, agent.SteeringTarget, null, _lastAnimationName);
    }

    private async Task MoveToClosestReachablePoint(NavMeshAgent agent, Vector2 target)
    {
        // Takes the end of the path if there is one, else the best place around the target. If
        // both fail the target stays as it was, and TryMoveToPoint then reports it as unreachable.
        if (_freeMoveManager.CanReachDestinationOnNavMesh(target, out var path))
            target = NavMeshExtensions.GetEndOfPath(path);
        else if (GetClosestReachablePoint(new(target, 0)) is { } reachable)
            target = reachable;

        // Straight distance to the corrected target: with the default of 3, a character 2.9 away
        // stays and one exactly 3 away goes.
        if (Vector2.Distance(new(agent.Position.X, agent.Position.Y), target) >= FreeMoveConfig.MinInteractionTeleportDistance)
            await TryMoveToPoint(target, isPathClick: false, isFogClicked: false);
    }

    /// <summary>
    /// Tries four places around the target and returns the one with the shortest path from the
    /// character, or null when none can be reached.
    /// </summary>
    private Vector2? GetClosestReachablePoint(Vector3 target)
    {
        Vector2? closest = null;
        var shortest = float.MaxValue;
        foreach (var offset in NavMeshExtensions.GetFourPointOffsets(FreeMoveConfig.SampleOriginOffsetFromSpawn))
        {
            // The last test binds the distance as well as comparing it. On a tie the earlier place
            // stays: of paths 12, 9 and 9 the second wins.
            if (!NavMesh.SamplePosition(target + offset, FreeMoveConfig.MaxDestinationSampleDistance, out var sample)
                || !_freeMoveManager.CanReachDestinationOnNavMesh(new(sample.X, sample.Y), out var path)
                || NavMeshExtensions.GetTotalDistance(path) is var distance && distance >= shortest)
                continue;
            (closest, shortest) = (new(sample.X, sample.Y), distance);
        }

        return closest;
    }
}
