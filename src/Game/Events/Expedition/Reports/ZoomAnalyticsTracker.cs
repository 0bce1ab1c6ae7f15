/*
 * Turns the start, updates and end of a pinch into reports to the analytics provider.
 * TrackZoomStarted opens a zoom record and a limit record, TrackZoomUpdated keeps the limit
 * current and reports a push once it turns back, and TrackZoomEnded starts a delayed send. A new
 * pinch within that delay cancels the send and carries on with the same records. Drags come in
 * through the same three steps, which do nothing.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Expedition.LiveOp;
using Oravine.Game.Events.Expedition.World;

namespace Oravine.Game.Events.Expedition.Reports;

/// <summary>Hears of every pinch on the map.</summary>
public interface IZoomAnalyticsTracker
{
    void TrackZoomStarted(IOrthographicCameraController camera);

    void TrackZoomUpdated(IOrthographicCameraController camera);

    void TrackZoomEnded(IOrthographicCameraController camera);
}

/// <summary>Makes one report of pinches that follow each other closely, and one of each push past the limits.</summary>
public sealed class ZoomAnalyticsTracker(IExpeditionAnalyticsProvider analyticsProvider, ITimeProvider time) : IZoomAnalyticsTracker
{
    private ZoomEventData? _zoom;
    private ZoomLimitEventData? _limit;
    private CancellationTokenSource? _sending;

    public void TrackZoomStarted(IOrthographicCameraController camera)
    {
        // A record that is still here belongs to a pinch waiting to be sent. Its start is kept, so
        // a zoom from 5 to 7 and, half a second later, one from 7 to 4 make one report from 5 to
        // 4.
        if (_zoom != null)
        {
            _sending?.CancelAndDispose();
            _sending = null;
            return;
        }

        _zoom = new(time.Now, camera.CameraSize);
        _limit = new(time.Now, camera.CameraSizeEscape, camera.CameraSizeEscapeNormalized);
    }

    public void TrackZoomUpdated(IOrthographicCameraController camera)
    {
        if (_limit == null)
            return;

        // It holds the farthest push now.
        var escape = camera.CameraSizeEscapeNormalized;
        // Readings of 0.3, 0.5 and 0.4 report the 0.5 at the third; a following 0.2 reports
        // nothing, as the push was falling already. The check has to come before UpdateLimitData,
        // which overwrites the peak.
        if (_limit.CheckForDirectionChange(escape) && escape < _limit.EscapeNormalized)
            analyticsProvider.TrackNavigationZoomLimit(_limit);
        _limit.UpdateLimitData(time.Now, camera.CameraSizeEscape, escape);
    }

    public void TrackZoomEnded(IOrthographicCameraController camera)
    {
        if (_zoom == null)
            return;
        _zoom.AppendActionEnd(time.Now, camera.CameraSize);
        _sending = new();
        SendLater(_zoom, camera, _sending.Token).Forget();
    }

    private async Task SendLater(ZoomEventData zoom, IOrthographicCameraController camera, CancellationToken cancelled)
    {
        await Wait.UnscaledSeconds(ZoomEventData.MaxMergeTimeMilliseconds / 1000.0, cancelled);
        analyticsProvider.TrackNavigationZoom(zoom, camera);
        // A push that was still growing at the last update never turned back, so TrackZoomUpdated
        // has not reported it.
        if (_limit is { } limit && limit.EscapeNormalized > limit.PreviousEscapeNormalized)
            analyticsProvider.TrackNavigationZoomLimit(limit);
        (_zoom, _limit, _sending) = (null, null, null);
    }
}

/// <summary>Hears of every drag of the map.</summary>
public interface IScrollAnalyticsTracker
{
    void TrackScrollStarted(IOrthographicCameraController camera);

    void TrackScrollUpdated(IOrthographicCameraController camera);

    void TrackScrollEnded(IOrthographicCameraController camera);
}

/// <summary>Drags are too many to be worth a report.</summary>
public sealed class ScrollAnalyticsTracker : IScrollAnalyticsTracker
{
    public void TrackScrollStarted(IOrthographicCameraController camera)
    {
    }

    public void TrackScrollUpdated(IOrthographicCameraController camera)
    {
    }

    public void TrackScrollEnded(IOrthographicCameraController camera)
    {
    }
}
