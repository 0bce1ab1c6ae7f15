using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.LiveOps;
using Oravine.Game.LiveOps.Progress.Views;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>Invites the player: to a race, or to the wins that lead into a tournament's table.</summary>
public class TournamentJoinComponent : PopupViewBase, IPopupDataInitializable<TournamentJoinPopupViewData>
{
    public const string PlayClicked = "play_clicked";

    private readonly TournamentPopupMultiplierBarComponent _multiplierBar = new(840);
    private readonly TournamentRoundsView _roundsView = new();
    private readonly RewardsHolderView _activationRewards = RewardHolders.Row(150);
    private readonly TimerView _timer;
    private IActionSequencerService _sequencer = null!;

    public TournamentJoinComponent() => (_timer, Play) = (TimerViewWithEnd.On(Time), new(Text.Of("TOURNAMENT_PLAY"), OnPlayButtonDown) { Name = "Join" });

    protected TournamentJoinPopupViewData Data { get; private set; } = null!;

    protected string EventId => Data.ViewData.Id;

    protected Pill Time { get; } = Pill.Timer();

    protected LocalizedText Description { get; } = TournamentLayout.Words("Description", "TOURNAMENT_JOIN");

    protected BigButton Play { get; }

    /// <summary>What an event may offer besides: a multiplier, several rounds, a gift.</summary>
    protected Element[] Extras => [_multiplierBar.Element, _roundsView, _activationRewards.Element];

    [Inject]
    public void Inject(IActionSequencerService sequencer) => _sequencer = sequencer;

    public virtual void Initialize(TournamentJoinPopupViewData data)
    {
        Data = data;
        _timer.BindTimer(data.ViewData.TimeLeft);
        _multiplierBar.Show(data.GenericProgressViewData);
        _roundsView.SetRounds(data);
        _activationRewards.Element.Active = data.ActivationRewards != null;
        if (data.ActivationRewards != null)
            _activationRewards.SetRewards(data.ActivationRewards);
        Description.Fill(data.FixedDurationMinutes);
        if (data.EventType != TournamentLiveOpConst.Tournament)
            Play.Text = Text.Of("TOURNAMENT_JOIN_BUTTON");
    }

    public virtual void OnPlayButtonDown()
    {
        if (IsOnItsWayOut)
            return;
        var kind = Data.ViewData.SequenceKind;
        if (Data.EventType == TournamentLiveOpConst.Race)
            SignalBus.Get<TournamentPopupSentEnroll>().Invoke(EventId, LiveOpConst.BadgeClicked);
        else if (kind == SequenceKind.Lobby && Data.IsOnLobby && !_sequencer.IsActiveActionsInSequence(kind))
            OnClosed += PlayButton.Play;
        TournamentAnalyticTriggerType.JoinPlayButtonClicked.Raise(EventId, Data.Source);
        Close(PlayClicked);
    }

    public void OnXButtonDown()
    {
        if (IsOnItsWayOut)
            return;
        Close(LiveOpConst.XClicked);
        TournamentAnalyticTriggerType.JoinXButtonClicked.Raise(EventId, Data.Source);
    }

    protected void Close(string source)
    {
        Close();
        TournamentAnalyticTriggerType.JoinPopupClosed.Raise(EventId, source);
    }

    [Template(TournamentLayout.Folder + "Join")]
    private static SceneObject Build()
    {
        var view = new TournamentJoinComponent();
        return TournamentLayout.Panel(
            view, "Tournament invitation", view.OnXButtonDown, [view.Time, view.Description, .. view.Extras, view.Play]);
    }
}
