using System.Globalization;
using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.StandIn;

/// <summary>The stand-in's adverts of one kind. Left alone, every load fills at any floor and earns nothing.</summary>
public sealed class StandInFullScreenAds(AdUnitType type, OwnAdDisplay display) : IFullScreenAds
{
    private const string FloorParameter = "jC7Fp";

    private readonly Dictionary<string, float> _floors = [];
    private readonly Dictionary<string, object> _loads = [];
    private readonly Dictionary<string, AdInfo> _ready = [];
    private AdInfo? _shown;

    public AdEvents Events { get; } = new();

    /// <summary>Whether there is an advert for a unit's id at a price floor, which is 0 where none is set.</summary>
    public Func<string, float, bool> Fills { get; set; } = static (_, _) => true;

    /// <summary>The US dollars that an advert of a unit's id earns.</summary>
    public Func<string, double> Revenue { get; set; } = static _ => 0;

    public Func<string, double> LoadSeconds { get; set; } = static _ => 0.03;

    /// <summary>What a load ends with that does not fill.</summary>
    public AdError LoadError { get; set; } = AdError.NoFill;

    /// <summary>Makes every display fail.</summary>
    public AdError? DisplayError { get; set; }

    public void SetExtraParameter(string adUnitId, string key, string value)
    {
        if (key == FloorParameter)
            _floors[adUnitId] = float.Parse(value, CultureInfo.InvariantCulture);
    }

    public void Load(string adUnitId) => LoadAnew(adUnitId).Forget();

    public bool IsReady(string adUnitId) => _ready.ContainsKey(adUnitId);

    public void Show(string adUnitId, string placement)
    {
        _ready.Remove(adUnitId, out var ad);
        if ((ad == null ? AdError.NotReady : DisplayError ?? display.Obstacle) is { } error)
            FailToDisplay(adUnitId, error, ad).Forget();
        else
            Display(ad! with { Placement = placement }).Forget();
    }

    /// <summary>Plays that the waiting adverts have grown too old, and were replaced.</summary>
    public void Expire()
    {
        foreach (var (id, expired) in _ready.ToList())
            Events.ExpiredAdReloaded.Invoke(id, expired, _ready[id] = NewAd(id));
    }

    /// <summary>Plays a tap on the advert that is shown; the game's own card leads nowhere.</summary>
    public void Click()
    {
        if (_shown is { } ad)
            Events.Clicked.Invoke(ad.AdUnitIdentifier, ad);
    }

    private AdInfo NewAd(string id) => new(id, type == AdUnitType.Rewarded ? "REWARDED" : "INTER", StandInAdSdk.NetworkName)
    {
        Revenue = Revenue(id),
        CreativeIdentifier = "plant",
        NetworkPlacement = "card",
    };

    private async Task LoadAnew(string id)
    {
        var load = _loads[id] = new();
        _ready.Remove(id);
        await Wait.Seconds(LoadSeconds(id), display.EndToken);

        // A later load of the same id has taken this one's place.
        if (_loads[id] != load)
            return;
        if (Fills(id, _floors.GetValueOrDefault(id)))
            Events.Loaded.Invoke(id, _ready[id] = NewAd(id));
        else
            Events.LoadFailed.Invoke(id, LoadError);
    }

    private async Task FailToDisplay(string id, AdError error, AdInfo? ad)
    {
        await Wait.NextFrame(display.EndToken);
        Events.DisplayFailed.Invoke(id, error, ad);
    }

    private async Task Display(AdInfo ad)
    {
        var id = ad.AdUnitIdentifier;
        _shown = ad;
        var card = display.ShowCard(type, OnWatched);
        Events.Displayed.Invoke(id, ad);
        Events.RevenuePaid.Invoke(id, ad);
        try
        {
            await card;
        }
        finally
        {
            _shown = null;
            Events.Hidden.Invoke(id, ad);
        }

        void OnWatched()
        {
            if (type == AdUnitType.Rewarded)
                Events.RewardReceived.Invoke(id, ad);
        }
    }
}
