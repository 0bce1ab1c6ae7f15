/*
 * Tests currencies that belong to events: their expiry, the queue of amounts not yet shown, and
 * timed refills up to a capacity. TestGame runs the game, and its services are fetched from it
 * when needed, because one test closes and restarts the game. Refill creates a handler for the
 * "week" event with a capacity of 10 and an interval of 60 s, and Pass moves time without running
 * frames. A Run after Pass therefore lets a live handler notice that a refill is due.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits.Actions;
using Oravine.Game.Base.Network;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.PlayerData.Currencies.Refill;

namespace Oravine.Game.Tests.Base.Player;

public sealed class EventCurrencyTests : IDisposable
{
    private const string Keys = "keys";
    private const string Week = "week";

    private readonly TestGame _game = new TestGame { Level = 2 }.Start();

    private IDynamicCurrencyService Currencies => _game.Get<IDynamicCurrencyService>();

    private ICurrencyRefillService Refills => _game.Get<ICurrencyRefillService>();

    private string StoredFile => _game.Get<IFileSystem>().GetFullPath("GamePersistedData/DynamicCurrencyBalanceData", TargetDirectory.PersistentDataPath);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void An_ended_currency_goes_when_the_event_list_has_come()
    {
        // Registering a currency and waiting for the write makes sure the folder exists, since
        // File.WriteAllText creates none.
        Currencies.RegisterCurrency(Keys, 1, 0);
        _game.Finish(_game.Get<IDataModelDirtyObserver>().WhenWritten());
        // The path is fetched while the game runs, because its services are not asked again until
        // the next Start.
        var file = StoredFile;
        _game.Close();
        // Ttl is a point in time in Unix milliseconds: 1000 lies one second after the start of
        // 1970 and has ended, 4102444800000 is the start of 2100.
        File.WriteAllText(file, """{"DynamicCurrencies":{"old":{"Ttl":1000,"amount":7},"new":{"Ttl":4102444800000,"amount":9}}}""");
        _game.Start();

        _game.RunUntil(() => !Currencies.IsCurrencyRegistered("old"));
        Assert.Equal(9, Currencies.GetCurrencyAmount("new"));
        _game.Finish(_game.Get<IDataModelDirtyObserver>().WhenWritten());
        Assert.Equal("""{"DynamicCurrencies":{"new":{"Ttl":4102444800000,"amount":9}}}""", File.ReadAllText(StoredFile));
    }

    [Fact]
    public void A_currency_that_nobody_has_announced_is_kept_also_where_the_device_is_months_behind()
    {
        // Expiry must not go by this clock alone: a currency no event has registered survives the
        // arrival of the event list.
        _game.Clock.UtcNow -= TimeSpan.FromDays(90);
        Add(5, useQueue: false);
        SignalBus.Get<AllEventsUpdatedSignal>().Invoke();
        Assert.Equal(5, Currencies.GetCurrencyAmount(Keys));
    }

    [Fact]
    public void What_is_yet_to_arrive_can_be_spent_but_is_not_shown()
    {
        SignalBus.Get<OnProfileFetchedSignal>().Invoke();
        Add(5, useQueue: true);
        Add(3, useQueue: true);
        // Queued amounts count for spending but not for display: 5 + 3 = 8 against 0. Spending 6
        // draws on the queue, so 2 remain to arrive and the shown amount doesn't fall below 0.
        Assert.Equal((8, 0), (Currencies.GetCurrencyAmount(Keys), Currencies.GetCurrencyVisualAmount(Keys)));
        Assert.False(Currencies.TryToUseCurrency(9, Keys));
        Assert.False(Currencies.TryToUseCurrency(-1, Keys));
        Assert.True(Currencies.TryToUseCurrency(6, Keys));
        Assert.Equal((2, 0), (Currencies.GetCurrencyAmount(Keys), Currencies.GetCurrencyVisualAmount(Keys)));

        // Entering the lobby sequence lets the remaining queue arrive, after which both amounts
        // agree.
        _game.Get<IActionSequencerService>().ChangeSequenceKind(SequenceKind.Lobby);
        _game.Run(0.5);
        Assert.Equal((2, 2), (Currencies.GetCurrencyAmount(Keys), Currencies.GetCurrencyVisualAmount(Keys)));
    }

    [Fact]
    public void A_reward_that_somebody_takes_over_is_not_added()
    {
        var changes = 0;
        Currencies.CurrencyChanged += _ => changes++;
        // Marking the payload as handled during the signal stops the service from adding the
        // reward, so neither balance nor queue changes and CurrencyChanged isn't raised.
        void TakeOver(DynamicRewardProcessingPayload reward) => reward.MarkHandled();
        SignalBus.Get<DynamicRewardProcessingSignal>().Subscribe(TakeOver);
        Add(5, useQueue: true);
        SignalBus.Get<DynamicRewardProcessingSignal>().Unsubscribe(TakeOver);
        Assert.Equal((0, 0, 0), (changes, Currencies.GetCurrencyAmount(Keys), Currencies.GetCurrencyQueue(Keys)));
    }

    [Theory]
    [InlineData(-30, 1, 30)]
    [InlineData(150, 7, 30)]
    [InlineData(120, 5, 60)]
    [InlineData(60 * 60 * 24 * 365 * 20, 10, 60)]
    public void Missed_refills_are_granted_when_the_event_comes_back_up_to_the_capacity(int secondsLate, int balance, int next)
    {
        Currencies.SetCurrencyAmount(Keys, 1);
        Refill(amount: 2);
        // Ending the handler must not forget when the next refill was due, because the time away
        // is counted from there. For 150, 210 s pass: three full intervals give 1 + 3 * 2 = 7, and
        // 30 s remain of the fourth. For -30 only half an interval has passed. After twenty years
        // the balance stops at 10 and a full interval begins.
        Refills.DisposeCurrencyRefillHandler(Keys, Week);
        Pass(60 + secondsLate);

        var handler = Refill(amount: 2);
        Assert.Equal(balance, Currencies.GetCurrencyAmount(Keys));
        Assert.Equal(next, Math.Round((handler.NextRefillTime - ServerClock.Current.ServerTimeDate).TotalSeconds));
    }

    [Theory]
    [InlineData(RefillTimerStrategy.FixedAmount, 13)]
    [InlineData(RefillTimerStrategy.MaxCapacity, 10)]
    public void A_full_currency_refills_no_more_until_some_is_spent(RefillTimerStrategy strategy, int full)
    {
        var told = new List<(string, int)>();
        void Tell(string name, int amount) => told.Add((name, amount));
        SignalBus.Get<CurrencyRefilledSignal>().Subscribe(Tell);
        Currencies.SetCurrencyAmount(Keys, 8);
        var handler = Refill(amount: 5, strategy);
        Assert.True(handler.IsRefilling);

        // From 8, FixedAmount adds all 5 and goes over the capacity to 13, while MaxCapacity stops
        // at 10. Both end the refilling.
        Pass(61);
        _game.Run(0.1);
        Assert.Equal((full, false), (Currencies.GetCurrencyAmount(Keys), handler.IsRefilling));
        Pass(300);
        _game.Run(0.1);
        // Spending full - 9 leaves 9, one below the capacity, which starts the timer again. The
        // 300 s spent full earn nothing, so only one refill is told, of 5 or 2.
        Currencies.TryToUseCurrency(full - 9, Keys);
        Assert.True(handler.IsRefilling);
        SignalBus.Get<CurrencyRefilledSignal>().Unsubscribe(Tell);
        Assert.Equal([(Keys, full - 8)], told);
    }

    [Fact]
    public void A_clock_that_ran_ahead_keeps_nobody_waiting()
    {
        var truth = new DateTimeOffset(_game.Clock.UtcNow).ToUnixTimeSeconds();
        Pass(10 * 24 * 3600);
        Currencies.SetCurrencyAmount(Keys, 1);
        var handler = Refill(amount: 1);
        // The refill was planned ten days ahead of the true time. When the server corrects the
        // clock, the wait has to shrink to at most one interval, or the player would wait ten
        // days.
        ServerClock.Current.OnServerTimeUpdated(truth);
        _game.Run(0.1);
        Assert.InRange((handler.NextRefillTime - ServerClock.Current.ServerTimeDate).TotalSeconds, 50, 60);
        Pass(61);
        _game.Run(0.1);
        Assert.Equal(2, Currencies.GetCurrencyAmount(Keys));
    }

    [Fact]
    public void Only_the_event_that_started_refills_ends_them_and_may_start_them_again()
    {
        Currencies.SetCurrencyAmount(Keys, 1);
        Refill(amount: 1);
        Assert.Throws<InvalidOperationException>(() => Refill(amount: 1));
        // An event that doesn't own the handler can't end it, and a second handler for the same
        // currency is refused while one exists.
        Assert.Throws<InvalidOperationException>(() => Refills.DisposeCurrencyRefillHandler(Keys, "other"));
        Refills.DisposeCurrencyRefillHandler(Keys, Week);
        Refill(amount: 1);
        Pass(61);
        _game.Run(0.1);
        // One refill gives 1 + 1 = 2; if the ended handler were still at work, there would be
        // more.
        Assert.Equal(2, Currencies.GetCurrencyAmount(Keys));
    }

    private void Add(int amount, bool useQueue) =>
        Currencies.AddDynamicCurrency(Keys, amount, useQueue, InventoryUpdateReason.MiniGame, shouldReportAnalytics: true);

    private ICurrencyRefillHandler Refill(int amount, RefillTimerStrategy strategy = RefillTimerStrategy.MaxCapacity) =>
        Refills.CreateCurrencyRefillHandler(
            Week, Keys, new() { Amount = amount, MaxCapacity = 10, TimeInterval = 60, Strategy = strategy }, DynamicCurrencyBalanceData.LongestTtl, false);

    /// <summary>
    /// Both clocks move by the same amount, because ServerClock follows UtcNow until the server has
    /// reported a time and elapsed time afterwards.
    /// </summary>
    private void Pass(int seconds)
    {
        _game.Clock.UtcNow += TimeSpan.FromSeconds(seconds);
        _game.Clock.Steady += TimeSpan.FromSeconds(seconds);
    }
}
