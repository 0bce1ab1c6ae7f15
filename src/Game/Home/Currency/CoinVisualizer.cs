using Oravine.Game.Base.Common;
using Oravine.Game.Economy.Store;
using Oravine.Game.Economy.Store.Shelves;
using Oravine.Game.Home.Lobby.Notifications;

namespace Oravine.Game.Home.Currency;

/// <summary>
/// The player's coins on a pill. The number leaves out the coins that are still to fly in, and so climbs as they arrive.
/// A tap leads to the store.
/// </summary>
public sealed class CoinVisualizer : BaseCoinVisualizer, IUpdate
{
    // Screens with coins lie over each other; the player sees those of the last one.
    private static readonly List<CoinVisualizer> Counting = [];

    private readonly ArrivalEffect _arrival;
    private readonly SceneObject _plus;
    private readonly bool _isInStore;
    private IStoreRevampService _revamp = null!;
    private bool _isEnabled;
    private int _shown;

    public CoinVisualizer(bool isInStore = false)
    {
        _isInStore = isInStore;
        Pill = new("icons/coin", "", GetMoreCoin) { Name = "Coins", Size = CurrencyPanel.PillSize };
        _plus = Pill.Find("Plus")!;
        _arrival = new(Pill, Palette.Yellow, comesInSwarms: true);
        if (!isInStore)
            StoreSaleBadgeView.PutOn(Pill, Side.Top, 10, 20);
        Pill.Add(this);
    }

    static CoinVisualizer() => Stage.Closed += Counting.Clear;

    /// <summary>The coins that the player sees now; none while no screen shows them.</summary>
    public static CoinVisualizer? InSight => Counting.LastOrDefault();

    public Pill Pill { get; }

    /// <summary>For screens that show the coins in their own place among the rest.</summary>
    public static CoinVisualizer InCorner() => new CoinVisualizer().PutInCorner();

    /// <summary>For the store itself, where a tap leads nowhere.</summary>
    public static CoinVisualizer InStore() => new CoinVisualizer(isInStore: true).PutInCorner();

    private int VisibleCoins => Math.Max(0, _isInStore ? _revamp.DisplayedCoinBalance : Base.PlayerData.PlayerData.CoinExcludingQueue);

    [Inject]
    public void Inject(IStoreRevampService revamp) => _revamp = revamp;

    public override void Activate()
    {
        _isEnabled = true;
        Counting.Remove(this);
        Counting.Add(this);
        Show();
        Pill.Tappable = _plus.Active = !_isInStore;
    }

    /// <summary>The number stays as it is.</summary>
    public override void Deactivate()
    {
        _isEnabled = false;
        Counting.Remove(this);
    }

    public void Update()
    {
        if (_isEnabled && VisibleCoins != _shown)
            Show();
    }

    protected override void OnCreate() => EventManager.OnCoinArrived += Greet;

    protected override void OnDestroy()
    {
        Counting.Remove(this);
        EventManager.OnCoinArrived -= Greet;
    }

    private static void GetMoreCoin()
    {
        new OpenStoreCommand(OpenStoreReason.CoinVisualizer).Execute();
        SignalBus.Get<CoinVisualizerClickedSignal>().Invoke();
    }

    private CoinVisualizer PutInCorner()
    {
        // From the middle, so that it stays beside the play in a wide window.
        (Pill.Anchor, Pill.Pivot, Pill.Offset) = (Side.Top, Side.TopLeft, CurrencyPanel.Corner - new Vector2(Display.Width / 2, 0));
        return this;
    }

    // Each screen with coins has its own counter; only the one in sight is heard.
    private void Greet()
    {
        if (_isEnabled)
            _arrival.Play();
    }

    private void Show()
    {
        _shown = VisibleCoins;
        Pill.Text = Localisation.Number(_shown);
    }
}
