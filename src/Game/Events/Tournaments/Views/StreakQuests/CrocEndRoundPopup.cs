using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.Flow;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Widgets.Avatars;

namespace Oravine.Game.Events.Tournaments.Views.StreakQuests;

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

        if (others.Count > Faces)
            _winners.Add(new Label($"+{others.Count - Faces}", "More winners") { Size = new(110, 130), MinSize = new(110, 130), Style = Lettering.On(Tone.Violet, 62) });
        _sharing.Text = Text.Of(others.Count switch { 0 => "CROC_SHARED_ALONE", 1 => "CROC_SHARED_ONE", _ => "CROC_SHARED_MANY" }, "", Localisation.Number(pool), others.Count);
        _share.ShowShare(TournamentEndFlowHelper.ShareOf(pool, others.Count + 1));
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
