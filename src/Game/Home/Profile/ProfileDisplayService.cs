using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Profile;

public sealed class ProfileDisplayService(
    IConfigDefaultsService configDefaults, IUserInfo userInfo, IPopupService popups, ProfileHeaderDataProvider headers, UserStatsDataModel ownStats,
    IUserStatsFetcher fetcher, ILogger logger) : IProfileDisplayService
{
    private static readonly AddressableAsset ProfileAsset = new(ProfileView.Asset);

    private Task _opening = Task.CompletedTask;
    private IPopupView? _view;

    public bool IsEnabled => configDefaults.GetToggle(UserStatsConst.EnabledToggle, false);

    public bool IsOpen => !_opening.IsCompleted || _view is { IsClosed: false };

    public void OpenProfilePopup(string? userId, ProfileDisplayInfo? info = null, Action? onContinue = null)
    {
        if (!IsEnabled || IsOpen)
            return;

        var isOwn = string.IsNullOrEmpty(userId) ? info == null : string.Equals(userId, userInfo.UserIdHash, StringComparison.OrdinalIgnoreCase);
        _opening = Open(isOwn, userId, isOwn
            ? new(headers.GetLocalPlayer(info?.Progress), ownStats.Data.Stats, () =>
            {
                onContinue?.Invoke();
                ProfileEditOpener.Open();
            })
            : new(headers.FromOtherPlayer(info ?? new("")), Stats: null, OnEdit: null));
        _opening.Forget(UserStatsConst.LogTag);
    }

    private async Task Open(bool isOwn, string? userId, ProfileViewData data)
    {
        _view = await popups.ShowAsync(ProfileAsset, data);
        if (_view is not ProfileView view)
            return;
        SignalBus.Get<ProfilePopupOpenedSignal>().Invoke(isOwn);
        view.OnClosed += () => SignalBus.Get<ProfilePopupClosedSignal>().Invoke(isOwn);
        if (!isOwn && !string.IsNullOrEmpty(userId))
            LoadStatsAsync(userId, view).Forget(UserStatsConst.LogTag);
    }

    private async Task LoadStatsAsync(string userId, ProfileView view)
    {
        var result = await fetcher.FetchUsersStats([userId]);
        if (!view.Exists())
            return;
        if (!result.IsSuccess)
        {
            logger.Error($"Failed to fetch user stats: {result.Error}", UserStatsConst.LogTag);
            view.ShowStatsError();
            return;
        }

        var stats = result.Data.Users?.GetValueOrDefault(userId) ?? [];
        UserStatsConst.AddDefaults(stats, UserStatsConst.GeneralCategory, UserStatsConst.GeneralStats);
        view.ShowStats(stats);
    }
}
