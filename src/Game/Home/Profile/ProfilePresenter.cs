/*
 * Opens the profile pop-up, keeps it unseen until its content has loaded or a time limit has
 * passed, then reveals it. Open attaches the view's events, and OnClosed detaches them again and
 * signals the end. Statistics and trophies may arrive at any time: they carry the number of their
 * opening and pass through ViewOf, which drops them unless that opening is still current.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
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
    /// <param name="parent">Not used: the pop-up service gives the profile its place.</param>
    Task<bool> Open(
        ProfileHeaderData header, IReadOnlyDictionary<string, Dictionary<string, int>>? stats, SceneObject? parent = null,
        Action? onEditProfile = null, Action? onTeamClicked = null);

    void ShowStats(int openVersion, IReadOnlyDictionary<string, Dictionary<string, int>> stats);

    void ShowStatsError(int openVersion);

    void SetTrophies(int openVersion, string? trophiesText);

    void Close();
}

/// <inheritdoc cref="IProfilePresenter"/>
public sealed class ProfilePresenter(IPopupService popups, ILogger logger) : IProfilePresenter
{
    private ProfileView? _view;
    private Action? _onEditProfile;
    private Action? _onTeamClicked;
    private bool _isOwnProfile;
    private bool _isClosing;

    /// <summary>
    /// A view destroyed without OnClosed still sits in _view, so the reference alone does not prove
    /// that a profile is open.
    /// </summary>
    public bool IsOpen => _view is { IsDestroyed: false };

    public int OpenVersion { get; private set; }

    public async Task<bool> Open(
        ProfileHeaderData header, IReadOnlyDictionary<string, Dictionary<string, int>>? stats, SceneObject? parent, Action? onEditProfile, Action? onTeamClicked)
    {
        // A second call leaves the standing profile as it is: its header, statistics and callbacks
        // are ignored, and OpenVersion does not move.
        if (IsOpen)
            return true;
        // Raised before the first wait, so results for an earlier opening no longer match while
        // this one loads. An opening that fails uses up its number too.
        OpenVersion++;
        try
        {
            var popup = await popups.ShowAsync<object?>(new AddressableAsset(ProfileConst.ProfileAssetGuid), null);
            if (popup is not ProfileView view)
            {
                popup?.Close();
                logger.Error("Failed to instantiate the Profile screen", UserStatsConst.LogTag);
                return false;
            }

            (_isOwnProfile, _onEditProfile, _onTeamClicked) = (header.IsLocalPlayer, onEditProfile, onTeamClicked);
            // Attached before the wait for content, so that statistics arriving meanwhile reach
            // the view and a close during the wait is noticed below.
            Attach(view);
            await WaitForContent(view.Show(header, stats));
            // The profile may have been closed, have begun to close or have been destroyed during
            // the wait; revealing it then would bring back a view that is on its way out.
            if (_view != view || _isClosing || view.IsDestroyed)
                return false;
            view.Reveal();
            SignalBus.Get<ProfilePopupOpenedSignal>().Invoke(_isOwnProfile);
            return true;
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Exception while opening the Profile screen: {e.Message}", UserStatsConst.LogTag);
            // Detach comes first and removes OnClosed, so closing the failed view does not send
            // the closed signal. It yields null if the failure came before Attach.
            Detach()?.Close();
            return false;
        }
    }

    public void ShowStats(int openVersion, IReadOnlyDictionary<string, Dictionary<string, int>> stats) => ViewOf(openVersion)?.ShowStats(stats);

    public void ShowStatsError(int openVersion) => ViewOf(openVersion)?.ShowStatsError();

    public void SetTrophies(int openVersion, string? trophiesText) => ViewOf(openVersion)?.SetTrophies(trophiesText);

    public void Close()
    {
        if (!IsOpen)
            return;
        // Set before the exit starts, so that ViewOf refuses late results while the view still
        // exists. Attach resets it.
        _isClosing = true;
        _view!.Close();
    }

    /// <summary>
    /// With OpenVersion at 3, a result for opening 2 gets null and is dropped, as is one for 3 once
    /// closing has begun.
    /// </summary>
    private ProfileView? ViewOf(int openVersion) => IsOpen && !_isClosing && openVersion == OpenVersion ? _view : null;

    private async Task WaitForContent(Task content)
    {
        try
        {
            // The first await yields whichever task ended first, the second rethrows its error. If
            // the timer wins after 2 seconds, the content goes on loading and the profile appears
            // without it; if the content fails, that is logged and the profile still appears.
            await await Task.WhenAny(content, Wait.Seconds(ProfileConst.MaxRevealWaitSeconds));
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            logger.Error($"Profile content failed to load: {e.Message}", UserStatsConst.LogTag);
        }

        // The panel takes its size from what has just arrived.
        await Wait.Frames(1);
    }

    private void Attach(ProfileView view)
    {
        (_view, _isClosing) = (view, false);
        view.OnCloseClicked += Close;
        view.OnClosed += OnClosed;
        view.OnEditProfileClicked += OnEditProfileClicked;
        view.OnTeamClicked += OnTeamClicked;
    }

    private ProfileView? Detach()
    {
        if (_view is not { } view)
            return null;
        view.OnCloseClicked -= Close;
        view.OnClosed -= OnClosed;
        view.OnEditProfileClicked -= OnEditProfileClicked;
        view.OnTeamClicked -= OnTeamClicked;
        (_view, _onEditProfile, _onTeamClicked) = (null, null, null);
        return view;
    }

    private void OnClosed()
    {
        // Detached first, so that listeners to the signal already find IsOpen false. Detach leaves
        // _isOwnProfile alone because the signal still needs it.
        Detach();
        SignalBus.Get<ProfilePopupClosedSignal>().Invoke(_isOwnProfile);
    }

    private void OnEditProfileClicked()
    {
        SignalBus.Get<ProfileEditClickedSignal>().Invoke(_isOwnProfile);
        CloseAndRun(_onEditProfile);
    }

    private void OnTeamClicked()
    {
        // Without a callback the tap leaves the profile open, whereas the edit button closes it in
        // either case.
        if (_onTeamClicked != null)
            CloseAndRun(_onTeamClicked);
    }

    private void CloseAndRun(Action? next)
    {
        // The callback runs without waiting for OnClosed. It was passed in as an argument, so it
        // survives Detach clearing the fields.
        Close();
        next?.Invoke();
    }
}
