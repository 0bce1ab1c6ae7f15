using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

/// <summary>The page of a streak quest's path. A winner's first wish to close it leads on to the result.</summary>
public sealed class CrocPopUpView : TournamentBasePopupView
{
    private readonly CrocLeaderboardView _path = new();
    private readonly CrocGrandPrizeView _grandPrize = new();
    private readonly Label _description = new(name: "Description") { Anchor = Side.Bottom, Offset = new(0, 110), Size = new(1040, 90), Style = Lettering.Edged(54) };
    private readonly Button _tapToContinue;
    private bool _winScenarioPlayed;

    public CrocPopUpView() => _tapToContinue = new("Continue", Close) { Inset = default, PressedScale = 1, AnswersHover = false };

    protected override ILeaderboardView LeaderboardView => _path;

    public override void Initialize(TournamentLeaderboardViewData data)
    {
        base.Initialize(data);
        (CloseSource, _tapToContinue.Active) = (data.Source, data.ShouldShowTapToContinue);
        _description.Text = data.ShouldShowTapToContinue ? Text.Of("CROC_TAP_TO_CONTINUE") : Text.Of("CROC_GOAL", "Win {0} levels in a row!", data.TargetPoint);
        _grandPrize.ShowPrize(data.GrandPrize);
        _path.OnWinnerScenarioFinish += () => HandOver();
    }

    public override void Close()
    {
        if (!Data.LeaderboardUserStateData.IsWinner || !HandOver())
            base.Close();
    }

    protected override void OnClosing()
    {
        if (Data.PlayerScore == Data.TargetPoint)
            SignalBus.Get<TournamentInvokePopupSignal>().Invoke(EventId, Data.Source);
    }

    private bool HandOver()
    {
        if (_winScenarioPlayed)
            return false;
        _winScenarioPlayed = true;
        InvokeViewScenarioFinish();
        return true;
    }

    [Template(TournamentLayout.Folder + "Path")]
    private static SceneObject Build()
    {
        var view = new CrocPopUpView();
        return view.BuildPage(
            "Streak quest", new Picture(null, "Ground") { Inset = default }, view._path.Element, view._grandPrize.At(Side.Top, 0, -380), view._description, view._tapToContinue);
    }
}

/// <summary>A heap of coins and their number.</summary>
public sealed class CrocGrandPrizeView : Element
{
    private readonly Label _rewardText = new(name: "Amount") { Dock = Side.Bottom, Size = new(360, 90), Style = Lettering.On(Tone.Orange, 76) };

    public CrocGrandPrizeView() : base("Grand prize")
    {
        Size = MinSize = new(360, 250);
        Content = [new Picture("icons/coins-chest") { Dock = Side.Top, Size = new(200) }, _rewardText];
    }

    public void ShowPrize(int amount) => _rewardText.Text = Localisation.Number(amount);
}

/// <summary>What the player gets of the prize, and with whom it is shared.</summary>
public sealed class CrocEndRoundPopup : TournamentEndRoundPopup
{
    private const int Faces = 4;

    private readonly Row _winners = new(12, "Winners");
    private readonly CrocGrandPrizeView _share = new() { Name = "Share" };
    private readonly LocalizedText _sharing = TournamentLayout.Words("Sharing");
    private IPlayerIconService _icons = null!;
    private Container _container = null!;

    [Inject]
    public void Construct(IPlayerIconService icons, Container container) => (_icons, _container) = (icons, container);

    public override void Initialize(TournamentEndRoundPopupViewData data)
    {
        base.Initialize(data);
        var others = data.LeaderboardState.UsersStates!.FindAll(user => user.IsWinner && user.LeaderboardUserId != data.UserHashId);
        var pool = data.RoundRewards?.Rewards.FirstOrDefault()?.Amount ?? 0;
        foreach (var other in others.Take(Faces))
        {
            var face = ProfileAvatarView.Make(130, out var avatar);
            _container.InjectTree(face);
            _winners.Add(face);
            avatar.Show(_icons, LeaderboardUserProfile.Of(other));
        }

        _sharing.Text = Text.Of(others.Count switch { 0 => "CROC_SHARED_ALONE", 1 => "CROC_SHARED_ONE", _ => "CROC_SHARED_MANY" }, "", Localisation.Number(pool), others.Count);
        _share.ShowPrize(TournamentEndFlowHelper.ShareOf(pool, others.Count + 1));
    }

    public override void Display(string source) => TournamentAnalyticTriggerType.EndPopupAppeared.Raise(EventId, Data.Source);

    public void TapToContinue()
    {
        if (IsAnswered)
            return;
        IsAnswered = true;
        Close();
        TournamentAnalyticTriggerType.EndPopupClosed.Raise(EventId, Data.Source);
        SignalBus.Get<TournamentLeaderboardClaimReward>().Invoke(EventId, TournamentLiveOpConst.EndPopup);
        SignalBus.Get<TournamentRoundRewardsClaimedSignal>().Invoke(EventId);
    }

    [Template(TournamentLayout.Folder + "PathResult")]
    private static SceneObject Build()
    {
        var view = new CrocEndRoundPopup();
        view._winners.Add(view.OwnAvatar);
        return TournamentLayout.Panel(
            view, "Streak quest result", null, view._winners, view._sharing, view._share, new BigButton(Text.Of("TOURNAMENT_CLAIM"), view.TapToContinue) { Name = "Claim" });
    }
}
