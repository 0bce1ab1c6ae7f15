using Oravine.Game.Base.Analytics;
using Oravine.Game.Base.Common;
using Oravine.Game.Base.PlayerData;
using Oravine.Game.Economy.Store;
using Oravine.Game.Play.Lives;

namespace Oravine.Game.Events.DailyPuzzle.Tickets;

/// <summary>Sells the next ticket for coins: the longer the player has waited, the fewer.</summary>
public sealed class DailyPuzzleSkipButton : Component, IUpdate
{
    private readonly Label _coinsAmount = new() { Name = "Price" };
    private readonly bool _inPopUp;
    private int _price = -1;

    public DailyPuzzleSkipButton(bool inPopUp)
    {
        _inPopUp = inPopUp;
        Button = new(Text.Of("daily_puzzle_skip_button_text"), Skip, Tone.Green) { Name = "Skip wait", Size = DailyPuzzleAdsHolder.ButtonSize };
        _coinsAmount.Style = Button.Label.Style;
        Button.Spends = true;
        Button.Face.Add(new Picture("icons/coin") { Size = new(72), MinSize = new(72) });
        Button.Face.Add(_coinsAmount);
        Button.Add(this);
    }

    public SmallButton Button { get; }

    private static AppCycleAnalyticsService Analytics => AppCycleAnalyticsService.Instance;

    public void Update()
    {
        var price = BlueHeartsSystemData.CalculatePrice();
        if (price == _price)
            return;
        _price = price;
        _coinsAmount.Text = $"{price}";
    }

    public void Skip()
    {
        // Asking for the price claims what is due, and so does the report. Nobody pays for a ticket that comes by itself in this moment.
        var tickets = BlueHeartsSystemData.CurrentBlueLifeCount;
        TicketOfferClicks.Report(DailyPuzzleViewClickType.Skip_cooldown, _inPopUp);
        SignalBus.Get<DailyPuzzleSkipButtonClickSignal>().Invoke();
        var price = BlueHeartsSystemData.CalculatePrice();
        if (BlueHeartsSystemData.IsBlueLivesFull || BlueHeartsSystemData.CurrentBlueLifeCount != tickets)
            return;

        if (PlayerData.TryUseCoin(price, () => ReportSpent(price)))
        {
            BlueHeartsSystemData.UpdateRefillTime();
            BlueHeartsSystemManager.Instance.AddBlueLife();
            return;
        }

        Analytics.SendOutOfCoins(InventorySpendReason.TicketCooldownSkip, price);
        new OutOfCoinsStoreCommand(OpenStoreReason.TicketTimer).Execute();
    }

    private static void ReportSpent(int price) => Analytics.SendSoftCurrencyStat(
        InventorySpendType.Coin, InventorySpendSource.Coin, InventorySpendReason.TicketCooldownSkip, price, price,
        new Dictionary<string, object?> { ["game_state"] = nameof(GameState.DAILYQUEST) });
}
