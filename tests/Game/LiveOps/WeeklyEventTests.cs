using Oravine.Game.Base.Common;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Home.Consent.Notifications;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.LiveOps.Weekly;

namespace Oravine.Game.Tests.LiveOps;

public sealed class WeeklyEventTests : IDisposable
{
    private static readonly DateTime Monday = new(2027, 5, 10);

    private readonly TestGame _game = new TestGame { Level = 12 }.Start();
    private readonly Sender _sender = new();
    private readonly Connection _connection = new();

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(1, 2, true)]
    [InlineData(3, 9, false)]
    public void The_run_is_the_one_that_is_on_or_else_the_next(int today, int end, bool isLive)
    {
        var cup = Begin(today);
        var run = cup.LiveEventData.currentEvent;
        Assert.Equal((1, Monday.AddDays(end), Monday.AddDays(7), isLive), (run.id, run.endDateTime, run.nextEventStartDateTime, cup.IsLive()));
    }

    [Fact]
    public void A_run_that_was_joined_ends_once_and_leaves_its_gift_waiting()
    {
        var cup = Begin(today: 1);
        cup.CheckAutoJoin();
        Assert.False(cup.IsJoinedToTournament());
        _game.Get<IPlayerCredentialsService>().UpdateCredentials("Ada", 1);
        cup.CheckAutoJoin();
        Assert.Equal((true, false, Monday), (cup.IsJoinedToTournament(), cup.IsLastTournamentsGiftWaiting(), cup.GetStartDate()));

        SetDay(7);
        Assert.False(cup.CheckIsLive());
        Assert.Equal((false, true, 1), (cup.IsJoinedToTournament(), cup.IsLastTournamentsGiftWaiting(), cup.Finished));
        cup.MarkLastGoldenTournamentGift();
        Assert.Equal((true, false), (cup.IsLive(), cup.IsLastTournamentsGiftWaiting()));
    }

    [Fact]
    public void A_clock_that_was_set_back_costs_the_gift_and_the_far_end_is_told_once()
    {
        var cup = Begin(today: 8);
        cup.Join();
        SetDay(0);
        Assert.Equal([8, 1], Enumerable.Range(0, 2).Select(_ => TimeSpan.FromSeconds(cup.GetRemainingDurationAsSeconds()).Days));
        Assert.True(cup.LiveEventData.GetLastEventHistory()!.giftClaimed);
    }

    [Fact]
    public void Without_a_weekday_nothing_starts_and_an_event_that_is_off_takes_its_notifications_back()
    {
        var cup = Begin(today: 1, config => config.startedDays.Clear());
        Assert.Equal((false, 0, 0), (cup.IsLive(), cup.Saves, _sender.Cleared));
        Begin(today: 1, config => config.firstLevelToShow = 12);
        Assert.Equal(3, _sender.Cleared);
    }

    [Theory]
    [InlineData(true, 0)]
    [InlineData(false, 1)]
    public void Offline_nothing_opens_and_the_caller_goes_on(bool isConnected, int completions)
    {
        var (cup, completed) = (Begin(today: 1), 0);
        _connection.IsConnected = isConnected;
        Assert.Equal((isConnected, completions), (cup.TryShowAtSessionStart(() => completed++), completed));
    }

    [Fact]
    public void Runs_are_the_same_within_the_hour_of_their_end()
    {
        LiveEventHistory run = new(Monday.AddMinutes(5), default, 3), same = new(Monday.AddMinutes(55), Monday, 3);
        Assert.Equal((run, run.GetHashCode()), (same, same.GetHashCode()));
        Assert.DoesNotContain(run, new LiveEventHistory[] { new(Monday.AddHours(1), default, 3), new(Monday, default, 4) });
    }

    [Fact]
    public void The_leagues_notifications_have_their_texts()
    {
        var (ends, userEnds, lastDay, passed, journey) = _game.Get<NotificationContainer>();
        Assert.All(
            new[] { ends, userEnds, lastDay, passed, journey }.SelectMany(note => new[] { note.HeaderTextLocalizationId, note.BodyTextLocalizationId }),
            key => Assert.NotEqual(key, $"{Text.Of(key)}"));
    }

    private void SetDay(int day) => _game.Date = Monday.AddDays(day).AddHours(10).LosAngelesToUtc();

    private Cup Begin(int today, Action<LiveTournamentConfigData>? change = null)
    {
        SetDay(today);
        var config = new LiveTournamentConfigData { enabled = true, startedDays = [DayOfWeek.Monday], durationInHours = 48, showAtSessionStart = true };
        change?.Invoke(config);
        var cup = new Cup(_game, new(_sender, _sender, _sender), _connection) { ShouldAutoJoin = true, IsCredentialsNeeded = true };
        cup.Initialize(new(), config);
        return cup;
    }

    private sealed class Sender : INotificationSender
    {
        public int Cleared { get; private set; }

        public void SendNotification(int remainingSeconds) { }

        public void ClearNotification() => Cleared++;
    }

    private sealed class Connection : IInternetReachabilityService
    {
        public bool IsConnected { get; set; }
    }

    /// <summary>Until a server has told its time, the player can set it.</summary>
    private sealed class DeviceTime : ITimeProvider
    {
        public DateTime Now => Stage.Clock.LocalNow;

        public DateTime UtcNow => Stage.Clock.UtcNow;

        public DateTime LosAngeles => UtcNow.UtcToLosAngeles();

        public long ServerTimeInMilliseconds => UtcNow.ToUnixTimeMilliseconds();

        public DateTime ServerTimeDate => UtcNow;

        public float AppRunTime => 0;

        public long GetServerTimeStartOfDay(long offset) => UtcNow.Date.ToUnixTimeMilliseconds() + offset;
    }

    private sealed class CupData : LiveTournamentData<LiveEventHistory>
    {
        public override void AddNewEventHistory() => eventHistories.Add(new(currentEvent.endDateTime, currentEvent.nextEventStartDateTime, currentEvent.id));
    }

    private sealed class Cup(TestGame game, LiveEventNotificationController notifications, Connection connection)
        : LiveTournamentBase<CupData, LiveTournamentConfigData, LiveEventHistory, LiveEventNotificationController>(
            notifications, new DeviceTime(), game.Get<IReadOnlyPlayerProgress>(), game.Get<LobbyNotificationManager>(), connection,
            game.Get<IPlayerCredentialsService>())
    {
        public int Saves { get; private set; }

        public int Finished { get; private set; }

        public override void Save() => Saves++;

        public override void Join() => LiveEventData.AddNewEventHistory();

        public override void InitializeBots() { }

        public override LiveTournamentStateType UpdateAndGetState() => LiveTournamentStateType.NOTJOINED;

        protected override ITournamentState GetTournamentState(LiveTournamentStateType stateType) => new Inviting();

        protected override void SendFinishedEvent() => Finished++;
    }

    private sealed class Inviting : ITournamentState
    {
        public bool ShouldShowAtSessionStart(bool willTryShowAutomatically) => true;

        public bool ShouldShowAtLobbyReturn(bool willTryShowAutomatically) => true;

        public bool ShouldDisplayNotificationIcon() => true;

        public LiveTournamentStateType GetStateType() => LiveTournamentStateType.NOTJOINED;

        public void OpenScreensAccordingToState(Action? onCompleteAction, bool fromLobby) { }
    }
}
