using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Flow;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets.Avatars;
using Oravine.Game.LiveOps;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>The player's place at the end of a round, and its prize.</summary>
public class TournamentEndRoundPopup : PopupViewBase, IPopupDataInitializable<TournamentEndRoundPopupViewData>
{
    private const int Medals = 3;

    private readonly Label _rankText = new(name: "Rank") { Size = new(220, 150), MinSize = new(220, 150), Style = Lettering.On(Tone.Violet, 130) };
    private readonly Picture _medal = new(null, "Medal") { Size = new(230), MinSize = new(230) };
    private readonly LocalizedText _topXText = TournamentLayout.Words("Verdict");
    private readonly RewardsHolderView _rewardsHolder = RewardHolders.Row(220);
    private readonly Plate _prize;
    private readonly BigButton _claim;
    private readonly BigButton _continue;
    private readonly ProfileAvatarView _avatar;
    private IGenericRewardsDataFlowHandler _rewardsFlow = null!;
    private IClaimableClientRewardsService _claims = null!;
    private IActionSequencerService _sequencer = null!;

    public TournamentEndRoundPopup()
    {
        OwnAvatar = ProfileAvatarView.Make(200, out _avatar);
        _topXText.Style = Lettering.Title;
        _prize = new(Moulds.GoldFrame, "Prize")
        {
            Size = new(560, 330), MinSize = new(560, 330),
            Content = [new Plate(Moulds.VioletRays) { Inset = new(16, 16, 16, 32) }, _rewardsHolder.Element.At(Side.Center, 0, 8), Marks.Sparkle(-210, 88, 64), Marks.Sparkle(214, -54, 48)],
        };
        _claim = new(Text.Of("TOURNAMENT_CLAIM"), () => Grant("ClaimClicked", TournamentAnalyticTriggerType.EndPopupClaimButtonClicked)) { Name = "Claim" };
        _continue = new(Text.Of("TOURNAMENT_CONTINUE"), OnContinueButtonDown) { Name = "Continue" };
    }

    protected TournamentEndRoundPopupViewData Data { get; private set; } = null!;

    protected string EventId => Data.ViewData.Id;

    protected Slot OwnAvatar { get; }

    protected bool IsAnswered { get; set; }

    private bool HasRewards => Data.RoundRewards?.Rewards.Count > 0;

    [Inject]
    public void Inject(IGenericRewardsDataFlowHandler rewardsFlow, IClaimableClientRewardsService claims, IActionSequencerService sequencer) =>
        (_rewardsFlow, _claims, _sequencer) = (rewardsFlow, claims, sequencer);

    public virtual void Initialize(TournamentEndRoundPopupViewData data)
    {
        Data = data;
        _avatar.ShowOwn();
        GetBelow<CloseButton>()?.Active = data.ShouldShowXButton;
        (_claim.Active, _prize.Active, _continue.Active) = (HasRewards, HasRewards, !HasRewards);
        _medal.Active = data.UserRank is >= 1 and <= Medals;
        _medal.Art = _medal.Active ? $"icons/medal-{data.UserRank}" : null;
        (_rankText.Active, _rankText.Text) = (data.UserRank > Medals, $"#{data.UserRank}");
        _topXText.Text = data.UserRank > 0 && data.UserRank <= data.AmountOfUsersInTopPlayers
            ? Text.Of(data.UserRank == 1 ? "TOURNAMENT_WON" : "TOURNAMENT_TOP", "TOP {0}", data.AmountOfUsersInTopPlayers)
            : Text.Of("TOURNAMENT_NEXT_TIME");
    }

    public virtual void Display(string source)
    {
        if (HasRewards)
            _rewardsHolder.SetRewards(Data.RoundRewards, Data.TooltipAnalyticData);
        TournamentAnalyticTriggerType.EndPopupAppeared.Raise(EventId, source);
    }

    public void OnContinueButtonDown()
    {
        if (Answer("GotItClicked", TournamentAnalyticTriggerType.EndPopupContinueButtonClicked))
            SignalBus.Get<TournamentRoundRewardsClaimedSignal>().Invoke(EventId);
    }

    public void OnXButtonDown()
    {
        if (Data.ShouldXGrantReward && HasRewards)
            Grant(LiveOpConst.XClicked, TournamentAnalyticTriggerType.EndPopupXButtonClicked);
        else
            Answer(LiveOpConst.XClicked, TournamentAnalyticTriggerType.EndPopupXButtonClicked);
    }

    /// <summary>Closes; false when another button was faster.</summary>
    private bool Answer(string closeSource, TournamentAnalyticTriggerType trigger)
    {
        if (IsAnswered)
            return false;
        IsAnswered = true;
        Close();
        TournamentAnalyticTriggerType.EndPopupClosed.Raise(EventId, closeSource);
        trigger.Raise(EventId, Data.Source);
        return true;
    }

    private void Grant(string closeSource, TournamentAnalyticTriggerType trigger)
    {
        if (!Answer(closeSource, trigger))
            return;
        var (liveOp, rewards) = (Data.TournamentLiveOpData, Data.RoundRewards!.Rewards);
        var id = LiveOpsUtility.GetLiveOpsClientRewardsId(liveOp.EventType, liveOp.EventSubType, EventId, $"{Data.UserCurrentRound}");
        if (!_claims.IsRewardAlreadyClaimed(id))
        {
            var payload = InventoryUpdatePayload.CreateInventoryUpdate(InventoryUpdateReason.EndTournamentRound);
            payload.ExtraInfo = new() { ["event_id"] = EventId, ["points_balance"] = Data.UserScore, ["rank"] = Data.UserRank, ["reason"] = $"{liveOp.EventType}_{liveOp.EventSubType}" };
            _rewardsFlow.QueueRewards(rewards, payload, id);
            _claims.AddClaimedReward(id, liveOp.RewardsTtl, liveOp.EventType!);
            _sequencer.AddAction(SequenceKind.Lobby, new PlayClaimRewardsAnimationFlowAction(rewards, Data.ViewData.Priority));
        }

        SignalBus.Get<TournamentRoundRewardsClaimedSignal>().Invoke(EventId);
    }

    [Template(TournamentLayout.Folder + "Result")]
    private static SceneObject Build()
    {
        var view = new TournamentEndRoundPopup();
        var standing = new Row(28) { Content = [view.OwnAvatar, view._medal, view._rankText] };
        return TournamentLayout.Panel(view, "Tournament result", view.OnXButtonDown, standing, view._topXText, view._prize, view._claim, view._continue);
    }
}
