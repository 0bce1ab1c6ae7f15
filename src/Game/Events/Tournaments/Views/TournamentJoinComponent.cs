using Oravine.Game.Base.Common;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.LiveOps;
using Oravine.Game.Events.Tournaments.ViewData;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Interface.Screens.Popups;
using Oravine.Game.Interface.Widgets;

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
    private bool _isClosing;

    public TournamentJoinComponent() => (_timer, Play) = (TournamentLayout.TimerOn(Time), new(Text.Of("TOURNAMENT_PLAY"), OnPlayButtonDown) { Name = "Join" });

    protected TournamentJoinPopupViewData Data { get; private set; } = null!;

    protected string EventId => Data.ViewData.Id;

    protected Pill Time { get; } = Pill.Timer();

    protected LocalizedText Description { get; } = TournamentLayout.Words("Description", "TOURNAMENT_JOIN");

    protected BigButton Play { get; }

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
        if (_isClosing)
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
        Close(LiveOpConst.XClicked);
        TournamentAnalyticTriggerType.JoinXButtonClicked.Raise(EventId, Data.Source);
    }

    protected void Close(string source)
    {
        _isClosing = true;
        Close();
        TournamentAnalyticTriggerType.JoinPopupClosed.Raise(EventId, source);
    }

    [Template(TournamentLayout.Folder + "Join")]
    private static SceneObject Build()
    {
        var view = new TournamentJoinComponent();
        return TournamentLayout.Panel(
            view, "Tournament invitation", view.OnXButtonDown, view.Time, view.Description, view._multiplierBar.Element, view._roundsView, view._activationRewards.Element, view.Play);
    }
}

/// <summary>Three rounds of a race with their prizes, the present one marked.</summary>
public sealed class TournamentRoundsView : Element
{
    private const int Shown = 3;
    private const float Step = 280;

    private readonly Plate _marker = new(Moulds.GoldFrame, "Current round") { Size = new(264, 310), Offset = new(0, 44) };
    private readonly Label _roundGoalText = new(name: "Goal") { Dock = Side.Bottom, Size = new(840, 70), Style = Lettering.Heavy(50), Color = Palette.Plum };
    private readonly (RewardsHolderView Prize, Label Name, Picture Done)[] _places;

    public TournamentRoundsView() : base("Rounds")
    {
        (Size, MinSize, Active) = (new(840, 400), new(840, 400), false);
        Content = [_marker, _roundGoalText];
        _places = [.. Enumerable.Range(0, Shown).Select(AddPlace)];
    }

    /// <summary>The number of the first of the rounds that are shown.</summary>
    public static int FirstShown(int currentRound, int rounds) => Math.Clamp(currentRound - 1, 1, rounds - Shown + 1);

    public void SetRounds(TournamentJoinPopupViewData data)
    {
        var (current, seen) = (data.CurrentRound, data.TournamentLiveOpModel.LastSeenRound);
        if (current == 0 || data.Rounds.Count < Shown)
            return;

        Active = true;
        var first = FirstShown(current, data.Rounds.Count);
        foreach (var (place, round) in _places.Zip(data.Rounds.OrderBy(each => each.Index).Skip(first - 1)))
        {
            (place.Name.Text, place.Done.Active) = (Text.Of("TOURNAMENT_ROUND", "Round {0}", round.Index), round.Index < current);
            place.Prize.SetRewards(data.RoundRewards?.Find(entry => entry.Index == round.Index)?.Rewards?.FirstOrDefault()?.Rewards ?? round.RewardsOf(1));
        }

        _roundGoalText.Text = Text.Of("RACE_GOAL", "Be the first to win {0} levels!", data.TargetPoint);
        var spot = new Vector2((current - first - 1) * Step, _marker.Offset.Y);
        _marker.Offset = seen > 0 && seen < current ? spot - new Vector2(Step, 0) : spot;
        _marker.SlideTo(spot, 0.5f).Ease(Ease.InOutBack).Delay(0.5f);
        data.TournamentLiveOpModel.UpdateLastSeenRound(current);
    }

    private (RewardsHolderView, Label, Picture) AddPlace(int place)
    {
        var (prize, done) = (RewardHolders.Single(170), Marks.Tick(84));
        var name = new Label(name: "Round") { Dock = Side.Bottom, Offset = new(0, 22), Size = new(220, 60), Style = Lettering.Heavy(42), Color = Palette.Violet };
        prize.Element.Offset = new(0, 36);
        Add(new Plate(Moulds.Card) { Size = new(236, 280), Offset = new((place - 1) * Step, 46), Content = [prize.Element, name, done] });
        return (prize, name, done);
    }
}
