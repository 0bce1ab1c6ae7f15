using Oravine.Game.Base.Common;

namespace Oravine.Game.Economy.Ads.Network.StandIn;

/// <summary>The stand-in's one banner. It always stands at the foot of the display.</summary>
public sealed class StandInBannerAds(OwnAdDisplay display) : IBannerAds
{
    private Color _background;
    private bool _isLoaded;
    private bool _isWanted;

    public AdEvents Events { get; } = new();

    public bool Fills { get; set; } = true;

    public void Create(string adUnitId, Vector2? position = null) => Load(adUnitId).Forget();

    public void SetBackgroundColor(string adUnitId, Color color) => _background = color;

    public void Show(string adUnitId) => Set(_isLoaded, isWanted: true);

    public void Hide(string adUnitId) => Set(_isLoaded, isWanted: false);

    public void Destroy(string adUnitId) => Set(isLoaded: false, isWanted: false);

    private async Task Load(string id)
    {
        await Wait.NextFrame(display.EndToken);
        Set(Fills, _isWanted);
        if (Fills)
            Events.Loaded.Invoke(id, new(id, "BANNER", StandInAdSdk.NetworkName));
        else
            Events.LoadFailed.Invoke(id, AdError.NoFill);
    }

    private void Set(bool isLoaded, bool isWanted)
    {
        (_isLoaded, _isWanted) = (isLoaded, isWanted);
        if (isLoaded && isWanted)
            display.ShowStrip(_background);
        else
            display.HideStrip();
    }
}
