using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Base.Network;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Profile;

public sealed class ProfileDisplayService(
    IConfigDefaultsService configDefaults, IUserInfo userInfo, IPopupService popups, ProfileHeaderDataProvider headers, IUserStatsStore stats)
    : IProfileDisplayService
{
    private static readonly AddressableAsset ProfileAsset = new(ProfileView.Asset);

    private Task _opening = Task.CompletedTask;
    private IPopupView? _view;

    public bool IsEnabled => configDefaults.GetToggle("vi_profile_popup", false);

    public bool IsOpen => !_opening.IsCompleted || _view is { IsClosed: false };

    public void OpenProfilePopup(string? userId, ProfileDisplayInfo? info = null, Action? onContinue = null)
    {
        if (!IsEnabled || IsOpen)
            return;

        var isOwn = string.IsNullOrEmpty(userId) ? info == null : string.Equals(userId, userInfo.UserIdHash, StringComparison.OrdinalIgnoreCase);
        _opening = Open(isOwn
            ? new(headers.GetLocalPlayer(info?.Progress), stats.GetStats(UserStatsConst.GeneralCategory), () =>
            {
                onContinue?.Invoke();
                ProfileEditOpener.Open();
            })
            : new(headers.FromOtherPlayer(info ?? new("")), Stats: null, OnEdit: null));
        _opening.Forget("UserStats");
    }

    private async Task Open(ProfileViewData data) => _view = await popups.ShowAsync(ProfileAsset, data);
}
