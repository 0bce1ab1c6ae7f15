/*
 * Shows the blue life and coin pills together with an event currency, its refill pill and its
 * icon. The template returns a nearly empty root with a Shows component in it. When that component
 * is created, it first puts amounts and refill into the services, then builds the views, and at
 * last sends the signal that keys were collected.
 */
using Oravine.Game.Base.Foundation;
using Oravine.Game.Base.Kits;
using Oravine.Game.Base.Kits.Scenarios;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Base.PlayerData.Currencies;
using Oravine.Game.Base.PlayerData.Currencies.Refill;
using Oravine.Game.Events.DailyPuzzle;
using Oravine.Game.Home.Currency;
using Oravine.Game.Interface.Widgets;
using Oravine.Game.Interface.Widgets.Icons;

namespace Oravine.Tools.Gallery;

/// <summary>Tickets, and an event's own currency: how it refills, and how it arrives at its icon.</summary>
internal static class CurrencyScenes
{
    /// <summary>
    /// The services, the refill view, the icon's data and the collection signal all find the
    /// currency by this name, so they must agree on it.
    /// </summary>
    private const string Keys = "keys";

    [Template("currencies")]
    private static SceneObject Currencies()
    {
        var root = new Slot("Currencies") { Inset = default, Content = [new Valley()] };
        root.Add(new Shows(root));
        return root;
    }

    private sealed class Shows(Slot root) : Component
    {
        protected override void OnCreate()
        {
            var game = QiroApplication.RootContainer;
            // Set before the views are built, so that they find these values. Two keys stay below
            // the capacity of 10, which leaves room for a refill.
            game.Resolve<IDynamicCurrencyService>().SetCurrencyAmount(Keys, 2);
            game.Resolve<ICurrencyRefillService>().CreateCurrencyRefillHandler(
                "week", Keys, new() { Amount = 5, MaxCapacity = 10, TimeInterval = 900 }, DynamicCurrencyBalanceData.LongestTtl, false);
            BlueHeartsSystemData.ClaimPassedTime();
            BlueHeartsSystemData.LooseBlueLife();

            var coins = new MergeCoinParticleController { RiseTime = 60 };
            // Starts fully transparent; the claim scenario below fades it in over 0.2 seconds.
            var arriving = new LocalizedText { Anchor = Side.Top, Offset = new(0, 40), Style = Lettering.On(Palette.Deep, 72), Size = new(200, 80), Alpha = 0 };
            var claim = new Scenario { _ => arriving.FadeTo(1, 0.2f) };
            var icon = IconTile.Make("icons/key", new DynamicCurrencyView(arriving, claim));
            // The view was handed the label and the scenario, but they also have to be part of the
            // icon to be on the page.
            icon.Content = [arriving, claim];
            root.Add(new Column(160) { Content = [new BlueLifeDisplayer().Pill, new CoinVisualizerInLevel().Pill, Refill(), icon] });
            root.Add(coins);
            // Ties the view to its currency before the signal for 5 keys is sent below.
            icon.Get<DynamicCurrencyView>()!.Initialize(new KeysIcon());
            coins.StartAnimation(40, new(0, -700, 0));
            Game.Base.Common.SignalBus.Get<DynamicCurrencyCollectionSignal>().Invoke(new(Keys, 5));
        }

        private static Pill Refill()
        {
            var pill = new Pill("icons/key", "") { Size = new(340, 80) };
            var amount = new Badge("");
            (amount.Anchor, amount.Offset) = (Side.Right, new(-10, 0));
            var timer = new TimerView(pill.Label);
            pill.Content = [amount, timer, new RefillHolderView(Keys, amount.Label, timer)];
            return pill;
        }
    }

    private sealed class KeysIcon : IIconData, IDynamicCurrencyData
    {
        public string Id { get; set; } = Keys;

        public int Priority { get; set; }

        public string DynamicCurrencyName => Keys;
    }
}
