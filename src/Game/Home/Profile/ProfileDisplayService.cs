using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Network;
using Oravine.Game.Events.Tournaments;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Events.Tournaments.Views;
using Oravine.Game.Home.Profile.Editing;
using Oravine.Game.Home.Profile.Statistics;
using Oravine.Game.LiveOps;
using Oravine.Game.Play.Levels.ContentBlocks;

namespace Oravine.Game.Home.Profile;

/// <summary>Decides what a player's profile shows, and hands it to the presenter.</summary>
public sealed class ProfileDisplayService(
    Lazy<IProfilePresenter> presenter, Lazy<IProfileHeaderDataProvider> headers, Lazy<ProfileTeams> teams, Lazy<IUserStatsFetcher> fetcher,
    Lazy<UserStatsDataModel> ownStats, Lazy<ILiveOpsService> liveOps, Lazy<IContentBlockService> contentBlocks,
    IUserInfo userInfo, ILogger logger, IConfigDefaultsService configDefaults) : IProfileDisplayService, IListener
{
    private Task _opening = Task.CompletedTask;

    public bool IsEnabled => configDefaults.GetToggle(UserStatsConst.EnabledToggle, false);

    public bool IsOpen => !_opening.IsCompleted || presenter.Value.IsOpen;

    public void Listen(Subscriptions signals) => signals.On(SignalBus.Get<TournamentLeaderboardEntryClickedSignal>(), OnEntryClicked);

    public void OpenProfilePopup(string? userId, ProfileDisplayInfo? info = null, Action? onContinue = null)
    {
        if (!IsEnabled || string.IsNullOrEmpty(userId) || IsOpen)
            return;
        var isOwn = string.Equals(userId, userInfo.UserIdHash, StringComparison.OrdinalIgnoreCase);
        _opening = isOwn ? OpenOwn(info?.Progress, onContinue) : OpenOther(userId, info, onContinue);
        _opening.Forget(UserStatsConst.LogTag);
    }

    // An action that is missing stays so: the profile has no button for it.
    private static Action? After(Action? first, Action? action) => action == null ? null : first + action;

    private static string? TrophiesText(long? trophies) => trophies is { } count ? Localisation.Number(count) : null;

    private void OnEntryClicked(LeaderboardEntryModel entry)
    {
        if (entry.isPlayer)
        {
            // The table would lie over what the profile leads to.
            OpenProfilePopup(userInfo.UserIdHash, onContinue: () => Stage.Find<TournamentBasePopupView>()?.Close());
            return;
        }

        OpenProfilePopup(entry.hUserId, new(
            entry.name, entry.SocialAvatarUrl, entry.iconId, entry.frameIndex, Cosmetics: new(entry.AvatarIconId, entry.AvatarFrameId, entry.AvatarBadgeId),
            EgtTrophies: entry.IsEgt ? entry.accumulationPoints : null));
    }

    private async Task OpenOwn(int? progress, Action? onContinue)
    {
        var (header, onTeamClicked) = teams.Value.AddTeamLine(headers.Value.GetLocalPlayer(progress), otherTeam: null);
        await presenter.Value.Open(
            header with { EgtTrophiesText = GetOwnEgtTrophiesText() }, ownStats.Value.Data.Stats,
            onEditProfile: After(onContinue, ProfileEditOpener.Open), onTeamClicked: After(onContinue, onTeamClicked));
    }

    private async Task OpenOther(string userId, ProfileDisplayInfo? info, Action? onContinue)
    {
        var player = headers.Value.FromOtherPlayer(info?.Name ?? "", info?.SocialAvatarUrl, info?.IconId ?? 0, info?.FrameIndex ?? 0, info?.Progress, info?.Cosmetics);
        var (header, onTeamClicked) = teams.Value.AddTeamLine(player, info?.Team);
        if (await presenter.Value.Open(header with { EgtTrophiesText = TrophiesText(info?.EgtTrophies) }, stats: null, onTeamClicked: After(onContinue, onTeamClicked)))
            LoadStatsAsync(userId, info, presenter.Value.OpenVersion).Forget(UserStatsConst.LogTag);
    }

    private string? GetOwnEgtTrophiesText() => !contentBlocks.Value.IsAlreadyEnteredEGT ? null : TrophiesText(
        liveOps.Value.GetActiveEvents<ITournamentLiveOp>().FirstOrDefault(tournament => tournament is { EventSubType: "egt", CurrentScore: not null })?.CurrentScore);

    private async Task LoadStatsAsync(string userId, ProfileDisplayInfo? info, int openVersion)
    {
        try
        {
            var result = await fetcher.Value.FetchUsersStats([userId]);
            if (!result.IsSuccess)
            {
                Fail(result.Error);
                return;
            }

            var stats = result.Data.Users?.GetValueOrDefault(userId) ?? [];
            UserStatsConst.AddDefaults(stats, UserStatsConst.GeneralCategory, UserStatsConst.GeneralStats);
            var trophies = stats.GetValueOrDefault(UserStatsConst.EgtCategory)?.GetValueOrDefault(UserStatsConst.CurrentRunTrophies);
            if (info?.EgtTrophies == null)
                presenter.Value.SetTrophies(openVersion, TrophiesText(trophies > 0 ? trophies : null));
            presenter.Value.ShowStats(openVersion, stats);
        }
        catch (Exception e) when (e is not OperationCanceledException)
        {
            Fail(e.Message);
        }

        void Fail(string? error)
        {
            logger.Error($"Failed to fetch user stats: {error}", UserStatsConst.LogTag);
            presenter.Value.ShowStatsError(openVersion);
        }
    }
}
