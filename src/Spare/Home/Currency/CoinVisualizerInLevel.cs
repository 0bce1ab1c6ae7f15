using Oravine.Game.Economy.Store;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Home.Currency;

/// <summary>The player's coins beside a running level. They are always up to date, and a tap leads to the store.</summary>
public sealed class CoinVisualizerInLevel : Component, IUpdate
{
    private int _lastCoinAmount = -1;

    public CoinVisualizerInLevel()
    {
        Pill = new("icons/coin", "", OnButtonDown) { Name = "Coins in level", Size = CurrencyPanel.PillSize };
        StoreSaleBadgeView.PutOn(Pill, Side.Top, 10, 20);
        Pill.Add(this);
    }

    public Pill Pill { get; }

    public void OnButtonDown() => new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();

    public void Update()
    {
        var coins = Math.Max(0, Base.PlayerData.PlayerData.CoinExcludingQueue);
        if (coins == _lastCoinAmount)
            return;
        _lastCoinAmount = coins;
        Pill.Text = Localisation.Number(coins);
    }
}
