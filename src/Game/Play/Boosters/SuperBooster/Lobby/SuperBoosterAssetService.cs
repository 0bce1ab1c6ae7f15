using System.Diagnostics.CodeAnalysis;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Common.Results;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Economy.Promotions.Presentation;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Icons;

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
    bool IsBadgeReady([NotNullWhen(true)] out SuperBoosterIconView? badge);

    Task<Result<IconView, DownloadErrorType>> ShowBadgeAsync(string requestFrom);

    Task<Result<IPopupView, DownloadErrorType>> ShowFeaturePopupAsync(RequestFrom requestFrom, bool disablePlayButton);

    /// <summary>Needs no download.</summary>
    Task<IPopupView?> ShowFeatureActivatedPopupAsync();
}

/// <summary>Badge and feature pop-up come from a theme. As shipped none is downloaded, and the two are not shown.</summary>
public sealed class SuperBoosterAssetService(IIconService icons, IPopupService popups, SuperboosterService superBooster) : ISuperBoosterAssetService
{
    private const DownloadErrorType NoDownload = DownloadErrorType.None;

    private IPromotionPresentationHandlingStrategy? _remoteAssetsHandler;
    private SuperBoosterIconView? _badge;

    private static AddressableAsset FeatureActivatedPopupAsset => new(SuperBoosterConsts.ViActivationPopupAddressableKey);

    /// <summary>For whoever has downloaded a theme.</summary>
    public void UseTheme(IPromotionPresentationHandlingStrategy assets) => _remoteAssetsHandler = assets;

    public bool IsBadgeReady([NotNullWhen(true)] out SuperBoosterIconView? badge) => (badge = _badge) != null;

    public async Task<Result<IconView, DownloadErrorType>> ShowBadgeAsync(string requestFrom)
    {
        var data = new SuperBoosterIconData { AccumulationData = superBooster.GetAccumulationData(), RequestFrom = requestFrom };
        if (_remoteAssetsHandler?.ShowBadge(icons, data, IconContainerType.LobbyRight) is not { } showing || await showing is not { } view)
            return Fail<IconView>(requestFrom, "icon");
        _badge ??= view as SuperBoosterIconView;
        return Result<IconView, DownloadErrorType>.Success(view);
    }

    public async Task<Result<IPopupView, DownloadErrorType>> ShowFeaturePopupAsync(RequestFrom requestFrom, bool disablePlayButton)
    {
        var data = new SuperBoosterViewData(superBooster.GetAccumulationData(), disablePlayButton);
        return _remoteAssetsHandler != null && await _remoteAssetsHandler.ShowPopup<SuperBoosterFeaturePopup, SuperBoosterViewData>(popups, data) is { } popup
            ? Result<IPopupView, DownloadErrorType>.Success(popup)
            : Fail<IPopupView>($"{requestFrom}", "popup");
    }

    public Task<IPopupView?> ShowFeatureActivatedPopupAsync() => popups.ShowAsync(FeatureActivatedPopupAsset, new SuperBoosterActivationPopupData());

    private static Result<T, DownloadErrorType> Fail<T>(string requestFrom, string view)
    {
        SuperBoosterLog.Log($"The {view} has no theme");
        SignalBus.Get<SuperBoosterViewShowFailedSignal>().Invoke(requestFrom, view);
        return Result<T, DownloadErrorType>.Error(NoDownload);
    }
}
