using Oravine.Game.Base.Common;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The badge of a streak quest: its steps as a bar, and the wait after a fall.</summary>
public sealed class CrocIconView : TournamentIconView
{
    private const float BarSeconds = 2;

    private readonly ProgressBar _progressBar = new() { Anchor = Side.Bottom, Offset = new(0, 40), Size = new(116, 24) };

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        _progressBar.Value = (float)Data.TournamentLiveOpModel.LastSeenScore / Math.Max(1, Data.TargetGoal);
        Subscriptions.Of(this).OnChange(Data.ViewData.CooldownTimeLeft, left =>
        {
            if (left <= TimeSpan.Zero)
                SignalBus.Get<TournamentCooldownExpiredSignal>().Invoke(Data.Id);
        });
    }

    public override void HandleTournamentStatusBadgeIndicator() => ShowHideToggleIconLoader(false);

    public override void HandleBadgeRankIndicator()
    {
        var (isWaiting, isOutside) = (Data.ViewData.CooldownTimeLeft.Value > TimeSpan.Zero, Data.CurrentUserStateData.Status == LeaderboardUserStatus.PreEnroll);
        (Tile.Icon.Color, _progressBar.Active) = (isWaiting ? Palette.Haze : Color.White, !isWaiting && !isOutside);
        if (!isWaiting && isOutside)
            Say("TOURNAMENT_BADGE_START");
        else
            Count(isWaiting ? Data.ViewData.CooldownTimeLeft : Data.ViewData.TimeLeft);
    }

    public override Task HandlePointsAccumulation(long totalAccumulatedPoints)
    {
        var score = Data.CurrentUserStateData.IsLoser ? 0 : Data.CurrentUserStateData.Score;
        _progressBar.ProgressTo((float)score / Math.Max(1, Data.TargetGoal), BarSeconds);
        Data.TournamentLiveOpModel.UpdateLastSeenScore(score);
        return Task.CompletedTask;
    }

    [Template(TournamentLayout.Folder + "PathBadge")]
    private static SceneObject Build()
    {
        var view = new CrocIconView();
        view.Tile.Add(view._progressBar);
        return TutorialObject.On(view.Tile, CrocTutorialCanvases.BadgeTarget);
    }
}
