using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;

namespace Oravine.Game.Events.Tournaments.Views.Races;

/// <summary>The lanes of a race. The round ends for the player when this page closes on its result.</summary>
public sealed class RacePopupView : TournamentBasePopupView
{
    private readonly RaceLeaderboardView _raceView = new();
    private readonly LocalizedText _goal = new(Text.Of("RACE_GOAL"), "Goal") { Anchor = Side.Top, Offset = new(0, -400), Size = new(930, 90), Style = Lettering.Edged(56) };
    private readonly Picture _ground = new(null, "Ground") { Inset = default };
    private readonly RoundPictures _roundBackgrounds = new("Ground");
    private bool _userClaimedRewards;
    private bool _lossAcknowledged;

    protected override ILeaderboardView LeaderboardView => _raceView;

    private bool HasFinished => Data.UserCurrentStatus == LeaderboardUserStatus.Completed;

    private bool HasArrived => HasFinished && Data.PlayerScore >= Data.TargetPoint;

    public override void Initialize(TournamentLeaderboardViewData data)
    {
        base.Initialize(data);
        _goal.Fill(data.TargetPoint);
        _roundBackgrounds.Dress(_ground, data.CurrentRound);

        // Only a player with a prize to take is held here.
        XButton.Active = data.ShouldShowXButton || !HasArrived;
        Subscriptions.Of(this)
            .On(SignalBus.Get<TournamentUserClaimedRoundReward>(), EventId, OnUserClaimedRewards)
            .On(SignalBus.Get<TournamentLeaderboardOpenedLoseStateSignal>(), EventId, () => _goal.Text = Text.Of("RACE_LOST"));
    }

    public override void OnXButtonDown()
    {
        _lossAcknowledged = true;
        if (Data.ShouldXGrantReward && HasFinished && Data.LeaderboardUserStateData.IsWinner)
        {
            TournamentAnalyticTriggerType.LeaderboardXButtonClicked.Raise(EventId, Data.Source);
            OnUserClaimedRewards();
        }
        else
        {
            base.OnXButtonDown();
        }
    }

    protected override void OnClosing()
    {
        if (!HasFinished || !(_userClaimedRewards || !HasArrived && (_lossAcknowledged || !Data.RequireLossAcknowledgement)))
            return;
        Data.TournamentLiveOpModel.ResetLastSeenScore();

        // A race that ends by the clock has winners who never arrived.
        if (_userClaimedRewards)
            SignalBus.Get<TournamentUserEndRound>().Invoke(EventId);
        else
            SignalBus.Get<TournamentUserLostRound>().Invoke(EventId);
    }

    private void OnUserClaimedRewards()
    {
        (_userClaimedRewards, CloseSource) = (true, TournamentLiveOpConst.Claim);
        SignalBus.Get<TournamentLeaderboardClaimReward>().Invoke(EventId, Data.Source);
        Close();
    }

    [Template(TournamentLayout.Folder + "Race")]
    private static SceneObject Build()
    {
        var view = new RacePopupView();
        return view.BuildPage("Race", view._ground, view._roundBackgrounds, view._raceView.Element, view._goal);
    }
}
