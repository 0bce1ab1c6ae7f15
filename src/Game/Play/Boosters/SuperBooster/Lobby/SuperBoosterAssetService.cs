/*
 * Loads the super booster's theme once game data is there, and shows the lobby badge and pop-ups
 * that depend on it. The load ends in one of two states, a theme that is present or a stored
 * error, and both the badge and the feature page look at these before they show anything. A view
 * that can't be shown raises a failure signal and comes back as an error result. The pop-up for a
 * charged booster goes straight to the pop-up service and needs none of this.
 */
using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Results;
using Oravine.Game.Base.Configuration;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Play.Boosters.SuperBooster.Lobby;

public enum DownloadErrorType
{
    None = 0,
    FailedValidation = 1,
    FailedDependencyDownload = 2,
}

/// <summary>Puts the super booster's badge and pop-ups on the lobby.</summary>
public interface ISuperBoosterAssetService
{
    /// <summary>The theme is on the device, without which there is neither badge nor page.</summary>
    bool HasTheme { get; }

    bool IsBadgeReady([NotNullWhen(true)] out SuperBoosterIconView? badge);

    Task<Result<IconView, DownloadErrorType>> ShowBadgeAsync(string requestFrom);

    Task<Result<IPopupView, DownloadErrorType>> ShowFeaturePopupAsync(RequestFrom requestFrom, bool disablePlayButton);

    /// <summary>Needs no download.</summary>
    Task<IPopupView?> ShowFeatureActivatedPopupAsync();
}

/// <summary>Fetches the theme that the configuration names, and shows the badge from the moment in which the booster is open.</summary>
public sealed class SuperBoosterAssetService(
    IIconService icons, IPopupService popups, SuperboosterService superBooster, IReadOnlyConfigurationResolver configuration, IRemoteBundlesService bundles,
    IAssetManager assetManager, ILogger logger) : ISuperBoosterAssetService, IListener
{
    private const string AppLoad = "AppLoad";

    private RemoteAssetsHandler? _remoteAssetsHandler;
    /// <summary>
    /// The reason why the last load failed. It is still None while no load has ended in failure, so
    /// an error result can carry None when a view is asked for too early.
    /// </summary>
    private DownloadErrorType _downloadErrorType;
    /// <summary>
    /// Set by the first badge that is shown; until then IsBadgeReady answers false and the lobby
    /// has nothing to animate.
    /// </summary>
    private SuperBoosterIconView? _badge;

    public bool HasTheme { get; private set; }

    private static AddressableAsset FeatureActivatedPopupAsset => new(SuperBoosterConsts.ViActivationPopupAddressableKey);

    /// <summary>
    /// Null if any link of the configuration is absent, in which case LoadTheme does nothing.
    /// </summary>
    private SuperBoosterThemeData? Theme => configuration.AdminConfiguration?.SuperBoosterConfigDataByName?.GetValueOrDefault(SuperBoosterConsts.SuperChameleon)?.Theme;

    /// <summary>
    /// Loading and unlocking may come in either order. Both end in ShowBadgeIfOpen, so whichever
    /// comes last brings up the badge.
    /// </summary>
    public void Listen(Subscriptions signals) => signals
        .On<GameDataLoadedSignal>(() => LoadTheme().Forget())
        .On(SignalBus.Get<SuperBoosterUnlockedSignal>(), _ => ShowBadgeIfOpen().Forget());

    public bool IsBadgeReady([NotNullWhen(true)] out SuperBoosterIconView? badge) => (badge = _badge) != null;

    public async Task<Result<IconView, DownloadErrorType>> ShowBadgeAsync(string requestFrom)
    {
        var data = new SuperBoosterIconData { AccumulationData = superBooster.GetAccumulationData(), RequestFrom = requestFrom };
        // HasTheme must be tested first: it turns true only after LoadTheme has made the handler,
        // which is what allows the null-forgiving access.
        if (!HasTheme || await _remoteAssetsHandler!.ShowBadge(icons, data, IconContainerType.LobbyRight) is not { } view)
            return Fail<IconView>(requestFrom, "icon");
        _badge ??= view as SuperBoosterIconView;
        return Result<IconView, DownloadErrorType>.Success(view);
    }

    public async Task<Result<IPopupView, DownloadErrorType>> ShowFeaturePopupAsync(RequestFrom requestFrom, bool disablePlayButton)
    {
        var data = new SuperBoosterViewData(superBooster.GetAccumulationData(), disablePlayButton);
        return HasTheme && await _remoteAssetsHandler!.ShowPopup<SuperBoosterFeaturePopup, SuperBoosterViewData>(popups, data) is { } popup
            ? Result<IPopupView, DownloadErrorType>.Success(popup)
            : Fail<IPopupView>($"{requestFrom}", "popup");
    }

    public Task<IPopupView?> ShowFeatureActivatedPopupAsync() => popups.ShowAsync(FeatureActivatedPopupAsset, new SuperBoosterActivationPopupData());

    private async Task LoadTheme()
    {
        if (!superBooster.IsFeatureActive() || Theme is not { } theme)
            return;
        // The handler is made before the download begins, so its presence alone doesn't mean that
        // the assets are there.
        _remoteAssetsHandler = new(
            SuperBoosterConsts.SuperChameleon, RemoteAssetsHandlerType.Popup | RemoteAssetsHandlerType.Badge, assetManager, logger, remoteSpriteConfig: null,
            isSpritesRequired: false);
        var assets = theme.ClientAssets?.Select(asset => new LiveOpThemeAssetData(asset.Name, asset.Path)) ?? [];
        _remoteAssetsHandler.UpdateAssets(new(theme.Id, [.. assets], localPath: null), bundles);
        // No list of required assets counts as failed validation, and nothing is downloaded then.
        // HasTheme is set only when the download has succeeded.
        if (_remoteAssetsHandler.GetRequiredAssets() is not { } required)
            _downloadErrorType = DownloadErrorType.FailedValidation;
        else if (!(await required.Download()).IsSuccess)
            _downloadErrorType = DownloadErrorType.FailedDependencyDownload;
        else
            HasTheme = true;
        await ShowBadgeIfOpen();
    }

    // A theme that is still on its way shows the badge when it has come.
    private async Task ShowBadgeIfOpen()
    {
        // A stored error also lets the call through: ShowBadgeAsync then fails at once and so
        // reports the missing badge. With neither theme nor error the load hasn't ended, and
        // nothing is reported.
        if (superBooster.IsFeatureActiveAndUnlocked() && (HasTheme || _downloadErrorType != DownloadErrorType.None))
            await ShowBadgeAsync(AppLoad);
    }

    /// <summary>
    /// Logs, signals and wraps the failure in one place, so that the badge and the page report it
    /// alike. The view's name, "icon" or "popup", goes into the signal.
    /// </summary>
    private Result<T, DownloadErrorType> Fail<T>(string requestFrom, string view)
    {
        SuperBoosterLog.Log($"The {view} has no theme: {_downloadErrorType}");
        SignalBus.Get<SuperBoosterViewShowFailedSignal>().Invoke(requestFrom, view);
        return Result<T, DownloadErrorType>.Error(_downloadErrorType);
    }
}
