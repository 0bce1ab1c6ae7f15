using System.Text.Json.Nodes;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.Realtime;
using Oravine.Game.Economy.Store.Screens;
using Oravine.Game.Interface.Screens;
using Oravine.Game.Play.Boosters;
using Oravine.Game.Play.Boosters.PreLevel;
using Oravine.Game.Play.Boosters.PreLevel.Buttons;
using Oravine.Game.Play.GameLoop;
using Oravine.Game.Play.Leaving;

namespace Oravine.Game.Tests.Economy.Promotions;

/// <summary>An empty booster button opens the promotion that sells that booster.</summary>
public sealed class BoosterOfferTests : IDisposable
{
    private readonly TestGame _game = new() { Level = 15, HasPromotions = true, Prepare = () => PlayerData.Coin = 1000 };

    public BoosterOfferTests()
    {
        foreach (var booster in (string[])["booster_merger", "booster_claw", "booster_propeller", "booster_addslot", "prebooster_bomb", "prebooster_joker", "prebooster_extraskateboard"])
            _game.Defaults[$"{booster}_initial_inventory"] = "0";
    }

    public void Dispose() => _game.Dispose();

    [Theory]
    [InlineData(BoosterType.Merger, 400, false)]
    [InlineData(BoosterType.Claw, 400, true)]
    [InlineData(BoosterType.Propeller, 500, false)]
    [InlineData(BoosterType.AddSlot, 400, false)]
    public void A_booster_is_bought_in_a_level_whose_clock_rests_meanwhile(BoosterType booster, int price, bool isOffline)
    {
        _game.Start().Run(6);
        if (isOffline)
        {
            _game.LoseConnection();
            _game.RunUntil(() => _game.Get<IOfflineService>().IsOffline, limit: 60);
        }

        _game.EnterLevel();
        _game.Run(3);
        _game.PressWhenReady($"{booster}");
        _game.Run(0.5);
        var (clock, before) = (_game.Get<ILevelUpdateRunner>(), _game.Get<ILevelUpdateRunner>().TimeSinceLevelStart);
        _game.Run(0.5);
        Assert.Equal(before, clock.TimeSinceLevelStart);
        _game.TakeOffer("pack");

        Assert.Equal((1000 - price, 1, null), (PlayerData.Coin, Amount(booster), _game.PromotionPopUp()));
        Assert.True(clock.TimeSinceLevelStart > before);
    }

    [Fact]
    public void Without_any_listed_promotion_the_games_own_offers_sell_at_the_default_prices()
    {
        _game.Backend.Edit("calendar", calendar => calendar["promotions"] = new JsonObject());
        (_game.Defaults["merger_default_price"], _game.Defaults["merger-default-reward-amount"], _game.Defaults["claw_default_price"]) = ("450", "3", "900");
        _game.Start().EnterLevel();
        _game.Run(3);
        Buy("Merger");
        Assert.Equal((550, 3), (PlayerData.Coin, Amount(BoosterType.Merger)));

        Buy("Claw");
        Assert.Equal((550, 0, null, true), (PlayerData.Coin, Amount(BoosterType.Claw), _game.PromotionPopUp(), UIContainer.Instance!.IsStoreActive()));
        _game.SendReports();
        Assert.Equal(
            "merger_claw_propeller_addslot_bomb_joker_extraskateboard", (string?)_game.Events("promotion_impression")[0]["permanent_promotion_system_current_offers"]);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_pre_level_pop_up_makes_way_for_the_offer_and_for_the_store(bool isRetry)
    {
        _game.Start();
        if (isRetry)
        {
            _game.EnterLevel();
            _game.Run(2);
            new RestartCommand(default, GameState.NORMALSEQUENCE).Execute();
        }
        else
        {
            _game.PressWhenReady("Play");
        }

        _game.WaitForScreen(PreBoosterPopUp.Name);
        _game.PressWhenReady("Joker");
        _game.Run(1);
        Assert.False(_game.IsVisible("PlayLevel"));
        _game.TakeOffer("pack");
        Assert.Equal((400, true), (PlayerData.Coin, ((PreboosterView)_game.Find("Joker")!).IsSelected));

        Buy("Bomb");
        Assert.Equal((true, false), (UIContainer.Instance!.IsStoreActive(), _game.IsVisible("PlayLevel")));
        _game.PressWhenReady(DynamicStorePopUp.Name + "/Close");
        _game.Run(1);
        Assert.True(_game.CanPress("PlayLevel"));
    }

    private void Buy(string button)
    {
        _game.PressWhenReady(button);
        _game.Run(1);
        _game.TakeOffer("pack");
    }

    private int Amount(BoosterType booster) => _game.Get<IBoosterInventoryService>().GetBoosterHandler(booster).BoosterViewData.Amount.Value;
}
