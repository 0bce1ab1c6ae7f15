/*
 * Checks lobby pieces that change by themselves: the red dots on buttons, the sale badge with its
 * countdown, and the icon that jumps to a button. Each test puts slots on the Stage, moves time on
 * with Step or Run, and then reads what the slots show. xUnit makes a new instance of the class
 * for each test, so the field starts a game of its own and Dispose ends it.
 */
using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Sales;
using Oravine.Game.Home.Lobby.Menu;
using Oravine.Game.Home.Lobby.Notifications;
using Oravine.Game.Interface.Widgets;

namespace Oravine.Game.Tests.Home;

public sealed class LobbyNotificationTests : IDisposable
{
    private readonly TestGame _game = new TestGame { Level = 12 }.Start();

    public void Dispose() => _game.Dispose();

    [Fact]
    public void Red_dots_come_and_go_when_all_buttons_look_again()
    {
        var manager = _game.Get<LobbyNotificationManager>();
        Slot dot = new("Dot"), other = new("Other");
        var button = new News(dot);
        // The second button sits under "Gone", which is destroyed before UpdateAll, so the manager
        // has to get past a button that is no longer there.
        Stage.Add(new Slot { Content = [dot, button, new Slot("Gone") { Content = [other, new News(other)] }] });
        _game.Step();
        Assert.False(dot.Active);

        button.IsNews = true;
        Stage.Find("Gone")!.Destroy();
        _game.Step();
        manager.UpdateAll();
        Assert.True(dot.Active);
        button.IsNews = false;
        manager.UpdateAll();
        Assert.False(dot.Active);
    }

    [Fact]
    public void The_sale_badge_counts_beyond_a_day_and_goes_by_itself()
    {
        // 90061.5 s are 25 h, 1 min and 1.5 s. The hours run on past 24 instead of turning into a
        // day, and the half second leaves room for the frame that passes before the label is read.
        var sale = new Sale { End = Stage.Clock.UtcNow.AddSeconds(90061.5) };
        _game.Services.Instance<IStoreSaleService>(sale);
        var (badge, timer) = (new Slot("Badge"), new Label());
        var animator = new SaleBadgeAnimator(badge);
        Stage.Add(new Slot { Content = [badge, timer, animator, new StoreSaleBadgeView(animator, timer)] });
        _game.Step();
        Assert.Equal((true, "25:01:01"), (badge.Active, timer.Shown));

        sale.End = Stage.Clock.UtcNow.AddSeconds(2.5);
        SignalBus.Get<StorePopUpStatusSignal>().Invoke(false);
        // About 2.3 s are left here, shown as 2. After 1.6 s more about 0.7 s are left, which the
        // cast in Sale cuts to 0, so the badge is gone shortly before End itself.
        _game.Run(0.2);
        Assert.Equal((true, "00:00:02"), (badge.Active, timer.Shown));
        _game.Run(1.6);
        Assert.False(badge.Active);
    }

    [Fact]
    public void An_icon_that_is_to_jump_again_starts_anew()
    {
        var icon = new Picture("icons/cup");
        var element = new LobbyJumpToButtonElement(icon);
        var root = new Slot("Jump") { Active = false, Content = [icon, element] };
        Stage.Add(root);
        element.PlayAnimation().Forget();
        _game.Run(1);
        Assert.InRange(icon.Offset.X, 1, 420);

        var second = element.PlayAnimation();
        // Read without a frame in between: the second call itself must put the icon back, though
        // the first flight hasn't ended.
        Assert.Equal((System.Numerics.Vector2.Zero, 0f), (icon.Offset, icon.Alpha));
        _game.Run(1.5);
        // The icon has arrived and the root is hidden before the task ends; whoever awaits it goes
        // on a little later.
        Assert.Equal((420f, false, false), (icon.Offset.X, root.Active, second.IsCompleted));
        _game.Run(0.2);
        Assert.True(second.IsCompleted);
    }

    private sealed class News(Element dot) : LobbyNotificationButtonBase(dot)
    {
        public bool IsNews { get; set; }

        protected override bool ShouldDisplay() => IsNews;
    }

    private sealed class Sale : IStoreSaleService
    {
        public DateTime End { get; set; }

        public DateTime? GetActiveSaleEndTimeUtc() => End;

        public bool IsActiveSaleBadgeEnabled() => true;

        public bool TryStartSale() => false;

        public int GetRemainingSaleDurationInSeconds() => (int)(End - Stage.Clock.UtcNow).TotalSeconds;

        public string GenerateEventId() => "";

        public void ShowOnOffers()
        {
        }

        public void CheckSaleFirstInitialized()
        {
        }
    }
}
