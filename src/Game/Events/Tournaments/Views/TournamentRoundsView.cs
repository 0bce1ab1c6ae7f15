using Oravine.Game.Economy.Rewards;
using Oravine.Game.Economy.Rewards.Views.Holders;
using Oravine.Game.Events.Tournaments.Data;
using Oravine.Game.Events.Tournaments.ViewData;

namespace Oravine.Game.Events.Tournaments.Views;

/// <summary>Three rounds of a race with their prizes, the present one marked. A round that is new since the last visit is counted on to.</summary>
public sealed class TournamentRoundsView : Element
{
    private const int Shown = 3;
    private const float Step = 280;
    private const float CounterHeight = 84;
    private const float StandingSeconds = 0.5f;
    private const float MovingSeconds = 0.5f;

    private readonly Plate _marker = new(Moulds.GoldFrame, "Current round") { Size = new(264, 310), Offset = new(0, -4) };
    private readonly Label _roundCounterCurrentText = MakeCounter("Counter");
    private readonly Label _roundCounterNextText = MakeCounter("Next counter");
    private readonly Label _roundGoalText = new(name: "Goal") { Dock = Side.Bottom, Size = new(840, 70), Style = Lettering.Heavy(50), Color = Palette.Plum };
    private readonly Place[] _places;

    public TournamentRoundsView() : base("Rounds")
    {
        (Size, MinSize, Active) = (new(840, 500), new(840, 500), false);
        var counter = new Plate(Moulds.Pill, "Round counter") { Dock = Side.Top, Size = new(300, CounterHeight), Content = [_roundCounterCurrentText, _roundCounterNextText] };
        Content = [_marker, counter, _roundGoalText];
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
            place.Show(round, data.RoundRewards?.Find(entry => entry.Index == round.Index)?.Rewards?.FirstOrDefault()?.Rewards ?? round.RewardsOf(1), round.Index < current);
        _roundGoalText.Text = Text.Of("RACE_GOAL", "Be the first to win {0} levels!", data.TargetPoint);
        _marker.Offset = PlaceOf(current - first);
        _roundCounterCurrentText.Text = NameOf(current);
        if (seen > 0 && seen < current)
            PlayNextRound(current, first);
        data.TournamentLiveOpModel.UpdateLastSeenRound(current);
    }

    private static Label MakeCounter(string name) => new(name: name) { Size = new(280, CounterHeight), Offset = new(0, 2), Style = Lettering.Heavy(46) };

    private static Text NameOf(int round) => Text.Of("TOURNAMENT_ROUND", "Round {0}", round);

    private Vector2 PlaceOf(int place) => new((place - 1) * Step, _marker.Offset.Y);

    private void PlayNextRound(int current, int first)
    {
        _roundCounterCurrentText.Text = NameOf(current - 1);
        (_roundCounterNextText.Text, _roundCounterNextText.Alpha) = (NameOf(current), 0);
        _roundCounterCurrentText.FadeTo(0, MovingSeconds / 2).Delay(StandingSeconds);
        _roundCounterNextText.FadeTo(1, MovingSeconds / 2).Delay(StandingSeconds + MovingSeconds / 2);
        _marker.Offset = PlaceOf(current - 1 - first);
        _marker.SlideTo(PlaceOf(current - first), MovingSeconds).Ease(Ease.InOutBack).Delay(StandingSeconds);
    }

    private Place AddPlace(int index)
    {
        var place = new Place { Offset = new((index - 1) * Step, -2) };
        Add(place);
        return place;
    }

    private sealed class Place : Plate
    {
        private const float PlayedAlpha = 0.6f;

        private readonly RewardsHolderView _prize = RewardHolders.Single(170);
        private readonly Picture _openedChest = new("icons/chest-open", "Opened chest") { Offset = new(0, 36), Size = new(170), KeepShape = true };
        private readonly Label _roundName = new(name: "Round") { Dock = Side.Bottom, Offset = new(0, 22), Size = new(220, 60), Style = Lettering.Heavy(42), Color = Palette.Violet };

        public Place() : base(Moulds.Card, "Place")
        {
            Size = new(236, 280);
            _prize.Element.Offset = new(0, 36);
            Content = [_prize.Element, _openedChest, _roundName];
        }

        public void Show(TournamentRoundConfigData round, GenericRewardsData? rewards, bool isPlayed)
        {
            var isOpened = isPlayed && rewards?.Rewards.FirstOrDefault()?.Type == RewardTypes.Chest;
            (_roundName.Text, _openedChest.Active, _prize.Element.Active) = (NameOf(round.Index), isOpened, !isOpened);

            // It may have been lost, so it only fades: a tick would say that it was won.
            Alpha = isPlayed ? PlayedAlpha : 1;
            if (!isOpened)
                _prize.SetRewards(rewards);
        }
    }
}
