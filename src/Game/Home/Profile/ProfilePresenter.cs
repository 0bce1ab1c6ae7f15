using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.Interface.Screens.Popups;

namespace Oravine.Game.Home.Profile;

/// <summary>Shows one profile at a time. What arrives late names the opening that it belongs to, and is dropped when that is over.</summary>
public interface IProfilePresenter
{
    bool IsOpen { get; }

    /// <summary>Counts the openings.</summary>
    int OpenVersion { get; }

    /// <summary>True when the profile stands.</summary>
    /// <param name="stats">By category; none until they are known.</param>
    Task<bool> Open(ProfileHeaderData header, IReadOnlyDictionary<string, Dictionary<string, int>>? stats, Action? onEditProfile, Action? onTeamClicked);

    void ShowStats(int openVersion, IReadOnlyDictionary<string, Dictionary<string, int>> stats);

    void ShowStatsError(int openVersion);

    void SetTrophies(int openVersion, string? trophiesText);
}

public sealed class ProfilePresenter(IPopupService popups) : IProfilePresenter
{
    private ProfileView? _view;

    public bool IsOpen => _view is { IsClosed: false, IsDestroyed: false };

    public int OpenVersion { get; private set; }

    public async Task<bool> Open(
        ProfileHeaderData header, IReadOnlyDictionary<string, Dictionary<string, int>>? stats, Action? onEditProfile, Action? onTeamClicked)
    {
        if (IsOpen)
            return true;
        OpenVersion++;
        _view = await popups.ShowAsync(new AddressableAsset(ProfileView.Asset), new ProfileViewData(header, stats, onEditProfile, onTeamClicked)) as ProfileView;
        if (_view == null)
            return false;
        SignalBus.Get<ProfilePopupOpenedSignal>().Invoke(header.IsLocalPlayer);
        _view.OnClosed += () => SignalBus.Get<ProfilePopupClosedSignal>().Invoke(header.IsLocalPlayer);
        return true;
    }

    public void ShowStats(int openVersion, IReadOnlyDictionary<string, Dictionary<string, int>> stats) => ViewOf(openVersion)?.ShowStats(stats);

    public void ShowStatsError(int openVersion) => ViewOf(openVersion)?.ShowStatsError();

    public void SetTrophies(int openVersion, string? trophiesText) => ViewOf(openVersion)?.SetTrophies(trophiesText);

    private ProfileView? ViewOf(int openVersion) => IsOpen && openVersion == OpenVersion ? _view : null;
}
