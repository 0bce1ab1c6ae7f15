using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation.Sounds;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.ViewData;

namespace Oravine.Game.Events.Tournaments.Views.Races;

/// <summary>One player's lane: the face at its foot, a waypoint for each point, and the card of whoever leads at its top.</summary>
public sealed class RaceLaneView : Element
{
    public const float WinnerCardMoveDuration = 0.4f;

    private const float MoveDelay = 0.3f;
    private const float MoveDuration = 1.1f;
    private const float Start = 420;
    private const float Length = 960;

    // Below the leaf on which the round's prize stands.
    private const float CardTop = -440;

    private static readonly Mould OwnLane = new(Color.White.WithAlpha(0.35f)) { Radius = 60 };

    private readonly RaceCharacterView _character;
    private readonly Picture _medal = new("icons/medal-1", "Medal") { Anchor = Side.TopLeft, Offset = new(22, 6), Size = new(104), Active = false };
    private readonly Plate _card = new(Moulds.GoldFrame, "Winner card") { Anchor = Side.Top, Offset = new(0, CardTop), Size = new(212, 330), Active = false };
    private readonly RewardsHolderView _rewardHolder = RewardHolders.Single(160);
    private readonly TournamentLeaderboardViewData _viewData;
    private bool _claimSent;

    public RaceLaneView(LeaderboardEntryModel row, TournamentLeaderboardViewData viewData, RaceLook look) : base(row.isPlayer ? "Own lane" : "Lane")
    {
        (Row, _viewData, Size, MinSize) = (row, viewData, new(218, 1660), new(218, 1660));
        if (row.isPlayer)
            Add(new Plate(OwnLane) { Inset = new(4) });
        var track = new Picture(null, "Track") { Dock = Side.Bottom, Offset = new(0, 290), Size = new(200, Length + 200) };
        look.Tracks.Dress(track, viewData.CurrentRound);
        Add(track);
        CreateWayPoints(look.Waypoints);

        _character = new(look.Characters, viewData.CurrentRound, row.isPlayer) { Content = [_medal] };
        _rewardHolder.Element.Offset = new(0, 60);
        Element below = row.isPlayer
            ? new SmallButton(Text.Of("TOURNAMENT_CLAIM"), OnRewardClicked, Tone.Green) { Name = "Claim", Size = new(196, 100) }
            : new Picture("icons/medal-1") { Size = new(120) };
        _card.Content = [_rewardHolder.Element, below.At(Side.Bottom, 0, 24)];
        Content = [_character, _card, new ParticipantEntryView(row).At(Side.Bottom, 0, 10)];
    }

    public LeaderboardEntryModel Row { get; }

    public long ShownScore => _character.Score;

    public bool IsCardMaximized => _card.Active;

    public float TotalMoveDuration => MoveDelay + MoveDuration + (HasArrived ? RaceCharacterView.LeavingSeconds : 0);

    private bool HasArrived => Row.targetPoint > 0 && Row.accumulationPoints >= Row.targetPoint;

    /// <summary>Puts the character on the way to a waypoint, or above the last one.</summary>
    public void ShowAt(float score)
    {
        _character.Offset = new(0, HeightOf(score));
        _character.SetScore(score, Row.targetPoint);
    }

    /// <summary>A racer who reaches the goal leaves the lane at its top.</summary>
    public void AnimateCharacterPosition()
    {
        var isUp = Row.accumulationPoints > ShownScore;
        var move = Tween.To((float)ShownScore, Row.accumulationPoints, MoveDuration, ShowAt).Ease(Ease.InOutSine).Delay(MoveDelay).Of(_character)
            .OnStart(() => SoundManager.Instance?.PlaySoundFx(isUp ? SoundFxType.NewQiroPassMissionProgress : SoundFxType.Fail));
        if (HasArrived)
            move.OnComplete(() => _character.Leave(Display.Height));
    }

    public void PlayStandByScenario() => _character.Active = false;

    public void PlayLaunchScenario()
    {
        _character.Active = true;
        _character.PopIn();
    }

    public void UpdateMedal(int rank) => _medal.Art = $"icons/medal-{Math.Clamp(rank, 1, 3)}";

    public void PlayWinnerIdleScenario(bool roundFinished)
    {
        (_medal.Active, _card.Active) = (!roundFinished, roundFinished);
        if (!roundFinished)
            return;
        _character.Active = false;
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

    private void CreateWayPoints(RoundPictures look)
    {
        for (var point = 1; point <= Row.targetPoint; point++)
        {
            var waypoint = new Picture(null, "Waypoint") { Anchor = Side.Bottom, Offset = new(point % 2 == 0 ? -46 : 46, HeightOf(point)), Size = new(76), KeepShape = true };
            look.Dress(waypoint, _viewData.CurrentRound);
            Add(waypoint);
        }
    }

    private void OnRewardClicked()
    {
        if (_claimSent)
            return;
        _claimSent = true;
        SignalBus.Get<TournamentUserClaimedRoundReward>().Invoke(_viewData.ViewData.Id);
    }
}

/// <summary>The animal or car of a lane in the look of its round, with its points and how far they lead.</summary>
public sealed class RaceCharacterView : Element
{
    public const float LeavingSeconds = 0.45f;

    private const float Rim = 8;

    private static readonly Material White = MakeWhite();

    private readonly ProgressBar _progress = new() { Dock = Side.Bottom, Offset = new(0, -22), Size = new(150, 28), Tone = Tone.Green };
    private readonly Badge _score = new("0", Palette.Plum) { Name = "Score", Anchor = Side.BottomRight, Offset = new(-28, 24) };

    /// <param name="isOwn">The player's is larger and has a white rim.</param>
    public RaceCharacterView(RoundPictures look, int round, bool isOwn) : base("Character")
    {
        (Anchor, Size) = (Side.Bottom, new(isOwn ? 218 : 190));
        for (var i = 0; isOwn && i < 8; i++)
        {
            var (sin, cos) = MathF.SinCos(i * MathF.PI / 4);
            Add(Body(new(Rim * cos, -Rim * cos, -Rim * sin, Rim * sin), White));
        }

        Content = [Body(default, null), _progress, _score];

        Picture Body(Edges inset, Material? material)
        {
            var body = new Picture(null, "Body") { Inset = inset, KeepShape = true, Material = material };
            look.Dress(body, round);
            return body;
        }
    }

    public long Score { get; private set; } = -1;

    /// <summary>On the way to the next point that one is shown already.</summary>
    public void SetScore(float score, int target)
    {
        _progress.Value = score / target;
        var shown = (long)MathF.Ceiling(score);
        if (shown != Score)
            _score.Text = $"{Score = shown}";
    }

    public void Leave(float distance) => this.SlideTo(Offset + new Vector2(0, distance), LeavingSeconds).Ease(Ease.InBack);

    private static Material MakeWhite()
    {
        var material = new Material("Rim");
        material.Properties.Set("_Color1", Color.White);
        return material;
    }
}
