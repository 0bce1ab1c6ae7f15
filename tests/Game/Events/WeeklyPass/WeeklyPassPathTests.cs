using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Rewards;
using Oravine.Game.Events.WeeklyPass;
using Oravine.Game.Events.WeeklyPass.Views;
using Oravine.Game.Interface.Screens;

namespace Oravine.Game.Tests.Events.WeeklyPass;

/// <summary>The main pop-up of the weekly pass, as a player uses it.</summary>
public sealed class WeeklyPassPathTests : IDisposable
{
    private const string PopUp = "QiroPassMainPopUp";
    private const string Close = PopUp + "/Close";

    private readonly TestGame _game = new();
    private int _closings;

    private QiroPassController Pass => _game.WeeklyPass();

    private QiroPassConfigDataModel Config => Pass.OldQiroPassConfigDataModel;

    private List<QiroPassGiftController> Gifts => [.. _game.Find(PopUp)!.GetAllBelow<QiroPassGiftController>()];

    private IEnumerable<QiroPassGiftController> Claimable => Gifts.Where(gift => gift.Find("Claim")!.IsActive);

    public void Dispose() => _game.Dispose();

    [Fact]
    public void What_is_new_is_replayed_once()
    {
        Begin(doneSteps: 3);
        Open();
        Assert.False(_game.CanPress(Close));
        Assert.Empty(Claimable);

        _game.RunUntil(() => _game.CanPress(Close));
        Assert.Equal(2, Claimable.Count());

        _game.Press(Close);
        _game.Run(1);
        Open();
        Assert.True(_game.CanPress(Close));
        Assert.Equal((2, 1), (Claimable.Count(), _closings));
    }

    [Fact]
    public void A_gift_is_claimed_once()
    {
        Begin(doneSteps: 1);
        Open(seconds: 10);
        var (coins, gift) = (PlayerData.Coin, Claimable.Single());
        gift.Click();
        gift.Click();
        _game.Run(1);
        Assert.Equal(coins + CoinsOf(Config.qiroPassSteps[0].rewardInfo), PlayerData.Coin);
        Assert.Empty(Claimable);
    }

    [Fact]
    public void A_replay_that_is_cut_short_leaves_input_free_and_no_step_behind()
    {
        Begin(doneSteps: 3, premium: true);
        Open();
        _game.Screens.CloseScreen(PopUp);
        _game.Run(1);
        Assert.False(UIContainer.Instance!.Curtain.BlocksInput);
        Assert.Equal(1, _closings);

        Open();
        Assert.True(_game.CanPress(Close));
        Assert.Equal(6, Claimable.Count());
    }

    [Fact]
    public void A_purchase_opens_what_was_locked()
    {
        Begin(doneSteps: 2);
        Open(seconds: 10);
        Assert.Single(Claimable);
        Pass.ActivatePremiumWithInApp();
        EventManager.InvokeOnQiroPassPurchase();
        _game.Run(1);
        Assert.Equal(2, Claimable.Count());

        _game.Get<PremiumPassPurchaseService>().PurchasePremium();
        EventManager.InvokeOnPremiumPassPurchase();
        _game.Run(1);
        Assert.Equal(4, Claimable.Count());
        Assert.False(_game.IsVisible(PopUp + "/Activate"));
        Assert.True(_game.IsVisible(PopUp + "/Active ticket"));
    }

    [Fact]
    public void An_ended_week_pays_all_that_is_left_and_pays_it_once()
    {
        Begin(doneSteps: int.MaxValue, premium: true, bankCups: 45);
        var premium = _game.Get<PremiumPassRepository>();
        var owed = Config.qiroPassSteps.Sum(step => CoinsOf(step.rewardInfo)) + premium.GetPremiumPassConfigDataModel().premiumPassSteps.Sum(step => CoinsOf(step.rewardInfo))
            + Pass.QiroPassWeeklyUserHistory.qiroPassUserHistory.GetQiroBankCoinAmount(Config.qiroPassBank);
        var coins = PlayerData.Coin;
        _game.Skip(TimeSpan.FromDays(6.9));
        _game.Skip(TimeSpan.FromHours(6));

        for (var opening = 0; opening < 2; opening++)
        {
            Open();
            _game.RunUntil(() => _game.CanPress(Close), limit: 60);
            _game.Press(Close);
            _game.Run(3);
            Assert.Equal(coins + owed, PlayerData.Coin);
        }

        Assert.Equal(2, _closings);
    }

    [Theory]
    [InlineData(0, false, null)]
    [InlineData(1, false, "QiroPassPurchasePopUp")]
    [InlineData(0, true, "PremiumPassPurchasePopUp")]
    public void A_gift_that_is_out_of_reach_leads_to_what_opens_it(int step, bool ofPremiumTier, string? opened)
    {
        Begin(doneSteps: 0);
        Open();
        var row = _game.Find(PopUp)!.GetAllBelow<QiroPassStepRowSelector>().ElementAt(step);
        var group = ofPremiumTier ? (PassGiftGroup)row.GetBelow<PremiumPassGiftGroup>()! : row.GetBelow<QiroPassGiftGroup>()!;
        group.GetBelow<QiroPassGiftController>()!.Click();
        _game.Run(0.5);
        Assert.Equal(opened == null, _game.IsVisible("Bubble"));
        Assert.True(opened == null || _game.Screens.IsScreenActive(opened));
    }

    [Theory]
    [InlineData(100, 0)]
    [InlineData(500, -300)]
    [InlineData(980, -600)]
    public void The_list_brings_a_step_to_the_middle_as_far_as_it_reaches(float height, float offset)
    {
        var step = new Slot { Anchor = Side.Bottom, Offset = new(0, height) };
        var mover = new ScrollRectMover(new Slot { Size = new(100, 1000), Content = [step] }) { Size = new(100, 400) };
        Assert.Equal(offset, mover.GetAnchorPositionForTargetElement(step).Y);
    }

    [Theory]
    [InlineData(2, false, FreePassState.Deactive)]
    [InlineData(3, false, FreePassState.Available)]
    [InlineData(3, true, FreePassState.Deactive)]
    public void Enough_tickets_make_a_pass_free_that_is_not_bought_yet(int tickets, bool isPurchased, FreePassState state) =>
        Assert.Equal(state, LoyaltyPromotionController.GetFreePassState(new() { earnedTickets = tickets, neededTicketsToGetFreePremium = 3 }, isPurchased));

    private static int CoinsOf(RewardInfo reward) =>
        (reward.isChest ? reward.chestInfo.giftList : reward.giftDataList).Where(gift => gift.giftType == GiftType.Coin).Sum(gift => gift.amount);

    /// <summary>Joins the week and does so many of its steps, with one cup more.</summary>
    private void Begin(int doneSteps, bool premium = false, int bankCups = 1)
    {
        _game.WithWeeklyPass().Start();
        Pass.Join();
        if (premium)
        {
            Pass.ActivatePremiumWithInApp();
            _game.Get<PremiumPassPurchaseService>().PurchasePremium();
        }

        Pass.TryClaimCups(Config.qiroPassSteps.Take(doneSteps).Sum(step => step.neededCupPerStep) + bankCups, _game.Clock.UtcNow.AddHours(-8));
    }

    private void Open(double seconds = 0.5)
    {
        _game.Screens.OpenScreen(PopUp, new ScreenArguments(() => _closings++));
        _game.Run(seconds);
    }
}
