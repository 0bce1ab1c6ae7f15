namespace Oravine.Game.Events.WeeklyPass.Views;

/// <summary>The scenery of the main pop-up with the name of what the player owns, and the time that is left.</summary>
public sealed class QiroPassHeaderViewer : Component
{
    private static readonly Vector2 ClockQiroPass = new(14, -256), ClockPremiumPass = new(14, -270);

    private readonly Headline _header = new("") { Size = new(640, 145) };
    private readonly Picture _premiumPassHeader = new("icons/crown", "Premium crown") { Size = new(150), KeepShape = true, Shadow = 6 };
    private readonly Pill _clock = QiroPassTimer.Make();
    private PremiumPassRepository _repository = null!;

    public QiroPassHeaderViewer() => Elements = [_premiumPassHeader.At(Side.Top, 0, 0), _header.At(Side.Top, 0, -86), _clock.At(Side.Top), this];

    public IReadOnlyList<SceneItem> Elements { get; }

    [Inject]
    public void Inject(PremiumPassRepository repository) => _repository = repository;

    public void Activate()
    {
        var isPremium = _repository.IsPremiumPassEnable() && _repository.IsPremiumPassPurchased();
        _premiumPassHeader.Active = isPremium;
        (_header.Text, _header.Tone) = (Text.Of(isPremium ? QiroPassTexts.PremiumName : QiroPassTexts.PassName), isPremium ? Tone.Violet : Tone.Red);
        _clock.Offset = isPremium ? ClockPremiumPass : ClockQiroPass;
    }
}

/// <summary>The scenery behind the header: by day for the pass, by night for the premium tier.</summary>
public sealed class QiroAndPremiumPassAssetSelector(Picture scenery)
{
    public void SelectAsset(PremiumPassRepository repository) =>
        scenery.Art = repository.IsPremiumPassEnable() && repository.IsPremiumPassPurchased() ? "headers/weekly-premium" : "headers/weekly-pass";
}
