/*
 * Keeps one download handler per event and finds through it the main pop-up that can be shown now.
 * Theme updates add assets to the event's handler and start a download in the background, while
 * lookups only check what is cached already. An older theme therefore stays in use until a newer
 * one is ready.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Home.Social.InviteFriends.LiveOps;

/// <summary>Fetches the pop-ups that the events' themes bring.</summary>
public interface IInviteFriendsAssetService
{
    /// <summary>False until the event's pop-up is on this device.</summary>
    bool TryGetMainPopupAsset(string eventId, [NotNullWhen(true)] out IAsset? asset);

    /// <summary>It comes with the game.</summary>
    bool TryGetWelcomeChallengePopupAsset([NotNullWhen(true)] out IAsset? asset);

    /// <summary>Fetches what is new in the theme, in the background.</summary>
    void OnAssetUpdate(string eventId, IReadOnlyList<LiveOpThemeAssetData>? themeAssets);

    /// <summary>
    /// Also takes the given theme assets into the event's handler, and creates the handler if there
    /// is none; it doesn't start a download.
    /// </summary>
    ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string eventId, IReadOnlyList<LiveOpThemeAssetData>? themeAssets);
}

/// <inheritdoc cref="IInviteFriendsAssetService"/>
public sealed class InviteFriendsAssetService(IAssetManager assetManager, IRemoteBundlesService remoteBundlesService, ILogger logger) : IInviteFriendsAssetService
{
    /// <summary>
    /// Handlers stay for the life of the service, so the themes that an event had before remain
    /// available as a fallback.
    /// </summary>
    private readonly Dictionary<string, InviteFriendsAssetDownloadHandler> _downloadHandlersByEventId = [];

    public bool TryGetMainPopupAsset(string eventId, [NotNullWhen(true)] out IAsset? asset)
    {
        // Assigned first because the lookup is skipped when the event has no handler; the
        // comparison with true then turns that null into false.
        asset = null;
        return _downloadHandlersByEventId.GetValueOrDefault(eventId)?.TryGetAsset(out asset) == true;
    }

    public bool TryGetWelcomeChallengePopupAsset([NotNullWhen(true)] out IAsset? asset)
    {
        asset = new ResourceAsset("WelcomeChallengePopup");
        return true;
    }

    /// <summary>
    /// Nobody waits for the result. Download catches its own exceptions and turns them into a
    /// failed result.
    /// </summary>
    public void OnAssetUpdate(string eventId, IReadOnlyList<LiveOpThemeAssetData>? themeAssets) => GetAssetDownloadHandler(eventId, themeAssets).Download().Forget();

    /// <summary>
    /// Each call returns the same handler for an event id, so the event's own loading and the
    /// background updates work on one list. A null theme adds nothing.
    /// </summary>
    public ILiveOpAssetDownloadHandler GetAssetDownloadHandler(string eventId, IReadOnlyList<LiveOpThemeAssetData>? themeAssets)
    {
        if (!_downloadHandlersByEventId.TryGetValue(eventId, out var handler))
            _downloadHandlersByEventId[eventId] = handler = new(eventId, logger, assetManager, remoteBundlesService);
        foreach (var themeAsset in themeAssets ?? [])
            handler.TryUpdateAssets(themeAsset.Url ?? "");
        return handler;
    }
}

/// <summary>The pop-ups of one event, which may get a new theme while it runs. The latest that is ready is shown.</summary>
public sealed class InviteFriendsAssetDownloadHandler(string eventId, ILogger logger, IAssetManager assetManager, IRemoteBundlesService remoteBundlesService)
    : RequiredAssetDownloadHandler(eventId, assetManager, requiredAssets: null, logger)
{
    private const string MainPopupAssetKey = "main";

    /// <summary>
    /// In order of arrival, which the search for the latest theme relies on.
    /// </summary>
    private readonly List<RemoteAsset> _assets = [];

    public void TryUpdateAssets(string url)
    {
        var asset = remoteBundlesService.Register(url).GetAsset(MainPopupAssetKey);
        if (!_assets.Contains(asset))
            _assets.Add(asset);
    }

    /// <summary>
    /// Searches from the end. With themes A and B registered in that order and only A cached, A is
    /// returned; once B is cached too, B is.
    /// </summary>
    public bool TryGetAsset([NotNullWhen(true)] out IAsset? asset) => (asset = _assets.FindLast(_assetManager.IsCached)) != null;

    /// <summary>
    /// Downloads one after another, skips what is cached and stops at the first failure, leaving
    /// the later assets for another call. A theme that comes meanwhile isn't in the copied list,
    /// but its own OnAssetUpdate starts a further download.
    /// </summary>
    public override async Task<DownloadOperationResult> Download()
    {
        try
        {
            // A new theme may come during a download.
            foreach (var asset in _assets.ToList())
            {
                if (!_assetManager.IsCached(asset) && !(await DownloadAssets([asset])).IsSuccess)
                    return new(false);
            }

            return new(true);
        }
        catch (Exception e)
        {
            LogFailure(e);
            return new(false);
        }
    }

    public override string ToString() => string.Join(",", _assets);
}
