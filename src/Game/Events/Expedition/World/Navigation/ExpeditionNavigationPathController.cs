/*
 * Turns a list of spawns into a guided ride of the camera, with the first spawn as the goal.
 * ShowNavigationAcrossPoints clears what was shown before, flies to the goal, drops a pin there if
 * it lies in fog, and then draws the line from the goal through the other spawns in the order of
 * the list. The paths are sought while the blocks are switched off; their segments are then drawn
 * one after another, as a tween moves the shadow target that the camera tracks. The same tween
 * feeds DotLine, so dots appear where the view is. The path items are kept until ClearAllLines.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.Looks;
using Oravine.Game.Events.Expedition.Models;
using Oravine.Game.Events.Expedition.World.Walking;

namespace Oravine.Game.Events.Expedition.World.Navigation;

/// <summary>Shows the player a way: the camera flies to its end and rides back along a dotted line.</summary>
public sealed class ExpeditionNavigationPathController : IExpeditionNavigationPathController, IDisposable
{
    private const float OriginOffset = 5;
    private const float MaxSampleDistance = 5;

    private readonly Subscriptions _subscriptions = new();
    private readonly INonLinearChapterInputController _chapterInputController;
    private readonly INavigationAssetController _navigationAssetController;
    private readonly INonLinearExpeditionFogController _fogController;
    private readonly INonLinearExpeditionAnalyticsProvider _analyticsProvider;
    /// <summary>
    /// Lives across the segments of a way, so the gap between dots carries on from one segment into
    /// the next.
    /// </summary>
    private readonly DotLine _line = new();
    private CameraTarget? _shadowCameraTarget;
    private bool _useNavigationAppearanceLogic = true;
    /// <summary>
    /// Below 1 there is no limit.
    /// </summary>
    private int _fogPathLimit;
    private ExpeditionNavigationPathItem? _currentLowerSortingPathItem;
    private ExpeditionNavigationPathItem? _currentHigherSortingPathItem;

    public ExpeditionNavigationPathController(
        INonLinearChapterInputController chapterInputController, INavigationAssetController navigationAssetController,
        INonLinearExpeditionFogController fogController, IExpeditionEventModel expeditionEventModel, INonLinearExpeditionAnalyticsProvider analyticsProvider)
    {
        (_chapterInputController, _navigationAssetController) = (chapterInputController, navigationAssetController);
        (_fogController, _analyticsProvider) = (fogController, analyticsProvider);
        _subscriptions
            .On(SignalBus.Get<ExpeditionHolderUpdatedSignal<ExpeditionChapterHolder>>(), holder => _shadowCameraTarget = holder.ShadowCameraTarget)
            .On<ExpeditionEnterSignal>(() =>
            {
                // Read anew on entering an expedition. Until the first signal the fields' own
                // values hold: lines are shown, without a limit.
                _useNavigationAppearanceLogic =
                    expeditionEventModel.GetToggleFromEventOptions(ExpeditionToggles.EventClientOptions.NAVIGATION_APPEARANCE_LOGIC_ACTIVE, true);
                _fogPathLimit = expeditionEventModel.GetIntFromEventOptions(ExpeditionToggles.EventClientOptions.FOG_PATH_LIMIT_NUMBER, 0);
            });
    }

    public void Dispose() => _subscriptions.Dispose();

    /// <summary>
    /// The items go back to the pool, where another way may take them, so the references here have
    /// to be dropped too. Without Forget the next line would measure its first dot from the last
    /// dot of the old one.
    /// </summary>
    public void ClearAllLines()
    {
        (_currentLowerSortingPathItem, _currentHigherSortingPathItem) = (null, null);
        _line.Forget();
        _navigationAssetController.ClearNavigationPathItems();
    }

    public async Task ShowNavigationAcrossPoints(RouteToInteraction routeToInteraction, string source)
    {
        ClearAllLines();
        if (routeToInteraction.SpawnsRoute is not [var first, ..] spawns)
            return;
        // Without a container for the lines or a shadow to follow, the camera still goes to the
        // goal, but nothing is drawn or reported.
        if (!_useNavigationAppearanceLogic || !_navigationAssetController.HasValidAsset() || !_shadowCameraTarget.Exists())
        {
            await _chapterInputController.FlyToPosition(new(first.Position.X, first.Position.Y));
            return;
        }

        var style = source == ExpeditionNavigationSources.EXTERNAL ? ExpeditionNavigationStyle.EXTERNAL : ExpeditionNavigationStyle.EXPEDITION;
        // Taken before the flight, while the report goes out after the line is finished.
        _analyticsProvider.SaveCountdownGameTime(TimestampType.NAVIGATION_PRESENTATION);
        await PointToTarget(first, _shadowCameraTarget, style);
        var withDots = spawns.Count >= 2 && !IsFogLimitReached(spawns);
        if (withDots)
            await ShowNavigationAsync(spawns, _shadowCameraTarget, style);
        _analyticsProvider.TrackNavigationHelperPresented(routeToInteraction, source, withDots);
    }

    /// <summary>
    /// Hidden spawns count only if the goal itself is hidden. With a limit of 2, a hidden goal and
    /// one more hidden spawn leave out the line; with a visible goal it is drawn, however many
    /// hidden ones follow.
    /// </summary>
    private bool IsFogLimitReached(List<IInteractionItemSpawnHolder> spawns) =>
        _fogPathLimit >= 1 && spawns[0].IsHiddenByFog && spawns.Count(spawn => spawn.IsHiddenByFog) >= _fogPathLimit;

    private async Task PointToTarget(IInteractionItemSpawnHolder spawn, CameraTarget shadow, ExpeditionNavigationStyle style)
    {
        // The camera flies to where the shadow stands, so the shadow has to be moved first.
        shadow.Owner.WorldPosition = spawn.Position;
        await _chapterInputController.FlyToTarget(shadow);
        if (!spawn.IsHiddenByFog || await _navigationAssetController.GetNavigationPathItem(style) is not { } pin)
            return;
        // A used item had its pin switched off in OnDisable, so besides the owner the pin has to
        // be switched on again.
        pin.Owner.WorldPosition = spawn.Position;
        pin.Owner.Active = true;
        pin.DropNavigationPin();
    }

    private async Task ShowNavigationAsync(List<IInteractionItemSpawnHolder> spawns, CameraTarget shadow, ExpeditionNavigationStyle style)
    {
        // Loading runs beside the search for the way. It is awaited before Begin, as the gap and
        // the retrace steps are mere fallbacks until the library is there.
        var library = _navigationAssetController.LoadNavigationLibrary();
        var segments = await GetNavigationPathDatas(spawns);
        await library;
        _chapterInputController.UpdateCurrentCameraTarget(shadow, forceTargetTracking: true);
        _line.Begin(_navigationAssetController.GetDotGap(), _navigationAssetController.GetPathRetraceSteps());
        foreach (var segment in segments)
            await DrawLineAcrossPoints(segment, shadow, style);
        // The shadow may have been destroyed during the ride. The default target is restored in
        // either case.
        if (shadow.Exists())
            await _chapterInputController.FlyToTarget(shadow);
        _chapterInputController.RestoreDefaultCameraTarget();
    }

    /// <summary>Finds the way as if nothing stood on it that will be gone by then.</summary>
    private async Task<List<ExpeditionNavigationPathConfig>> GetNavigationPathDatas(List<IInteractionItemSpawnHolder> spawns)
    {
        SetBlocks(spawns, enabled: false);
        try
        {
            await Wait.Frames(2);
            // The list is filled inside the try, so the paths are sought before the blocks come
            // back. Three spawns give two segments: first to second, and second to third.
            return [.. spawns.Zip(spawns.Skip(1), FindSegment)];
        }
        finally
        {
            // Else the character could walk into the fog afterwards.
            SetBlocks(spawns, enabled: true);
        }
    }

    private void SetBlocks(List<IInteractionItemSpawnHolder> spawns, bool enabled)
    {
        // A spawn under fog keeps its own blocks off even when the others get theirs back. The
        // fog's blocks are left to the fog controller.
        foreach (var spawn in spawns)
            spawn.SetAvailableBlocksEnabled(enabled && !spawn.IsHiddenByFog);
        _fogController.SetAvailableBlocksEnabled(spawns, enabled);
    }

    private static ExpeditionNavigationPathConfig FindSegment(IInteractionItemSpawnHolder from, IInteractionItemSpawnHolder to)
    {
        NavMeshExtensions.TryFindPath(from.Position, to.Position, OriginOffset, MaxSampleDistance, NavMesh.AllAreas, out var path);
        // The positions of the spawns frame the corners, so a segment has at least two points.
        // With no corners it is the straight line between them.
        return new([from.Position, .. path.Corners, to.Position], from.IsHiddenByFog, to.IsHiddenByFog);
    }

    private async Task DrawLineAcrossPoints(ExpeditionNavigationPathConfig segment, CameraTarget shadow, ExpeditionNavigationStyle style)
    {
        if (await PreparePathItem(segment.UseHigherSortingOrder, style) is not { } item)
            return;
        // The item judges by the segment which dots lie too near to an open end, so it has to know
        // it before DrawInto tries the first dot.
        item.SetPathConfig(segment);
        item.Owner.Active = true;
        _line.DrawInto(item, segment.PathOrigin);
        for (var i = 1; i < segment.PathPoints.Count && shadow.Exists(); i++)
            await MoveBetweenTwoPoints(segment.PathPoints[i - 1], segment.PathPoints[i], shadow, item.PathDrawSpeed);
    }

    /// <summary>One line lies below the fog and one above it.</summary>
    private async Task<ExpeditionNavigationPathItem?> PreparePathItem(bool isHigher, ExpeditionNavigationStyle style)
    {
        // Segments that touch fog share the higher item, the others share the lower one. If no
        // item could be had the field stays null, and the next such segment asks again.
        if ((isHigher ? _currentHigherSortingPathItem : _currentLowerSortingPathItem) is { } known)
            return known;
        var item = await _navigationAssetController.GetNavigationPathItem(style);
        item?.SetSortingOrder(isHigher);
        return isHigher ? _currentHigherSortingPathItem = item : _currentLowerSortingPathItem = item;
    }

    /// <summary>
    /// The time is the distance over the speed, so the ride is even across long and short pieces:
    /// 25 units at a speed of 10 take 2.5 seconds.
    /// </summary>
    private Task MoveBetweenTwoPoints(Vector3 origin, Vector3 target, CameraTarget shadow, float speed) =>
        Tween.To(0f, 1f, Vector3.Distance(origin, target) / speed, value =>
        {
            var point = Vector3.Lerp(origin, target, Math.Clamp(value, 0, 1));
            shadow.Owner.WorldPosition = point;
            _line.TryEmitDot(point);
        }).Ease(Ease.Linear).Of(shadow).Finished();
}
