using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Tutorials.Canvases;
using Oravine.Game.Interface.Tutorials.Flow;
using Oravine.Game.Interface.Tutorials.Targets;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>Invites to a streak quest, or tells how long it is until the next try; then looks for competitors.</summary>
public sealed class CrocPreLeaderboardView : TournamentJoinComponent
{
    private const int Faces = 5;
    private const float LoadingTimeout = 6;

    private readonly CrocGrandPrizeView _grandPrize = new();
    private readonly Pill _cooldown = Pill.Timer();
    private readonly Row _competitors = new(8, "Competitors") { Active = false };
    private readonly Pill _participants = new("icons/friends", "") { Name = "Found", Active = false };
    private readonly ProfileAvatarView[] _faces = new ProfileAvatarView[Faces + 1];
    private readonly BigButton _continue;
    private readonly TimerView _cooldownTimer;
    private IPlayerIconService _icons = null!;
    private Tween? _dots;

    public CrocPreLeaderboardView()
    {
        _cooldownTimer = TournamentLayout.TimerOn(_cooldown);
        _continue = new(Text.Of("TOURNAMENT_CONTINUE"), CloseCompetitors) { Name = "Continue", Active = false };
        for (var i = 0; i < _faces.Length; i++)
            _competitors.Add(ProfileAvatarView.Make(132, out _faces[i]));
    }

    [Inject]
    public void Construct(IPlayerIconService icons) => _icons = icons;

    public override void Initialize(TournamentJoinPopupViewData data)
    {
        base.Initialize(data);
        _grandPrize.ShowPrize(data.GrandPrizeDisplay);
        ShowCooldown(data.ViewData.CooldownTimeLeft.Value > TimeSpan.Zero);
        _cooldownTimer.BindTimer(data.ViewData.CooldownTimeLeft);
        Subscriptions.Of(this)
            .On(SignalBus.Get<TournamentResetEndRoundSignal>(), EventId, () => ShowCooldown(false))
            .On(SignalBus.Get<TournamentForceJoinedSignal>(), EventId, UpdateCompetitors);
    }

    public override void OnPlayButtonDown()
    {
        SignalBus.Get<TournamentPopupSentEnroll>().Invoke(EventId, TournamentLiveOpConst.IntroPopup);
        TournamentAnalyticTriggerType.JoinPlayButtonClicked.Raise(EventId, Data.Source);
        TournamentAnalyticTriggerType.CompetitorsPopupAppeared.Raise(EventId, TournamentLiveOpConst.IntroPopup);
        (Play.Active, Time.Active, _competitors.Active, _participants.Active, _participants.Text) = (false, false, true, true, $"1/{Data.Rounds[0].LeaderboardSize}");
        _faces[0].ShowOwn();
        foreach (var face in _competitors.Children.Skip(1))
            face.Scale = Vector3.Zero;
        _dots = Tween.To(0, (int)LoadingTimeout * 3, LoadingTimeout, beat => Description.Text = Text.Of("CROC_FINDING", "{0}", new string('.', beat % 3 + 1))).Ease(Ease.Linear).Of(this);
    }

    private void ShowCooldown(bool isWaiting)
    {
        (_cooldown.Active, Time.Active, Play.Active) = (isWaiting, !isWaiting, !isWaiting);
        Description.Text = isWaiting ? Text.Of("CROC_COOLDOWN") : Text.Of("CROC_JOIN", "Win {0} levels in a row!", Data.TargetPoint);
    }

    private void UpdateCompetitors(LeaderboardStateData state)
    {
        _dots?.Kill();
        var users = state.UsersStates!;
        (Description.Text, _continue.Active, Play.Active) = (Text.Of("CROC_FOUND"), true, false);
        Tween.To(1, users.Count, 1, count => _participants.Text = $"{count}/{users.Count}").Of(this);
        foreach (var (index, other) in users.Where(user => user.LeaderboardUserId != Data.CurrentPlayerStateData.LeaderboardUserId).Take(Faces).Index())
        {
            _faces[index + 1].Show(_icons, LeaderboardUserProfile.Of(other));
            _competitors.Children[index + 1].ScaleTo(1, 0.3f).Ease(Ease.OutBack).Delay(index * 0.15f);
        }
    }

    private void CloseCompetitors()
    {
        Close(PlayClicked);
        TournamentAnalyticTriggerType.CompetitorsPopupClosed.Raise(EventId, "TapToContinue");
        SignalBus.Get<TournamentShowLeaderboardSignal>().Invoke(EventId, new(LiveOpConst.Competitors));
    }

    [Template(TournamentLayout.Folder + "PathJoin")]
    private static SceneObject Build()
    {
        var view = new CrocPreLeaderboardView();
        var popup = TournamentLayout.Panel(
            view, "Streak quest invitation", view.OnXButtonDown, view.Time, view._grandPrize, view.Description, view._cooldown, view._competitors, view._participants,
            TutorialObject.On(view.Play, CrocTutorialCanvases.JoinTarget), view._continue);
        popup.GetBelow<Panel>()!.Add(TournamentLayout.Info(() => SignalBus.Get<TournamentInfoButtonClickedSignal>().Invoke(view.EventId)).At(Side.TopLeft, 36, -300));
        return popup;
    }
}

/// <summary>The badge of a streak quest: its steps as a bar, and the wait after a fall.</summary>
public sealed class CrocIconView : TournamentIconView
{
    private const float BarSeconds = 2;

    private readonly ProgressBar _progressBar = new() { Anchor = Side.Bottom, Offset = new(0, 46), Size = new(124, 30) };

    public override void Initialize(IIconData data)
    {
        base.Initialize(data);
        _progressBar.Value = (float)Data.TournamentLiveOpModel.LastSeenScore / Math.Max(1, Data.TargetGoal);
        var cooldown = Data.ViewData.CooldownTimeLeft;
        Subscriptions.Of(this).On<TimeSpan>(add => cooldown.OnValueChanged += add, remove => cooldown.OnValueChanged -= remove, left =>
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

/// <summary>The banner of a streak quest before a level.</summary>
public sealed class CrocPreLevelBanner : Component
{
    private string _eventId = "";

    public void Initialize(string eventId) => (_eventId, Owner.Active) = (eventId, true);

    public void OnJoinClicked()
    {
        SignalBus.Get<TournamentPopupSentEnroll>().Invoke(_eventId, TournamentLiveOpConst.PreLevelJoinClicked);
        TournamentAnalyticTriggerType.PreLevelBannerClicked.Raise(_eventId, TournamentLiveOpConst.PreLevelJoin);
        Owner.Active = false;
    }

    [Template(TournamentLayout.Folder + "PathBanner")]
    private static SceneObject Build()
    {
        var (view, words) = (new CrocPreLevelBanner(), TournamentLayout.Words("Description", "CROC_BANNER"));
        (words.Size, words.Style) = (new(430, 0), Lettering.Plain(42));
        var join = new SmallButton(Text.Of("TOURNAMENT_JOIN_BUTTON"), view.OnJoinClicked) { Name = "Join", Size = new(220, 116) };
        var row = new Row(20) { Content = [new Picture(null, "Mascot") { Size = new(170), KeepShape = true }, words, join] };
        return new Plate(Moulds.PaleCard, "Streak quest banner") { Size = new(930, 220), MinSize = new(930, 220), Content = [row, view] };
    }
}

/// <summary>The three parts of a streak quest's tutorial: at the badge, at the invitation and on the path.</summary>
internal static class CrocTutorialCanvases
{
    public const string BadgeTarget = "StreakQuestBadge";
    public const string JoinTarget = "StreakQuestJoin";

    [Template(TournamentLayout.Folder + "PathLesson1")]
    private static SceneObject BuildFirst() => TutorialCanvas.Build("Badge lesson", Step(TutorialIdMap.StreakQuestFtueStep1, 1, BadgeTarget));

    [Template(TournamentLayout.Folder + "PathLesson2")]
    private static SceneObject BuildSecond() => TutorialCanvas.Build("Joining lesson", Step(TutorialIdMap.StreakQuestFtueStep2, 2, JoinTarget));

    [Template(TournamentLayout.Folder + "PathLesson3")]
    private static SceneObject BuildThird() => TutorialCanvas.Build(
        "Path lesson", Step(TutorialIdMap.StreakQuestFtueStep3, 3), Step(TutorialIdMap.StreakQuestFtueStep4, 4), Step(TutorialIdMap.StreakQuestFtueStep5, 5));

    private static CanvasStep Step(string id, int number, string? target = null) => new(Text.Of($"CROC_LESSON_{number}"), target) { Id = id, Description = id };
}
