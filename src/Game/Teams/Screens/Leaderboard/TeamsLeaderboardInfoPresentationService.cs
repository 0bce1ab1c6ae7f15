using Oravine.Game.Base.Kits.Assets;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Interface.Screens.Messages;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Teams.Screens.Details;
using Oravine.Game.Teams.Screens.Page;
using Oravine.Game.Teams.Screens.Popups;
using Oravine.Game.Teams.Service;
using Oravine.Game.Teams.Service.Leaderboard;

namespace Oravine.Game.Teams.Screens.Leaderboard;

/// <summary>Leads from a team in a leaderboard to what is known of it.</summary>
public interface ITeamsLeaderboardInfoPresentationService
{
    /// <param name="anchor">The row that was tapped.</param>
    void Open(TeamLeaderboardEntry? entry, Element? anchor);

    /// <summary>Ends the tooltip and the overlay, also one that is on its way.</summary>
    void Close();
}

/// <inheritdoc/>
/// <param name="tooltip">Offers to look at the team first; without one it opens at once.</param>
public sealed class TeamsLeaderboardInfoPresentationService(
    ITeamsTutorialService tutorial, ITeamsService teams, IPopupService popupService, TeamsMemberTooltipView? tooltip)
    : ITeamsLeaderboardInfoPresentationService
{
    private const string InfoSlot = "teamInfo";

    private readonly TeamsPopupLoader _popups = new(popupService);
    private CancellationTokenSource? _lifetime;

    private static WarningNotificationManager Warnings => UIContainer.Instance!.WarningNotificationManager;

    public void Open(TeamLeaderboardEntry? entry, Element? anchor)
    {
        if (entry == null || !tutorial.IsEnabled)
            return;
        if (entry.TeamId == teams.CurrentTeam?.TeamId)
        {
            tooltip?.Close();
            return;
        }

        if (!teams.IsConnected)
            teams.RecoverConnection();
        if (!tutorial.IsUnlocked)
            Warnings.WarnTeamsMessage(tutorial.IsLevelUnlocked ? new(TeamsFloatingTextId.UnlockWinRequired) : new(TeamsFloatingTextId.UnlockLevel, tutorial.UnlockLevel));
        else if (tooltip == null || anchor == null)
            OpenOverlayAsync(entry).Forget();
        else
            tooltip.Show(anchor, kick: null, viewProfile: null, support: null, addFriend: null, viewTeam: () => OpenOverlayAsync(entry).Forget());
    }

    public void Close()
    {
        tooltip?.Close();
        _lifetime?.Cancel();
        _lifetime?.Dispose();
        _lifetime = null;
        _popups.CloseAll();
    }

    private async Task OpenOverlayAsync(TeamLeaderboardEntry entry)
    {
        Close();
        _lifetime = new();
        var token = _lifetime.Token;
        try
        {
            await _popups.OpenAsync<TeamsInfoOverlayPopupView>(
                InfoSlot, new ResourceAsset(TeamsInfoOverlayPopupView.Template), view => view.Show(TeamsScreenPresentationService.Summarize(entry)), token);
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception failure)
        {
            Log.Exception(failure, "Teams");
            if (!token.IsCancellationRequested)
                Warnings.WarnTeamsMessage(new(TeamsFloatingTextId.LoadFailed));
        }
    }
}
