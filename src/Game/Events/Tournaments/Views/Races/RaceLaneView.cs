using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.Tournaments.Views.Races;

/// <summary>One player's lane: the face at its foot, a waypoint for each point, and the card of whoever leads at its top.</summary>
public sealed class RaceLaneView : Element
{
    public const float WinnerCardMoveDuration = 0.4f;
    public const float TotalMoveDuration = MoveDelay + MoveDuration;

    private const float MoveDelay = 0.3f;
    private const float MoveDuration = 1.1f;
    private const float Start = 420;
    private const float Length = 960;

    private static readonly Mould OwnLane = new(Color.White.WithAlpha(0.1f), Color.White.WithAlpha(0.45f)) { Radius = 60 };

    private readonly Picture _character = new(null, "Character") { Anchor = Side.Bottom, Size = new(190), KeepShape = true };
    private readonly Badge _score = new("0", Palette.Plum) { Name = "Score", Anchor = Side.BottomRight, Offset = new(-28, 24) };
    private readonly Picture _medal = new("icons/medal-1", "Medal") { Anchor = Side.Top, Offset = new(0, -110), Size = new(130), Active = false };
    private readonly Plate _card = new(Moulds.GoldFrame, "Winner card") { Anchor = Side.Top, Offset = new(0, -190), Size = new(212, 330), Active = false };
    private readonly RewardsHolderView _rewardHolder = RewardHolders.Single(160);
    private readonly TournamentLeaderboardViewData _viewData;
    private bool _claimSent;

    public RaceLaneView(LeaderboardEntryModel row, TournamentLeaderboardViewData viewData, RaceLook look) : base(row.isPlayer ? "Own lane" : "Lane")
    {
        (Row, _viewData, Size, MinSize) = (row, viewData, new(218, 1660), new(218, 1660));
        var track = new Picture(null, "Track") { Dock = Side.Bottom, Offset = new(0, 290), Size = new(200, Length + 200) };
        look.Tracks.Dress(track, viewData.CurrentRound);
        look.Characters.Dress(_character, viewData.CurrentRound);
        if (row.isPlayer)
            Add(new Plate(OwnLane) { Inset = new(4) });
        Add(track);
        for (var point = 1; point <= row.targetPoint; point++)
        {
            var waypoint = new Picture(null, "Waypoint") { Anchor = Side.Bottom, Offset = new(point % 2 == 0 ? -46 : 46, HeightOf(point)), Size = new(76), KeepShape = true };
            look.Waypoints.Dress(waypoint, viewData.CurrentRound);
            Add(waypoint);
        }

        _character.Add(_score);
        _rewardHolder.Element.Offset = new(0, 60);
        Element below = row.isPlayer
            ? new SmallButton(Text.Of("TOURNAMENT_CLAIM"), OnRewardClicked) { Name = "Claim", Size = new(196, 100) }
            : new Picture("icons/medal-1") { Size = new(120) };
        _card.Content = [_rewardHolder.Element, below.At(Side.Bottom, 0, 24)];
        Content = [_character, _medal, _card, new ParticipantEntryView(row).At(Side.Bottom, 0, 10)];
    }

    public LeaderboardEntryModel Row { get; }

    public long ShownScore { get; private set; } = -1;

    public bool IsCardMaximized => _card.Active;

    public void ShowAt(float score)
    {
        _character.Offset = new(0, HeightOf(score));
        if (ShownScore != (long)MathF.Ceiling(score))
            _score.Text = $"{ShownScore = (long)MathF.Ceiling(score)}";
    }

    public void AnimateCharacterPosition() => Tween.To((float)ShownScore, Row.accumulationPoints, MoveDuration, ShowAt).Ease(Ease.InOutSine).Delay(MoveDelay).Of(_character)
        .OnStart(() => SoundManager.Instance?.PlaySoundFx(SoundFxType.NewQiroPassMissionProgress));

    public void PlayStandByScenario() => _character.Active = false;

    public void PlayLaunchScenario()
    {
        _character.Active = true;
        _character.PopIn();
    }

    public void PlayWinnerIdleScenario(bool roundFinished)
    {
        (_medal.Active, _card.Active, _character.Active) = (!roundFinished, roundFinished, !roundFinished);
        if (roundFinished)
            _rewardHolder.SetRewards(Row.rewardsData, _viewData.TooltipAnalyticData with { Step = 1 });
    }

    public void PlayWinnerScenario(bool roundFinished)
    {
        Element shown = roundFinished ? _card : _medal;
        if (shown.Active)
            return;
        PlayWinnerIdleScenario(roundFinished);
        shown.PopIn(WinnerCardMoveDuration);
    }

    public void PlayWinnerOffScenario() => _medal.PopOut(WinnerCardMoveDuration);

    private float HeightOf(float score) => Start + Length * Math.Clamp(score / Math.Max(1, Row.targetPoint), 0, 1);

    private void OnRewardClicked()
    {
        if (_claimSent)
            return;
        _claimSent = true;
        SignalBus.Get<TournamentUserClaimedRoundReward>().Invoke(_viewData.ViewData.Id);
    }
}

/// <summary>Face, name and points of somebody in a race.</summary>
public sealed class ParticipantEntryView : Plate
{
    private readonly ProfileAvatarView _avatar;
    private readonly LeaderboardEntryModel _row;

    public ParticipantEntryView(LeaderboardEntryModel row) : base((row.isPlayer ? Moulds.ChosenCard : Moulds.Card) with { Radius = 36 }, "Participant")
    {
        (_row, Size, MinSize) = (row, new(192, 262), new(192, 262));
        var name = row.isPlayer && string.IsNullOrEmpty(row.name) ? Text.Of("RACE_YOU") : row.name;
        var points = row.ShouldShowTargetPoint ? $"{row.accumulationPoints}/{row.targetPoint}" : $"{row.accumulationPoints}";
        var color = row.frameIndex > 0 ? Palette.Umber : Palette.Plum;
        Content =
        [
            ProfileAvatarView.Make(124, out _avatar).At(Side.Top, 0, -16),
            new Label(name, "Name") { Dock = Side.Bottom, Offset = new(0, 70), Size = new(176, 46), Style = Lettering.OneLine(32), Color = color, RichText = false },
            new Label(points, "Points") { Dock = Side.Bottom, Offset = new(0, 22), Size = new(176, 50), Style = Lettering.Heavy(40), Color = Palette.Violet },
        ];
    }

    [Inject]
    public void Inject(IPlayerIconService icons) => _avatar.Show(icons, _row);
}
